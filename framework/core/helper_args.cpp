/*
 * Reads loosely typed arguments without failing: place and kind are checked before a value is
 * taken, and the type's zero stands in otherwise. The list helpers build new argument vectors from
 * a text or from the tail of another list.
 */
#include "framework/core/helper_args.h"

#include "framework/core/text/helper_text.h"

namespace Tovin::Helper {
namespace {

template <class T> T Query(Args args, int index) {
    return index < args.Count() && args[index].Is<T>() ? args.Get<T>(index) : T();
}

} // namespace

int QueryIntArgs(Args args, int index) {
    // Text "12" gives 12 here; the float and bool queries give their zero for it.
    if (index < args.Count() && args[index].Is<std::string>())
        return String2Int(args.Get<std::string>(index));
    return Query<int>(args, index);
}
bool QueryBoolArgs(Args args, int index) { return Query<bool>(args, index); }
float QueryFloatArgs(Args args, int index) { return Query<float>(args, index); }

std::vector<Arg> String2ObjectArray(std::string_view value, std::string_view splitter) {
    const auto parts = String2ListString(value, splitter);
    return std::vector<Arg>(parts.begin(), parts.end());
}

std::vector<Arg> NewArgList(Args args, int start) {
    // Checked first, as an iterator past the list's end would be undefined. Of 3 arguments, start
    // 1 gives the last two and start 3 none.
    if (start < 0 || start >= args.Count()) return {};
    return std::vector<Arg>(args.List().begin() + start, args.List().end());
}

} // namespace Tovin::Helper
