/*
 * Copies a canvas's sorting order plus an offset to one renderer on request, and does nothing
 * while either reference is empty.
 */
#include "framework/ui/widgets/place/sorting_order_observer.h"

namespace Tovin {

static const Engine::RegisterComponent<SortingOrderObserver> registeredSortingOrderObserver;

void SortingOrderObserver::OnSortingOrderUpdate() {
    if (m_Renderer && m_TargetCanvas)
        m_Renderer->SetSortingOrder(m_TargetCanvas->SortingOrder() + m_OrderOffset);
}

} // namespace Tovin
