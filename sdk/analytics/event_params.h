#pragma once

#include <map>
#include <string>

#include "framework/core/args.h"
#include "outside/event_log.h"

namespace Tovin {

// The named values of an analytics event: texts only, or numbers, truth values and texts.
using EventTexts = std::map<std::string, std::string>;
using EventParams = std::map<std::string, Arg>;

// Nothing for an empty text.
inline Arg LabelOf(const std::string& text) { return text.empty() ? Arg() : Arg(text); }
// As services get a value that they only know as text. Empty for nothing.
std::string ToText(const Arg& value);
EventTexts ToTexts(const EventParams& params);
// As services get values whose kind they know.
Outside::EventValues ToValues(const EventParams& params);

} // namespace Tovin
