/*
 * A control that raises a signal on a click; Control handles the press.
 */
#pragma once

#include "engine/base/delegate.h"
#include "engine/ui/control.h"

namespace Engine {

class Button : public Control, public IPointerClick {
public:
    Signal<> onClick;

    void OnPointerClick(const PointerEvent& event) override;
};

} // namespace Engine
