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

void RichOXCall::PostAnswer() {
    AnswerQueue::S->queue.PostAction([call = shared_from_this()] {
        try {
            call->Answer();
        } catch (const std::exception& error) {
            Log::e("ox_callback_error:{0}/{1}", call->operation, error.what());
        }
    });
}

} // namespace Tovin
