#pragma once

#include "framework/guide/guide_trigger_handler.h"
#include "framework/tables/sheets/td_guide_table.h"

namespace Tovin {

class Guide;

// One step of a running guide. Active while its triggers are ready; when they no longer are, it is suspended:
// its commands take back what they showed and start anew later.
class GuideStep final : public GuideTriggerHandler {
public:
    explicit GuideStep(TDGuideStepTable::RowPtr row) : m_Row(std::move(row)) {}

    int stepID() const { return m_Row->id; }
    Ref<Guide> guide() const { return m_Guide; }
    void SetGuide(const Ref<Guide>& guide) { m_Guide = guide; }
    bool IsActive() const { return m_IsActive; }
    // Whether its row can be followed: something starts it, and what it does can come to an end. The guide
    // passes over one that can't.
    bool CanRun();

    bool ActiveSelf();
    void Finish();
    // Suspends it if something that it points at is gone.
    void CheckTargets();
    // One of its commands did what the step is about.
    void OnCommandFinish();

private:
    bool LoadCommands();
    void Suspend();
    void OnAllTriggerEvent(bool isReady) override;
    TriggerList GetTriggerArray() override;

    const TDGuideStepTable::RowPtr m_Row;
    Ref<Guide> m_Guide;
    std::vector<std::unique_ptr<AbstractGuideCommand>> m_Commands;
    std::optional<bool> m_CanRun;
    bool m_IsActive = false;
    bool m_IsSuspending = false;
};

} // namespace Tovin
