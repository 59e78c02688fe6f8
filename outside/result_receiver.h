#pragma once

#include <memory>
#include <string>

namespace Outside {

// What a call to a service hears of its outcome: one of the two, once, after the call has returned, on any
// thread.
template <class T> class IResultReceiver {
public:
    virtual ~IResultReceiver() = default;
    virtual void OnSuccess(T result) = 0;
    virtual void OnFailed(int code, std::string msg) = 0;
};
template <class T> using Receiver = std::shared_ptr<IResultReceiver<T>>;

} // namespace Outside
