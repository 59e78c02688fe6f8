/*
 * Pairs the data of one fence with the view that shows it. The model keeps its own copy of the
 * record, so the level data need not outlive the fence.
 */
#pragma once

#include "match3/board/i_entity_controller.h"
#include "match3/board/levels/level_data.h"

namespace Match3Engine {

class FenceView;

class FenceModel {
public:
    void Init(const FenceItem& record) { m_FenceItem = record; }
    const Match3Engine::FenceItem& FenceItem() const { return m_FenceItem; }

private:
    Match3Engine::FenceItem m_FenceItem;
};

// A wall between two cells: nothing falls or is swapped across it.
class FenceController final : public Engine::Object, public IEntityController {
public:
    void Init(const Ref<FenceView>& view, const FenceItem& record);
    // Does nothing; the overload with view and record is the one that sets the fence up.
    void Init() override {}
    void Release() override;
    void Update() override {}
    void Reset() override {}

    Ref<Match3Engine::FenceView> FenceView() const { return m_FenceView; }
    const Match3Engine::FenceModel& FenceModel() const { return m_FenceModel; }

private:
    Ref<Match3Engine::FenceView> m_FenceView;
    Match3Engine::FenceModel m_FenceModel;
};

} // namespace Match3Engine
