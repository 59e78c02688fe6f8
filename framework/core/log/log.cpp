/*
 * Turns exceptions into console lines, naming the type of those derived from std::exception, and
 * writes lists of texts line by line.
 */
#include "framework/core/log/log.h"

#include "engine/base/type_name.h"

namespace Tovin {

void Log::e(const std::exception& exception) {
    if (!Writes(LogLevel::Exception)) return;
    Engine::Console::Exception(Engine::TypeNameOf(typeid(exception)) + ": " + exception.what());
}

void Log::e(const std::exception_ptr& exception) {
    try {
        // Throwing it again is the way to learn its type. The pointer must not be null, which
        // rethrow_exception doesn't allow.
        std::rethrow_exception(exception);
    } catch (const std::exception& known) {
        // Caught by reference, so the name logged is that of the derived class.
        e(known);
    } catch (...) {
        if (Writes(LogLevel::Exception)) Engine::Console::Exception("unknown exception");
    }
}

void LogHelper::LogArray(std::span<const std::string> texts) {
    for (const std::string& text : texts) Log::i(text);
}

} // namespace Tovin
