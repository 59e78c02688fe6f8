#pragma once

#include <concepts>
#include <exception>
#include <functional>
#include <stdexcept>
#include <type_traits>
#include <utility>

#include "engine/base/delegate.h"
#include "framework/core/log/log.h"

namespace Tovin {

// Runs a callback that must not break its caller. An empty callback counts as a failed one.
class ERunner {
public:
    // Whether the callback returned normally; what it throws is logged.
    template <class F, class... Args>
    requires(!std::same_as<std::remove_cvref_t<F>, std::exception_ptr>) static bool Run(F&& callback,
                                                                                        Args&&... args) {
        std::exception_ptr exception;
        if (Run(exception, std::forward<F>(callback), std::forward<Args>(args)...)) return true;
        Log::e(exception);
        return false;
    }

    // The same, but hands the caller what was thrown, or nothing on success.
    template <class F, class... Args>
    static bool Run(std::exception_ptr& exception, F&& callback, Args&&... args) {
        exception = nullptr;
        try {
            if (Engine::IsEmptyCallback(callback)) throw std::invalid_argument("No callback to run");
            std::invoke(callback, std::forward<Args>(args)...);
        } catch (...) {
            exception = std::current_exception();
        }
        return !exception;
    }
};

} // namespace Tovin
