#pragma once

#include <limits>
#include <memory>
#include <string>
#include <vector>

#include "engine/ui/text.h"
#include "framework/core/pools/game_object_pool.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/ui_root.h"

namespace Tovin {

// A text that waits for its turn.
class FloatMsg {
public:
    explicit FloatMsg(std::string message) : m_Message(std::move(message)) {}
    const std::string& message() const { return m_Message; }

private:
    std::string m_Message;
};

// On the template of what floats.
class FloatMessageItem final : public Component {
public:
    void SetFloatMsg(const FloatMsg& msg) { m_Text->SetText(msg.message()); }

    template <class V> void Fields(V& v) { v("m_Text", m_Text); }

private:
    Ref<Engine::Text> m_Text;
};

// Plays toasts, at most one every 0.1 s; those that have to wait come newest first. Closes itself after the
// last.
class FloatMessagePanel final : public AbstractPanel {
public:
    void ShowMsg(const std::string& text) { PlayFloatMessage(text); }
    void PlayFloatMessage(const std::string& text);
    // Whether the next one may start.
    bool CheckIsShowAble() const;

    int sortIndex() const override { return UIRoot::FLOAT_PANEL_INDEX; }

    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_Prefab", m_Prefab);
        v("m_Root", m_Root);
        v("m_StartPos", m_StartPos);
        v("m_EndPos", m_EndPos);
        v("m_AnimTime", m_AnimTime);
        v("m_SendOffsetTime", m_SendOffsetTime);
    }

protected:
    void OnUIInit() override { InitItems(); }
    void OnOpen() override { m_IsOpen = true; }
    void OnClose() override { m_IsOpen = false; }
    void OnPanelOpen(Args args) override;
    void BeforDestroy() override;
    void OnFrame() override;

private:
    void InitItems();
    void ShowMsg(const FloatMsg& msg, bool check);
    void FadeOut(const Ref<SceneObject>& item);

    Ref<SceneObject> m_Prefab;
    Ref<SceneObject> m_Root;
    Engine::Vec3 m_StartPos{0, 0, 0};
    Engine::Vec3 m_EndPos{0, 0, 0};
    float m_AnimTime = 1;          // of the way up, and again of the fading
    float m_SendOffsetTime = 0.1f; // real seconds between two

    std::vector<FloatMsg> m_MsgList; // the last is next
    std::unique_ptr<GameObjectPool> m_ItemPool;
    double m_LastSendTime = -std::numeric_limits<double>::infinity();
    int m_AnimItemCount = 0;
    bool m_IsOpen = false;
    bool m_IsInit = false;
    Engine::Color m_InitColor;
};

} // namespace Tovin
