/*
 * Reads the parameters in a guide cell: ProcessParam cuts the text at commas into slots, and the
 * getters turn a slot into the kind of value a caller wants. Numbers, flags and vectors go through
 * Text and so share its fallback.
 */
#include "framework/guide/guide_params.h"

#include <charconv>

#include "framework/core/log/log.h"
#include "framework/core/text/helper_text.h"

namespace Tovin {

const std::string& GuideParams::Text(int slot) const {
    static const std::string kNone;
    // slot must not be negative: it would pass this test, and at() would throw.
    const std::string* const text = slot < Count() ? std::get_if<std::string>(&(*this)[slot]) : nullptr;
    return text ? *text : kNone;
}
int GuideParams::Int(int slot) const { return Helper::String2Int(Text(slot)); }
float GuideParams::Float(int slot) const { return Helper::String2Float(Text(slot)); }
bool GuideParams::Bool(int slot) const { return Helper::String2Bool(Text(slot)); }
Engine::Vec3 GuideParams::Vector(int slot) const { return Helper::String2Vector3(Text(slot), '|'); }

std::shared_ptr<IUINodeFinder> GuideParams::Finder(int slot) const {
    const auto* const param =
        slot < Count() ? std::get_if<std::shared_ptr<IRuntimeParam>>(&(*this)[slot]) : nullptr;
    // Null also when the object is some other IRuntimeParam.
    return param ? std::dynamic_pointer_cast<IUINodeFinder>(*param) : nullptr;
}

std::vector<Arg> GuideParams::ToArgs() const {
    std::vector<Arg> args;
    for (int slot = 0; slot < Count(); ++slot) args.emplace_back(Text(slot));
    return args;
}

GuideParams GuideConfigParamProcess::ProcessParam(std::string_view text,
                                                  const std::optional<GuideParams>& shared,
                                                  std::string_view where) {
    if (text.empty()) return {};
    std::vector<GuideParam> list;
    for (const std::string& piece : Helper::String2ListString(text, ",")) {
        // Without shared parameters a '#' is plain text.
        if (!shared || !piece.starts_with('#')) {
            list.emplace_back(piece);
            continue;
        }
        int index = -1;
        const char* const end = piece.data() + piece.size();
        const auto [rest, error] = std::from_chars(piece.data() + 1, end, index);
        // With two shared ones "#1" takes the second, while "#2", "#-1" and "#1x" fail here.
        const bool isIndex = error == std::errc() && rest == end && index >= 0 && index < shared->Count();
        if (!isIndex) Log::w("Invalid Param For Process:{0}{1}", text, where);
        // A bad index still fills its slot, so those after it keep their numbers. An object is
        // shared with the row, not made anew.
        list.push_back(isIndex ? (*shared)[index] : GuideParam());
    }
    return list;
}

} // namespace Tovin
