/*
 * Turns the text of a sheet cell into triggers or commands. Load splits it at ";" and hands each
 * entry to a Loader, which splits it at ":" into a name for the factory and the parameters for
 * SetParam. The Loader builds the row's shared parameters in its constructor, so they are ready
 * before the first entry asks for one.
 */
#include "framework/guide/guide_lists.h"

#include <string_view>

#include "framework/core/log/log.h"
#include "framework/core/text/helper_text.h"
#include "framework/guide/guide_factories.h"

namespace Tovin {
namespace {

// Ties each kind of object to its factory and its log texts.
template <class Made> struct Kind;
template <> struct Kind<ITrigger> {
    using Factory = GuideTriggerFactory;
    static constexpr const char* kUnknown = "Create Trigger Failed:";
    static constexpr const char* kUnknownParam = "Create Runtime Param Failed:";
};
template <> struct Kind<AbstractGuideCommand> {
    using Factory = GuideCommandFactory;
    static constexpr const char* kUnknown = "Create Command Failed:";
    static constexpr const char* kUnknownParam = "Create RuntimeParam Failed:";
};

class Loader {
public:
    Loader(const std::optional<std::string>& commonParam, const char* unknownParam, const GuideCell& cell)
        : m_Where(Format(" ({0} {1}, {2})", cell.sheet, cell.row, cell.column)) {
        if (!commonParam) return;
        std::vector<std::string> entries = Helper::String2ListString(*commonParam, ";");
        // An empty cell still gets one place, so "#0" finds an empty text there.
        if (entries.empty()) entries.emplace_back();
        // All places are there from the start, but an entry only finds those before it filled.
        std::vector<GuideParam> shared(entries.size());
        for (size_t i = 0; i < entries.size(); ++i) {
            // For "Hello;Name:#0" the second round starts with "Hello" in place 0 and place 1
            // still unfilled, so an entry can't refer to itself or to a later one.
            m_Shared = shared;
            // The colon decides: a name without one stays plain text and no object is made for it.
            if (entries[i].find(':') == std::string::npos) shared[i] = entries[i];
            else shared[i] = std::shared_ptr(Create(*RuntimeParamFactory::S, entries[i], unknownParam));
        }
        m_Shared = std::move(shared);
    }

    // With its parameters; nothing for an unknown name.
    template <class Made>
    std::unique_ptr<Made> Create(const GuideFactory<Made>& factory, const std::string& entry,
                                 const char* unknown) const {
        const std::vector<std::string> pieces = Helper::String2ListString(entry, ":");
        std::unique_ptr<Made> made = factory.Create(pieces[0]);
        if (!made) Log::e("{0}{1}{2}", unknown, pieces[0], m_Where);
        if (!made || pieces.size() == 1) return made;
        // An object whose parameters can't be read is still returned, with whatever SetParam had
        // set before the throw. So isWhole speaks of unknown names, not of bad parameters.
        try {
            made->SetParam(GuideConfigParamProcess::ProcessParam(pieces[1], m_Shared, m_Where));
        } catch (const std::exception& exception) {
            Log::e(exception);
            Log::e("Can't read the parameters of {0}{1}", entry, m_Where);
        }
        return made;
    }

private:
    const std::string m_Where; // ends a line of the log
    std::optional<GuideParams> m_Shared;
};

} // namespace

template <class Made>
GuideList<Made> GuideList<Made>::Load(const std::string& text, const std::optional<std::string>& commonParam,
                                      const GuideCell& cell) {
    GuideList list;
    if (text.empty()) return list;
    const Loader loader(commonParam, Kind<Made>::kUnknownParam, cell);
    for (const std::string& entry : Helper::String2ListString(text, ";")) {
        if (entry.empty()) continue;
        auto made = loader.Create(*Kind<Made>::Factory::S, entry, Kind<Made>::kUnknown);
        if (made) list.made.push_back(std::move(made));
        else list.isWhole = false;
    }
    return list;
}

// Load is defined in this file alone, so another kind needs a line here as well as its own Kind.
template struct GuideList<ITrigger>;
template struct GuideList<AbstractGuideCommand>;

} // namespace Tovin
