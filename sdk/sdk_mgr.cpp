#include "sdk/sdk_mgr.h"

#include "framework/core/log/log.h"

namespace Tovin {

void SDKMgr::Init() { Log::i("Init[SDKMgr]"); }

} // namespace Tovin
