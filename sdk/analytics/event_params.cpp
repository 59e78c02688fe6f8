/*
 * Converts event values for the services: ToText and ToTexts for those that know only texts,
 * ToValues for those that tell numbers from texts.
 */
#include "sdk/analytics/event_params.h"

#include "framework/core/text/formatting.h"

namespace Tovin {

std::string ToText(const Arg& value) {
    if (value.Is<std::string>()) return value.Get<std::string>();
    // Whole numbers are read with 64 bits before they are formatted.
    if (value.Is<int>()) return FormatArg(value.Get<int64_t>()).Text();
    if (value.Is<float>()) return FormatArg(value.Get<float>()).Text();
    if (value.Is<double>()) return FormatArg(value.Get<double>()).Text();
    if (value.Is<bool>()) return FormatArg(value.Get<bool>()).Text();
    return {};
}

EventTexts ToTexts(const EventParams& params) {
    EventTexts texts;
    for (const auto& [key, value] : params) texts[key] = ToText(value);
    return texts;
}

Outside::EventValues ToValues(const EventParams& params) {
    Outside::EventValues values;
    for (const auto& [key, value] : params) {
        // Both kinds of fraction become double. Truth values and nothing fall through to ToText,
        // so nothing becomes an empty text.
        if (value.Is<int>()) values[key] = value.Get<int64_t>();
        else if (value.Is<float>() || value.Is<double>()) values[key] = value.Get<double>();
        else values[key] = ToText(value);
    }
    return values;
}

} // namespace Tovin
