#include "framework/ui/float_message.h"

#include "framework/core/log.h"

namespace Tovin {

void FloatMessage::ShowMsg(const std::string& msg) { Log::i(msg); }

} // namespace Tovin
