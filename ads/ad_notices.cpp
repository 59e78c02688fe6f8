/*
 * Binds the queue to the main thread, so ThreadMgr must exist first.
 */
#include "ads/ad_notices.h"

#include "framework/core/threads/thread_mgr.h"

namespace Tovin {

AdNotices::AdNotices() : m_Queue(ThreadMgr::S->mainThread()) {}

} // namespace Tovin
