#pragma once

#include <exception>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/type_name.h"
#include "framework/core/log/log.h"
#include "framework/core/types.h"
#include "outside/result_receiver.h"

namespace Tovin {

// Where all answers of the cash-reward service enter the game: on the main thread, in the order in which they
// came. May be used from any thread.
class RichOXAnswers {
public:
    static void Post(std::function<void()> action);
};

// Carries the answer to one call of the service to the main thread. One object per call, never reused.
template <class T> class RichOXCallback final : public Outside::IResultReceiver<T> {
public:
    struct Respond {
        T result{};
        bool success = false;
        int code = 0; // these two only tell why it failed
        std::string msg;
    };
    using Action = Run<const Respond&>;

    static std::shared_ptr<RichOXCallback> Make(std::string operation, std::vector<Action> chain) {
        const auto made = std::make_shared<RichOXCallback>();
        made->operation = std::move(operation);
        made->callback = std::move(chain);
        return made;
    }

    const std::shared_ptr<Respond> respond = std::make_shared<Respond>();
    std::string operation;        // for the log
    std::vector<Action> callback; // in this order; what one throws is logged and ends the chain

    void OnSuccess(T result) override {
        respond->result = std::move(result);
        respond->success = true;
        Post();
    }
    void OnFailed(int code, std::string msg) override {
        respond->code = code;
        respond->msg = std::move(msg);
        Post();
        Log::e("ox_respond_failed:{0}/code:{1}/msg:{2}", operation, code, respond->msg);
    }

private:
    void Post() {
        RichOXAnswers::Post([respond = respond, operation = operation, callback = callback] {
            try {
                for (const Action& action : callback) action(*respond);
                if (respond->success) Log::i("ox success {0}", Engine::TypeName<Respond>());
            } catch (const std::exception& error) {
                Log::e("ox_callback_error:{0}/{1}", operation, error.what());
            }
        });
    }
};

} // namespace Tovin
