#pragma once

#include <vector>

#include "cash/ui/cashout/payment_item.h"
#include "engine/ui/image.h"

namespace Corvanta::Game {

class SmallpaymentPanel;

// One side of the cash-out panel: the balance, the tiers that aren't used up, and how far the player is with
// the selected one.
class PaymentView : public Engine::Component {
public:
    void OnUIInit(SmallpaymentPanel* panel) { m_Parent = panel; }
    // With the side that is to be selected.
    void OnPanelOpen(PaymentKind selected);
    void HideSelect();
    float Height() const;
    // Cashes out the selected sum as one of this side.
    void OnClaimBtnClick();
    // Whether it is the first that can be cashed out now; also true when there is none.
    bool IsFirstCompleteClaimItem(int tierId) const;

    template <class V> void Fields(V& v) {
        v("m_ItemPrefab", m_ItemPrefab);
        v("m_BtnClaim", m_BtnClaim);
        v("m_Layout", m_Layout);
        v("m_Slider", m_Slider);
        v("m_TextProgressInfoNum", m_TextProgressInfoNum);
        v("m_IconGroup", m_IconGroup);
        v("m_TextBalanceNum", m_TextBalanceNum);
        v("m_TextInfoContent", m_TextInfoContent);
        v("m_ObjSelect", m_ObjSelect);
    }

protected:
    explicit PaymentView(PaymentKind kind) : m_Kind(kind) {}
    virtual std::string Balance() const = 0;
    virtual void Listen(SmallpaymentPanel&) {}
    void SelectFirstItem();
    // A finger rests on the screen, or leaves it in this frame.
    static bool IsTouched();

    Tovin::Ref<SmallpaymentPanel> m_Parent;

private:
    void CreateItem();
    void PlaceItems();
    void OnItemClick(int tierId);
    void UpdateCurSelectItemShow();
    void OnWithDrawTaskSuccess(int key, Tovin::Args args);
    void OnBalanceChanged(int key, Tovin::Args args);

    const PaymentKind m_Kind;
    std::vector<Tovin::Ref<PaymentItem>> m_ItemList; // in the order of the tiers

    Tovin::Ref<Tovin::SceneObject> m_ItemPrefab;
    Tovin::Ref<Engine::Text> m_TextBalanceNum;
    Tovin::Ref<Tovin::SceneObject> m_Layout; // holds the items

    // --- what both sides share: that of the selected tier ---
    Tovin::Ref<Engine::Button> m_BtnClaim;
    Tovin::Ref<Tovin::SceneObject> m_ObjSelect;
    Tovin::Ref<Engine::Image> m_Slider;
    Tovin::Ref<Engine::Text> m_TextProgressInfoNum, m_TextInfoContent;
    Tovin::Ref<Tovin::SceneObject> m_IconGroup;
};

// What the player saved up.
class SmallPaymenView final : public PaymentView {
public:
    SmallPaymenView() : PaymentView(PaymentKind::SmallPayment) {}

private:
    std::string Balance() const override;
};

// What diamonds are exchanged for. With every new balance it comes to the fore, unless the player is busy.
class DimondPaymentView final : public PaymentView {
public:
    DimondPaymentView() : PaymentView(PaymentKind::DiamondPayment) {}

private:
    std::string Balance() const override;
    void Listen(SmallpaymentPanel& panel) override;
    void OnDiamondNumUpdate(int key, Tovin::Args args);

    int m_Diamonds = 0; // as last heard
};

} // namespace Corvanta::Game
