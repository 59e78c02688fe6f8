#pragma once

#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

#include "engine/base/type_name.h"
#include "framework/core/args.h"
#include "framework/ui/panel_ids.h"
#include "framework/ui/panel_types.h"

namespace Tovin {

class ResLoader;

// The class that a panel's template must carry. One may name what its opening needs beside the template, in
//     static std::vector<std::string> PrepareDynamicResource(Args args);
// which may also return a single name.
struct PanelClass {
    const std::type_info& type;
    std::vector<std::string> (*prepareDynamicResource)(Args args); // nothing where the class has none

    template <class T> static const PanelClass* Of();
};

// How a panel or page of one id is made.
class UIData {
public:
    // A single instance that is not cached.
    UIData(AnyUIID uiID, const PanelClass* panelClassType, const std::string& name, bool isABMode)
        : UIData(uiID, panelClassType, name, true, 0, isABMode) {}
    UIData(AnyUIID uiID, const PanelClass* panelClassType, const std::string& name, bool singleton,
           int cacheCount, bool isABMode);
    virtual ~UIData() = default;

    // What the name of a built-in template is put into, at "{0}".
    virtual const std::string& prefixPath() const;
    // By which the resource loader knows the template.
    std::string fullPath() const;
    // The last part of the name.
    std::string shortName() const;
    // Adds what the class needs for these arguments beside the template.
    void AddDynamicResources(ResLoader& loader, Args args) const;
    int cacheCount() const { return m_CacheCount + m_ShortCacheCount; }

    std::string m_Name; // "Common/MsgBoxPanel", or the bare "MsgBoxPanel" of an asset bundle's
    int m_UIID;
    const PanelClass* m_PanelClassType; // nothing: any class will do
    int m_CacheCount;                   // how many closed instances are kept for reuse
    int m_ShortCacheCount = 0;          // the same, for the time being
    bool m_IsSingleton;                 // opened again, the open instance serves
    bool m_IsABMode;                    // lies in an asset bundle
    PanelRole m_Role = PanelRole::Screen;
};

class PanelData final : public UIData {
public:
    using UIData::UIData;
    static inline std::string PREFIX_PATH;
    const std::string& prefixPath() const override { return PREFIX_PATH; }
};

// A part of a panel that is loaded by itself.
class PageData final : public UIData {
public:
    PageData(AnyUIID uiID, const PanelClass* panelClassType, const std::string& name, bool isABMode)
        : UIData(uiID, panelClassType, name, false, -1, isABMode) {}
    static inline std::string PREFIX_PATH;
    const std::string& prefixPath() const override { return PREFIX_PATH; }
};

// All panels and pages there are. The game fills it at start-up:
//     UIDataTable::SetABMode(false);
//     UIDataTable::AddPanelData(UIID::LoadingPanel, nullptr, "LoadingPanel/LoadingPanel", true, 0);
class UIDataTable {
public:
    // Whether what is added from here on lies in asset bundles.
    static void SetABMode(bool isABMode) { s_IsABMode = isABMode; }
    static inline bool s_IsABMode = false;

    static void AddPanelData(AnyUIID uiID, const PanelClass* panelClassType, const std::string& name,
                             bool singleton, int cacheCount, PanelRole role = PanelRole::Screen);
    static void AddPageData(AnyUIID uiID, const PanelClass* panelClassType, const std::string& name);
    // The first registration of an id stays, as does that of a short name.
    static void Add(std::unique_ptr<UIData> data);

    // Nothing when not registered.
    static UIData* Get(AnyUIID uiID);
    static UIData* Get(const std::string& shortName);
    // -1 when not registered.
    static int PanelName2UIID(const std::string& shortName);
};

template <class T> const PanelClass* PanelClass::Of() {
    static const PanelClass made{typeid(T), [] {
                                     std::vector<std::string> (*prepare)(Args) = nullptr;
                                     if constexpr (requires(Args args) { T::PrepareDynamicResource(args); }) {
                                         prepare = [](Args args) {
                                             return std::vector<std::string>{T::PrepareDynamicResource(args)};
                                         };
                                     }
                                     return prepare;
                                 }()};
    return &made;
}

} // namespace Tovin
