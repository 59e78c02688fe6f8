/*
 * Keeps the bot's runs for one level as JSON text, together with a summary by move count.
 * SetAutoTestData rebuilds both texts from the full list of runs, the getters parse them back on
 * each call, and ToString prints the summary.
 */
#include "match3/play/autoplay/auto_play_result_cache.h"

#include <algorithm>
#include <map>

#include "engine/storage/field_reader.h"
#include "engine/storage/field_writer.h"
#include "framework/core/text/formatting.h"

namespace Match3Engine {

static const Engine::RegisterConfigAsset<AutoPlayResultCache> registeredAutoPlayResultCache;

// An empty record where the text holds none.
template <class T> static T Parse(const std::string& json) {
    T data;
    // After Reset the texts are empty and hold no JSON document, so parsing is skipped.
    if (json.empty()) return data;
    const auto document = Engine::JsonDocument::Parse(json, "AutoPlayResultCache");
    Engine::FieldReader reader(document.Root());
    data.Fields(reader);
    return data;
}

void AutoPlayResultCache::Reset() {
    autoTestData.clear();
    autoTestAnalysisData.clear();
}

AutoTestData AutoPlayResultCache::GetAutoTestData() const { return Parse<AutoTestData>(autoTestData); }
AutoTestAnalysisData AutoPlayResultCache::GetAutoTestAnalysisData() const {
    return Parse<AutoTestAnalysisData>(autoTestAnalysisData);
}

// Takes a copy, so sorting leaves the caller's list in its order. Runs with equal move counts keep
// their relative order.
void AutoPlayResultCache::SetAutoTestData(AutoTestData data) {
    std::stable_sort(data.itemList.begin(), data.itemList.end(), [](const auto& a, const auto& b) {
        return a.passLevelMoveCount < b.passLevelMoveCount;
    });
    std::map<int, int> runsByMoveCount;
    for (const AutoTestItemData& run : data.itemList) ++runsByMoveCount[run.passLevelMoveCount];

    AutoTestAnalysisData analysis;
    const auto total = static_cast<int>(std::max<size_t>(data.itemList.size(), 1));
    int sum = 0;
    for (const auto& [moveCount, runs] : runsByMoveCount) {
        sum += runs;
        // The share is cumulative and rounded down. Runs of 10, 12, 12 and 15 moves give 25, 75
        // and 100 percent. Multiplying before dividing matters, as sum / total alone would be 0
        // until the last entry.
        analysis.itemList.push_back({moveCount, runs, sum * 100 / total});
    }
    autoTestData = Engine::FieldWriter::ToJson(data);
    autoTestAnalysisData = Engine::FieldWriter::ToJson(analysis);
}

std::string AutoPlayResultCache::ToString() const {
    std::string text = Tovin::Format("Level:,{0}\nTestCount:,{1}\nTestData:\n", level, maxTestCount);
    // Reads the stored summary, so after Reset only the heading lines appear.
    for (const AutoTestAnalysisItemData& item : GetAutoTestAnalysisData().itemList) {
        text += Tovin::Format("MoveCount:{0} Count:{1} PassRate:{2}%\n", item.passLevelMoveCount, item.count,
                              item.passRate);
    }
    return text;
}

} // namespace Match3Engine
