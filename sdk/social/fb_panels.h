#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/widgets/lists/u_list_view.h"
#include "sdk/social/fb_photo_res.h"

// Not used by the game yet.
// The screens around FacebookSocialAdapter. Their ids are those of SDKUI; who wants to open one registers it
// with a template.
namespace Tovin {

class FBHelper {
public:
    // Each opens its panel, unless there is nothing to do.
    static void Login();
    static void Logout();
};

// Signs in as soon as it opens, and offers to try again.
class FBLoginPanel final : public AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_RetryButton", m_RetryButton);
        v("m_OKButton", m_OKButton);
        v("m_CloseButton", m_CloseButton);
        v("m_LoginState", m_LoginState);
    }

protected:
    void OnUIInit() override;
    void OnOpen() override;
    int OnBackKeyDown() override;

private:
    void Login2FB();
    void OnFBLoginEvent(int key, Args args);
    void Show(bool isLoggedIn, bool hasFailed);

    Ref<Engine::Button> m_RetryButton, m_OKButton, m_CloseButton;
    Ref<Engine::Text> m_LoginState;
};

class FBLogoutPanel final : public AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_OKButton", m_OKButton);
        v("m_CloseButton", m_CloseButton);
    }

protected:
    void OnUIInit() override;
    void OnOpen() override;

private:
    void OnClickOK();

    Ref<Engine::Button> m_OKButton, m_CloseButton;
};

// The player's own card: name, score, rank and photo.
class FBPlayerInfoPanel final : public AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_HighQualityIcon", m_HighQualityIcon);
        v("m_LowQualityIcon", m_LowQualityIcon);
        v("m_CloseButton", m_CloseButton);
        v("m_NameLabel", m_NameLabel);
        v("m_ScoreLabel", m_ScoreLabel);
        v("m_RankLabel", m_RankLabel);
    }

protected:
    void OnUIInit() override;
    void OnOpen() override;
    void OnPanelOpen(Args) override { Refresh(); }

private:
    void OnPlayerInfo(int key, Args args);
    void Refresh();

    Ref<FBPhotoView> m_HighQualityIcon, m_LowQualityIcon;
    Ref<Engine::Button> m_CloseButton;
    Ref<Engine::Text> m_NameLabel, m_ScoreLabel, m_RankLabel;
};

// One row of the ranking. The first three have a crown in the name's place.
class FBRankCell final : public IUListItemView {
public:
    void SetData(const FacebookUserInfoMgr::UserInfo& user, int index);

    template <class V> void Fields(V& v) {
        v("m_RankNum", m_RankNum);
        v("m_NameLabel", m_NameLabel);
        v("m_MaxScore", m_MaxScore);
        v("m_Icon", m_Icon);
        v("m_SelfBackGround", m_SelfBackGround);
        v("m_FirstColor", m_FirstColor);
        v("m_ScenedColor", m_ScenedColor);
        v("m_RankIcon", m_RankIcon);
        v("m_CrownImage", m_CrownImage);
    }

private:
    Ref<Engine::Text> m_RankNum, m_NameLabel, m_MaxScore;
    Ref<FBPhotoView> m_Icon;
    Ref<Engine::Image> m_SelfBackGround;
    Engine::Color m_FirstColor, m_ScenedColor; // of every second row
    Ref<Engine::Image> m_RankIcon;
    std::vector<Ref<Engine::Image>> m_CrownImage;
};

// Who of the player's friends is best.
class FBRankPanel final : public AbstractPanel {
public:
    // Whether there is anybody to show. The listener hears of each change.
    bool isReady2Show() const { return m_IsReadyShow; }
    void RegisterReadyShowListener(Run<> listener) { m_ReadyShowCallback = std::move(listener); }

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_LoginButton", m_LoginButton);
        v("m_ListView", m_ListView);
        v("m_CloseButton", m_CloseButton);
    }

protected:
    void OnUIInit() override;
    void OnOpen() override;

private:
    void SetIsReady2Show(bool isReady);
    void RefreshPanel();
    void RefreshList();
    void OnLogin(int, Args) { RefreshPanel(); }
    void OnRankScore(int, Args) { RefreshList(); }
    void OnCellRenderer(const Ref<SceneObject>& root, int index);

    Ref<Engine::Button> m_LoginButton, m_CloseButton; // both may be missing
    Ref<IUListView> m_ListView;
    std::vector<FacebookUserInfoMgr::UserInfo> m_DataArray;
    bool m_IsReadyShow = false;
    Run<> m_ReadyShowCallback;
};

// For developers.
class FBTestPanel final : public AbstractPanel {
public:
    // Shows the player's own photo in the view "UserIcon".
    void OnLogin(bool isLoggedIn);

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_LoginButton", m_LoginButton);
        v("m_OpenInvitePanelButton", m_OpenInvitePanelButton);
        v("m_OpenSharePanelButton", m_OpenSharePanelButton);
        v("m_OpenRankPanelButton", m_OpenRankPanelButton);
        v("m_OpenScoreTestButton", m_OpenScoreTestButton);
        v("m_LikeButton", m_LikeButton);
    }

protected:
    void OnUIInit() override;

private:
    Ref<Engine::Button> m_OpenSharePanelButton;
    // Without effect so far.
    Ref<Engine::Button> m_LoginButton, m_OpenInvitePanelButton, m_OpenRankPanelButton, m_OpenScoreTestButton,
        m_LikeButton;
};

} // namespace Tovin
