/*
 * Floats pooled text items from one point to another, then fades and recycles them. A text starts
 * at once if the gap since the last one is long enough, and otherwise waits in m_MsgList, from
 * which OnFrame takes one whenever the gap allows. m_AnimItemCount covers the items that are out
 * of the pool, and the panel closes itself only when that count is 0 and the list is empty.
 */
#include "framework/ui/float_message_panel.h"

#include "engine/base/clock.h"
#include "engine/flow/tweens.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"

namespace Tovin {

using Engine::Image;
using Engine::Text;
using Engine::Tweens;

static const Engine::RegisterComponent<FloatMessageItem> itemRegistered;
static const Engine::RegisterComponent<FloatMessagePanel> panelRegistered;

// Also while the panel sleeps.
template <class T> static Ref<T> On(const Ref<SceneObject>& item) {
    return item->GetInChildren<T>(Engine::Inactive::Include);
}

void FloatMessagePanel::InitItems() {
    // A text may be played before the panel wakes.
    if (m_IsInit) return;
    m_IsInit = true;
    m_ItemPool =
        GameObjectPoolMgr::S->CreatePool("FloatMessagePool", m_Prefab, -1, 5, UIPoolStrategy::S.Get());
    m_Prefab->SetActive(false);
    // ShowMsg gives this colour back to each item, because FadeOut leaves the text of a recycled
    // one at alpha 0.
    m_InitColor = On<Text>(m_Prefab)->GetColor();
}

void FloatMessagePanel::BeforDestroy() {
    if (m_ItemPool) m_ItemPool->RemoveAllObject(true, false);
    m_ItemPool.reset();
    AbstractPanel::BeforDestroy();
}

void FloatMessagePanel::OnPanelOpen(Args args) {
    if (args.Count() > 0 && args[0].Is<std::string>()) PlayFloatMessage(args.Get<std::string>(0));
}

void FloatMessagePanel::OnFrame() {
    if (!m_IsOpen) return;
    if (!m_MsgList.empty()) {
        if (!CheckIsShowAble()) return;
        const FloatMsg next = m_MsgList.back();
        m_MsgList.pop_back();
        ShowMsg(next, false);
    } else if (m_AnimItemCount == 0) {
        CloseSelfPanel();
    }
}

bool FloatMessagePanel::CheckIsShowAble() const {
    // m_LastSendTime starts at minus infinity, so the first text doesn't wait.
    return Engine::Clock::UnscaledTime() - m_LastSendTime > m_SendOffsetTime;
}

void FloatMessagePanel::PlayFloatMessage(const std::string& text) {
    if (text.empty() || MonoSingleton::isApplicationQuit()) return;
    ShowMsg(FloatMsg(text), true);
}

void FloatMessagePanel::ShowMsg(const FloatMsg& msg, bool check) {
    InitItems();
    if (check && !CheckIsShowAble()) {
        m_MsgList.push_back(msg);
        return;
    }
    const Ref<SceneObject> item = m_ItemPool->Allocate();
    // Without an item the text is dropped, and neither the count nor the send time changes.
    if (!item) return;
    item->SetActive(true);
    ++m_AnimItemCount;

    const Engine::Vec2 screen = Engine::Renderer::ScreenSize();
    item->SetParent(m_Root);
    item->SetLocalPosition(m_StartPos);
    // The height follows from the width: 1920 x 1080 gives 1920 * 0.1 = 192, and 1080 x 1920 gives
    // 1080 * 0.21, about 227.
    item->Rect()->SetSize({screen.x, screen.x * (screen.x > screen.y ? 0.1f : 0.21f)});
    item->SetLocalScale(1);
    item->SetLocalRotation(Engine::Quat(1, 0, 0, 0));

    item->Get<FloatMessageItem>()->SetFloatMsg(msg);
    if (const Ref<Image> background = On<Image>(item)) Tweens::Fade(background, 1, 0.05f);
    On<Text>(item)->SetColor(m_InitColor);

    Tweens::LocalMove(item, m_EndPos, m_AnimTime)
        .SetEase(Engine::Ease::Linear)
        .OnComplete([self = Ref<FloatMessagePanel>(this), item] { self->FadeOut(item); });
    // The gap runs from start to start, so several items are in the air together: with the
    // defaults each takes 1 s up and 1 s to fade, which makes close to twenty at 0.1 s apart.
    m_LastSendTime = Engine::Clock::UnscaledTime();
}

void FloatMessagePanel::FadeOut(const Ref<SceneObject>& item) {
    if (const Ref<Image> background = On<Image>(item)) Tweens::Fade(background, 0, m_AnimTime);
    Tweens::Fade(On<Text>(item), 0, m_AnimTime).OnComplete([self = Ref<FloatMessagePanel>(this), item] {
        self->m_ItemPool->Recycle(item);
        --self->m_AnimItemCount;
    });
}

} // namespace Tovin
