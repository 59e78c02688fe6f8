/*
 * Answers questions about applications from plain id and value pairs. A handler keeps nothing but
 * an identifier and looks up its attributes in the sheet whenever they are asked for. The list of
 * the other applications is filtered from a copy of the full list, and both are cached until
 * Reset.
 */
#include "framework/tables/sheets/td_app_config_table.h"

#include "engine/base/application.h"
#include "framework/core/maths/random_helper.h"
#include "framework/core/text/i18_mgr.h"

namespace Tovin {

std::string TDAppConfigTable::ConfigHandler::Attribute(std::string_view name) const {
    const RowPtr row = GetData(Format("{0}.{1}", identifier, name));
    return row ? row->value : "";
}

std::string TDAppConfigTable::ConfigHandler::Translated(std::string_view name) const {
    // For "com.a.game", "desc" and the prefix "en" this asks for "com.a.game.desc_en"; without
    // that row "com.a.game.desc" is taken.
    const RowPtr row = GetData(Format("{0}.{1}_{2}", identifier, name, I18Mgr::S->langugePrefix()));
    return row ? row->value : Attribute(name);
}

const TDAppConfigTable::ConfigHandlers& TDAppConfigTable::GetConfigHandlerList() {
    if (m_ConfigHandlerList) return *m_ConfigHandlerList;
    // From here on the list counts as made, even if it stays empty, so the rows have to be read
    // before the first call.
    m_ConfigHandlerList.emplace();
    for (const RowPtr& row : dataList())
        if (row->value == "Android" || row->value == "Universal") m_ConfigHandlerList->push_back({row->id});
    return *m_ConfigHandlerList;
}

const TDAppConfigTable::ConfigHandler* TDAppConfigTable::GetConfigHandler(std::string_view identifier) {
    for (const ConfigHandler& app : GetConfigHandlerList())
        if (app.identifier == identifier) return &app;
    return nullptr;
}

const TDAppConfigTable::ConfigHandlers& TDAppConfigTable::GetExtensionConfigList() {
    if (m_ExtensionConfig) return *m_ExtensionConfig;
    m_ExtensionConfig = GetConfigHandlerList();
    std::erase_if(*m_ExtensionConfig, [](const ConfigHandler& app) {
        return app.identifier == Engine::Application::Identifier();
    });
    return *m_ExtensionConfig;
}

const TDAppConfigTable::ConfigHandler* TDAppConfigTable::GetRandomExtensionConfig() {
    const ConfigHandlers& apps = GetExtensionConfigList();
    if (apps.empty()) return nullptr;
    return &apps[static_cast<size_t>(RandomHelper::Range(0, static_cast<int>(apps.size())))];
}

// Handlers and lists handed out earlier point into these caches and must not be used afterwards.
void TDAppConfigTable::Reset() {
    m_ConfigHandlerList.reset();
    m_ExtensionConfig.reset();
}

} // namespace Tovin
