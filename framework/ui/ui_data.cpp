/*
 * Keeps the registry of panels and pages that the UI opens by id or by short name. The Add
 * functions build a record and hand it to Add, which files it in both maps; the Get functions
 * return null for what isn't registered. Records also work out their resource path and queue what
 * their class needs for the given arguments.
 */
#include "framework/ui/ui_data.h"

#include <memory>
#include <unordered_map>

#include "framework/core/actors/singleton.h"
#include "framework/core/log/e_runner.h"
#include "framework/core/log/log.h"
#include "framework/core/text/formatting.h"
#include "framework/core/text/path_helper.h"
#include "framework/resources/res_loader.h"

namespace Tovin {
namespace {

// m_UIDataMap owns the records, and the name map points into it. The records live on the heap, so
// these pointers survive a rehash.
struct Tables : TSingleton<Tables> {
    std::unordered_map<int, std::unique_ptr<UIData>> m_UIDataMap;
    std::unordered_map<std::string, UIData*> m_UINameDataMap; // by short name
};

} // namespace

UIData::UIData(AnyUIID uiID, const PanelClass* panelClassType, const std::string& name, bool singleton,
               int cacheCount, bool isABMode)
    : m_Name(isABMode ? PathHelper::FullAssetPath2Name(name) : name),
      m_UIID(uiID),
      m_PanelClassType(panelClassType),
      m_CacheCount(cacheCount),
      m_IsSingleton(singleton),
      m_IsABMode(isABMode) {}

const std::string& UIData::prefixPath() const {
    static const std::string none;
    return none;
}

// In AB mode the name was already converted by the constructor and is used as it is; otherwise the
// prefix serves as the format for it.
std::string UIData::fullPath() const { return m_IsABMode ? m_Name : Format(prefixPath(), m_Name); }

// "Shop/Main/ShopPanel" gives "ShopPanel". Without a slash rfind returns npos, and npos + 1 wraps
// to 0, so the whole name remains.
std::string UIData::shortName() const { return m_Name.substr(m_Name.rfind('/') + 1); }

// Only adds to the loader's list; the caller starts the load, as TransitionPanel does.
void UIData::AddDynamicResources(ResLoader& loader, Args args) const {
    if (!m_PanelClassType || !m_PanelClassType->prepareDynamicResource) return;
    std::vector<std::string> names;
    ERunner::Run([&] { names = m_PanelClassType->prepareDynamicResource(args); });
    loader.Add2Load(names);
}

void UIDataTable::AddPanelData(AnyUIID uiID, const PanelClass* panelClassType, const std::string& name,
                               bool singleton, int cacheCount, PanelRole role) {
    auto data = std::make_unique<PanelData>(uiID, panelClassType, name, singleton, cacheCount, s_IsABMode);
    data->m_Role = role;
    Add(std::move(data));
}

void UIDataTable::AddPageData(AnyUIID uiID, const PanelClass* panelClassType, const std::string& name) {
    Add(std::make_unique<PageData>(uiID, panelClassType, name, s_IsABMode));
}

void UIDataTable::Add(std::unique_ptr<UIData> data) {
    if (!data) return;
    // The first registration of an id wins, and the later record is destroyed here.
    if (Get(data->m_UIID)) return Log::w("Already Add UIData:" + std::to_string(data->m_UIID));
    // Comes before the move, which empties data. If the short name is taken, emplace keeps the
    // older entry and the new record is found by id alone.
    Tables::S->m_UINameDataMap.emplace(data->shortName(), data.get());
    Tables::S->m_UIDataMap.emplace(data->m_UIID, std::move(data));
}

UIData* UIDataTable::Get(AnyUIID uiID) {
    const auto found = Tables::S->m_UIDataMap.find(uiID);
    return found == Tables::S->m_UIDataMap.end() ? nullptr : found->second.get();
}

UIData* UIDataTable::Get(const std::string& shortName) {
    const auto found = Tables::S->m_UINameDataMap.find(shortName);
    return found == Tables::S->m_UINameDataMap.end() ? nullptr : found->second;
}

int UIDataTable::PanelName2UIID(const std::string& shortName) {
    const UIData* const data = Get(shortName);
    return data ? data->m_UIID : -1;
}

} // namespace Tovin
