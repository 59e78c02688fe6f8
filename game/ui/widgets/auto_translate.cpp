/*
 * Fills the text or image beside it from a key, on waking and whenever the key is set. Key and
 * values are kept, so ReTranslationAll can run Translate again on the labels under the UI root
 * without being told them anew.
 */
#include "game/ui/widgets/auto_translate.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "framework/core/log/log.h"
#include "framework/ui/ui_mgr.h"
#include "framework/ui/widgets/auto_translation.h"
#include "game/helpers/sprite_handler.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<AutoTranslate> registeredAutoTranslate;

void AutoTranslate::SetKey(std::string key) {
    m_Key = std::move(key);
    Translate();
}
void AutoTranslate::SetKeyValue(std::string key, std::vector<Tovin::Arg> value) {
    // Before SetKey, as that translates at once and would otherwise fill the new text with the old
    // values.
    m_Value = std::move(value);
    SetKey(std::move(key));
}

void AutoTranslate::Translate() {
    if (const auto text = Node().Get<Engine::Text>())
        text->SetText(Tovin::AutoTranslation::TextOf(m_Key, m_Value));
    else if (const auto image = Node().Get<Engine::Image>())
        SpriteHandler::S->SetCountriesIcon(image, m_Key, true);
    else Tovin::Log::e("Not Find Text Or Image Componment On:{0}", Node().Name());
}

void AutoTranslate::ReTranslationAll() {
    const auto root = Tovin::UIMgr::S->uiRoot();
    if (!root) return;
    for (const auto& label : root->Node().GetAllInChildren<AutoTranslate>(Engine::Inactive::Include))
        label->Translate();
}

} // namespace Corvanta::Game
