#pragma once

#include <vector>

namespace Match3Engine {

// Not used by the game yet.
enum class SkillType { None, FreeMove, ClickClear, CrossClear, Umbrella };

struct SkillDataItem {
    SkillType skillType = SkillType::None;
    int count = 0;
    template <class V> void Fields(V& v) {
        v("skillType", skillType);
        v("count", count);
    }
};

// How many there are of each skill.
struct SkillData {
    std::vector<SkillDataItem> skillDataItem;

    // Nothing for one that was never bought.
    SkillDataItem* GetSkillItem(SkillType type);
    int GetSkillCount(SkillType type);
    // The first purchase of a skill brings one, whatever the count.
    void OnSkillBought(SkillType type, int count);
    void OnSkillUsed(SkillType type, int count);

    template <class V> void Fields(V& v) { v("skillDataItem", skillDataItem); }
};

} // namespace Match3Engine
