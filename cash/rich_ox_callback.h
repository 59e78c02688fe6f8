#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/type_name.h"
#include "framework/core/log/log.h"
#include "framework/core/types.h"
#include "outside/result_receiver.h"

namespace Tovin {

// What all calls of the cash-reward service have in common, whatever is asked for.
class RichOXCall : public std::enable_shared_from_this<RichOXCall> {
public:
    virtual ~RichOXCall() = default;

    std::string operation; // for the log

protected:
    // Answers enter the game here: on the main thread, in the order in which they came. What Answer throws is
    // logged. May be used from any thread.
    void PostAnswer();

private:
    virtual void Answer() = 0;
};

// Carries the answer to one call of the service to the main thread. One object per call, never reused.
template <class T> class RichOXCallback final : public RichOXCall, public Outside::IResultReceiver<T> {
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

    Respond respond;
    std::vector<Action> callback; // in this order; what one throws ends the chain

    void OnSuccess(T result) override {
        respond.result = std::move(result);
        respond.success = true;
        PostAnswer();
    }
    void OnFailed(int code, std::string msg) override {
        respond.code = code;
        respond.msg = std::move(msg);
        PostAnswer();
        Log::e("ox_respond_failed:{0}/code:{1}/msg:{2}", operation, code, respond.msg);
    }

private:
    void Answer() override {
        for (const Action& action : callback) action(respond);
        if (respond.success) Log::i("ox success {0}", Engine::TypeName<Respond>());
    }
};

} // namespace Tovin
