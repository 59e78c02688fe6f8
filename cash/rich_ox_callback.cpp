#include "cash/rich_ox_callback.h"

#include "framework/core/actors/singleton.h"
#include "framework/core/threads/arrival_queue.h"
#include "framework/core/threads/thread_mgr.h"

namespace Tovin {
namespace {

// Opened by the first call of a run, on the main thread.
class AnswerQueue final : public TSingleton<AnswerQueue> {
public:
    ArrivalQueue queue{ThreadMgr::S->mainThread()};
};

} // namespace

void RichOXAnswers::Post(std::function<void()> action) {
    AnswerQueue::S->queue.PostAction(std::move(action));
}

} // namespace Tovin
