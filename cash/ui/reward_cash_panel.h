#pragma once

#include "cash/rich_ox_mgr.h"
#include "cash/ui/cash_popup.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

// Play money for a won level, which the player may double: for nothing the first time ever, then for a video.
// It is asked of the cash-reward service when the panel opens, and belongs to the player from the answer on,
// whatever is pressed here. A won level always goes on to GameSuccessPanel from here.
class RewardCashPanel final : public CashPopup {
public:
    // Only for the eye: notes that scatter before they fly to the counter, or go there in a row.
    void FlyCash();
    void FlyCash2() { StartRoutine(DoCashFly()); }

    template <class V> void Fields(V& v) {
        CashPopup::Fields(v);
        v("m_BtnClaim", m_BtnClaim);
        v("m_BtnClose", m_BtnClose);
        v("m_TextTitle", m_TextTitle);
        v("m_TextNum", m_TextNum);
        v("m_TextClaim", m_TextClaim);
        v("m_TextClose", m_TextClose);
        v("m_VideoIcon", m_VideoIcon);
        v("m_LoadNode", m_LoadNode);
        v("m_ObjYours", m_ObjYours);
        v("m_CashFly", m_CashFly);
        v("m_ToastRoot", m_ToastRoot);
        v("m_FlyCashSpawn", m_FlyCashSpawn);
    }

protected:
    void OnUIInit() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnPanelHideComplete() override;
    void OnClose() override;

private:
    using Answer = Tovin::RichOXCallback<Tovin::OXMissionResult>::Respond;
    // A failure is told even when the panel is gone.
    Tovin::OXAction<Tovin::OXMissionResult> Hear(void (RewardCashPanel::*method)(const Answer&));

    void GetCurRewardNumFormServer();
    void OnRewardAnswer(const Answer& answer);
    // The service may keep silent. The player isn't left in the dark about it, nor locked in.
    void BePatient();
    void OnPatienceOver(int count);

    void OnBtnClaimClick();
    void OnBtnCloseClick() { CloseThis(); }
    void DoLevelClaim();
    void DoBoxClaim() { CloseThis(); }
    void WatchVideo();
    void OnVideoWatched();
    void Double();
    void OnDoubleAnswer(const Answer& answer);

    // What can be pressed now, and what it says.
    void ShowButtons();
    void CountUp(double from, double to);
    void CloseThis();
    Engine::Routine DoCashFly();
    void FlyPiece();
    void DoFly();
    Tovin::Ref<Tovin::SceneObject> SpawnPiece() const;
    // Where the notes fly to.
    Engine::Vec3 CashCounter() const;
    void OnCashHasFlown(int) { Leave(); }

    // How far the doubling is. `Owed`: the player need not pay for it any more, but it hasn't worked yet.
    enum class Doubling { Offered, Owed, Asked, Over };

    RewardCashType cashType = RewardCashType::Level;
    double m_CurRewardNumFormServer = 0; // 0 until the service has answered
    bool m_IsServerRespond = false;
    Doubling m_Doubling = Doubling::Offered;
    int m_Patience = 0; // a timer
    bool m_IsClosing = false;

    Tovin::Ref<Engine::Button> m_BtnClaim, m_BtnClose;
    Tovin::Ref<Engine::Text> m_TextTitle, m_TextNum, m_TextClaim, m_TextClose;
    Tovin::Ref<Tovin::SceneObject> m_VideoIcon;
    Tovin::Ref<Tovin::SceneObject> m_ObjYours; // takes the close button's place when there is only to collect
    Tovin::Ref<Tovin::SceneObject> m_LoadNode; // while there is no amount
    Tovin::Ref<Engine::Image> m_CashFly;       // the template of what flies to the counter
    Tovin::Ref<Tovin::SceneObject> m_ToastRoot, m_FlyCashSpawn;
};

} // namespace Corvanta::Game
