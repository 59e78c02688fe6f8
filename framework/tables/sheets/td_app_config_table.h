#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// Either an application's identifier and "Android" or "Universal", or one of its attributes:
// "com.a.game.name".
struct TDAppConfig {
    std::string id, value;
};

// This application's latest version, and others to recommend.
class TDAppConfigTable : public TDTable<TDAppConfig, "app_config"> {
public:
    // One application. What the sheet doesn't tell is empty, with a warning.
    struct ConfigHandler {
        std::string identifier;

        std::string version() const { return Attribute("version"); }
        // In the player's language, if there.
        std::string name() const { return Translated("name"); }
        std::string desc() const { return Translated("desc"); }
        std::string app_id() const { return Attribute("app_id"); }
        std::string download_url() const { return Attribute("download_android"); }
        std::string icon() const { return Attribute("icon"); }
        std::string preview_image() const { return Attribute("preview_image"); }

    private:
        std::string Attribute(std::string_view name) const;
        std::string Translated(std::string_view name) const;
    };
    using ConfigHandlers = std::vector<ConfigHandler>;

    // All, in file order. The lists are made once and stay as they are until Reset.
    static const ConfigHandlers& GetConfigHandlerList();
    // Nothing when unknown.
    static const ConfigHandler* GetConfigHandler(std::string_view identifier);
    // All but this application, and one of them by chance, if any.
    static const ConfigHandlers& GetExtensionConfigList();
    static const ConfigHandler* GetRandomExtensionConfig();
    static void Reset();

private:
    static inline std::optional<ConfigHandlers> m_ConfigHandlerList, m_ExtensionConfig;
};

} // namespace Tovin
