#pragma once

#include "cash/small_payment_mgr.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace Corvanta::Game {

// A tier on the cash-out panel, with a button beside it.
class PaymentItem : public Engine::Component {
public:
    void Init(int tierId, Tovin::Run<int> onClick);
    int Id() const { return id; }
    void UpdateShow();
    void SetChoose(bool isChosen);

    template <class V> void Fields(V& v) {
        v("m_TextTip", m_TextTip);
        v("m_TextNum", m_TextNum);
        v("m_On", m_On);
        v("m_Off", m_Off);
    }

protected:
    explicit PaymentItem(PaymentKind kind) : m_Kind(kind) {}
    // What there is to say besides the sum; mostly nothing.
    virtual std::string Tip(const Tovin::CashoutTier& tier) const;
    void OnWake() override;

private:
    void OnBtnClick() { clickCB(id); }

    const PaymentKind m_Kind;
    int id = 1;
    Tovin::Run<int> clickCB;

    Tovin::Ref<Engine::Text> m_TextTip; // in a box of its own
    Tovin::Ref<Engine::Text> m_TextNum;
    Tovin::Ref<Tovin::SceneObject> m_On, m_Off; // its looks, chosen or not
};

class SmallPaymentItem final : public PaymentItem {
public:
    SmallPaymentItem() : PaymentItem(PaymentKind::SmallPayment) {}
};

// Some can be had several times.
class DimondPaymentItem final : public PaymentItem {
public:
    DimondPaymentItem() : PaymentItem(PaymentKind::DiamondPayment) {}

private:
    std::string Tip(const Tovin::CashoutTier& tier) const override;
};

} // namespace Corvanta::Game
