#pragma once

#include <array>

#include "engine/scene/component_class.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input_field.h"

namespace Corvanta::Game {

// Lets developers make single calls to the cash-reward service by hand. The answers go to the log, and have
// the same effects as in play. Hidden until its button is pressed.
class RichOXDemo final : public Engine::Component {
public:
    // Players never get it: it is there only where the game was started with developer keys.
    static void PlaceForDevelopers();

    template <class V> void Fields(V& v) {
        v("demoBtn", demoBtn);
        v("demoGroup", demoGroup);
        v("taskIDInputField", taskIDInputField);
        v("realNameInputField", realNameInputField);
        v("cardInputField", cardInputField);
        v("phoneInputField", phoneInputField);
        for (size_t i = 0; i < m_Buttons.size(); ++i) v(kButtonNames[i], m_Buttons[i]);
    }

private:
    static constexpr std::array kButtonNames{"button",   "button1",  "button2",  "button3",  "button4",
                                             "button5",  "button6",  "button7",  "button8",  "button9",
                                             "button10", "button11", "button12", "button13", "button14",
                                             "button15", "button16"};

    void OnWake() override;
    void Toggle();
    void Show(bool isOpen);

    Engine::Ref<Engine::Button> demoBtn;
    Engine::Ref<Engine::CanvasGroup> demoGroup;
    Engine::Ref<Engine::InputField> taskIDInputField, realNameInputField, cardInputField, phoneInputField;
    std::array<Engine::Ref<Engine::Button>, kButtonNames.size()> m_Buttons;
    bool m_Open = false;
};

} // namespace Corvanta::Game
