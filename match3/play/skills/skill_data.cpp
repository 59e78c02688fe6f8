/*
 * Keeps a count for each skill in a plain list that is searched from the front, so a skill without
 * an entry counts as zero. Buying adds the entry when there is none, while using never does.
 */
#include "match3/play/skills/skill_data.h"

#include <algorithm>

#include "engine/base/console.h"
#include "engine/base/enum_name.h"

namespace Match3Engine {

// The pointer goes into the vector, so a later first purchase may leave it dangling.
SkillDataItem* SkillData::GetSkillItem(SkillType type) {
    for (SkillDataItem& item : skillDataItem)
        if (item.skillType == type) return &item;
    return nullptr;
}

int SkillData::GetSkillCount(SkillType type) {
    const SkillDataItem* const item = GetSkillItem(type);
    return item ? item->count : 0;
}

void SkillData::OnSkillBought(SkillType type, int count) {
    if (SkillDataItem* const item = GetSkillItem(type)) item->count = std::max(item->count + count, 0);
    else skillDataItem.push_back({type, 1});
}

void SkillData::OnSkillUsed(SkillType type, int count) {
    // Stops at zero: using 5 of 2 leaves 0.
    if (SkillDataItem* const item = GetSkillItem(type)) item->count = std::max(item->count - count, 0);
    else Engine::Console::Write(Engine::Console::Kind::Error, "Skill not found: " + Engine::EnumName(type));
}

} // namespace Match3Engine
