#include "game/ui/level/pause_panel_target.h"

#include <algorithm>
#include <string>

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/ui/row_of_children.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"

namespace Corvanta::Game {

using Tovin::Ref;
using Tovin::SceneObject;

PausePanel_Target::PausePanel_Target(const Ref<SceneObject>& entryTemplate, const Ref<SceneObject>& parent)
    : m_Object(Engine::Instantiate(entryTemplate, parent)) {}

void PausePanel_Target::SetIconAndCount(const Ref<Engine::Sprite>& sprite, int completed, int sum) {
    m_Object->Find("Icon")->Get<Engine::Image>()->SetSprite(sprite);
    const int missing = std::max(sum - completed, 0);
    const auto count = m_Object->Find("Count");
    count->Get<Engine::Text>()->SetText(std::to_string(missing));
    count->SetActive(missing > 0);
    m_Object->Find("Check")->SetActive(missing == 0);
}

std::vector<PausePanel_Target> PausePanel_Target::CreateRow(const Ref<SceneObject>& entryTemplate,
                                                            const Ref<SceneObject>& parent) {
    std::vector<PausePanel_Target> row;
    const auto targets = Match3Engine::Match3EngineMgr::S->Match3TargetMgr();
    for (TargetInfo target : TargetMgr::S->GetTargetInfoListNow()) {
        const auto& [kind, subId, count, type] = target.Data();
        row.emplace_back(entryTemplate, parent)
            .SetIconAndCount(target.GetSprite(), targets->GetTargetCount(kind, subId), count);
    }
    PlaceInRow(parent, 12);
    return row;
}

void PausePanel_Target::DestroyRow(std::vector<PausePanel_Target>& row) {
    for (PausePanel_Target& target : row) target.Destroy();
    row.clear();
}

} // namespace Corvanta::Game
