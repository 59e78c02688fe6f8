/*
 * Turns a resource name, or a name with a known type, into a resource object. Create by name asks
 * the asset table first and hands what that knows to Create by type; other names go through a list
 * of creators, searched from the newest to the oldest. Table check, list and pool limits belong to
 * one Creators object, built when All() is first called, so a registration from outside lands
 * behind the built-in ones and outranks them.
 */
#include "framework/resources/res_factory.h"

#include <vector>

#include "framework/core/log/log.h"
#include "framework/core/pools/object_pool.h"
#include "framework/resources/asset_res.h"
#include "framework/resources/bundles/asset_bundle_res.h"
#include "framework/resources/bundles/asset_data_table.h"
#include "framework/resources/bundles/hot_update_res.h"
#include "framework/resources/internal_res.h"
#include "framework/resources/net/web_res.h"

namespace Tovin {
namespace {

class AssetResCreatorWrap final : public ResFactory::IResCreatorWrap {
public:
    bool CheckResType(const std::string& name) const override {
        return AssetDataTable::S->GetAssetData(name) != nullptr;
    }
    Ref<IRes> CreateRes(const std::string& name) const override {
        // Relies on CheckResType having said yes for this name: the table entry is used without a
        // null test.
        const short type = AssetDataTable::S->GetAssetData(name)->assetType();
        // Works while the bundled kinds lie side by side in eResType. A kind added between
        // kAssetBundle and kABScene is passed on to Create by type and needs a case there.
        const bool isBundled = type >= eResType::kAssetBundle && type <= eResType::kABScene;
        return isBundled ? ResFactory::Create(name, type) : nullptr;
    }
};

class ResCreatorWrap final : public ResFactory::IResCreatorWrap {
public:
    ResCreatorWrap(std::string key, ResFactory::ResCreator creator)
        : m_Key(std::move(key)), m_Creator(std::move(creator)) {}
    bool CheckResType(const std::string& name) const override { return name.starts_with(m_Key); }
    Ref<IRes> CreateRes(const std::string& name) const override { return m_Creator(name); }

private:
    std::string m_Key;
    ResFactory::ResCreator m_Creator;
};

struct Creators {
    AssetResCreatorWrap fromTable;
    std::vector<std::unique_ptr<ResFactory::IResCreatorWrap>> list;

    Creators() {
        Log::i("Init[ResFactory]");
        ObjectPool<AssetBundleRes>::S->SetMaxCacheCount(20);
        ObjectPool<AssetRes>::S->SetMaxCacheCount(40);
        ObjectPool<InternalRes>::S->SetMaxCacheCount(40);
        ObjectPool<NetImageRes>::S->SetMaxCacheCount(20);
        ObjectPool<LocalAudioRes>::S->SetMaxCacheCount(5);
        Add(InternalRes::PREFIX_KEY, InternalRes::Allocate);
        Add(NetImageRes::PREFIX_KEY, NetImageRes::Allocate);
        Add(NetTextRes::PREFIX_KEY, NetTextRes::Allocate);
        Add(HotUpdateRes::PREFIX_KEY, HotUpdateRes::Allocate);
        Add(LocalAudioRes::PREFIX_KEY, LocalAudioRes::Allocate);
    }
    void Add(std::string key, ResFactory::ResCreator creator) {
        list.push_back(std::make_unique<ResCreatorWrap>(std::move(key), std::move(creator)));
    }
};

Creators& All() {
    static Creators creators;
    return creators;
}

} // namespace

void ResFactory::RegisterResCreate(const std::string& key, ResCreator creator) {
    // An empty key would match any name, as starts_with is true for an empty prefix, and would
    // shadow the creators registered earlier. An empty function would throw later, when Create
    // calls it.
    if (key.empty() || !creator) return Log::e("Register InValid Creator.");
    All().Add(key, std::move(creator));
}

void ResFactory::RegisterResCreateWarp(std::unique_ptr<IResCreatorWrap> wrap) {
    if (!wrap) return Log::e("Register InValid Wrap.");
    // The list takes ownership, and nothing here removes an entry again.
    All().list.push_back(std::move(wrap));
}

Ref<IRes> ResFactory::Create(const std::string& name) {
    const Creators& creators = All();
    if (creators.fromTable.CheckResType(name)) return creators.fromTable.CreateRes(name);
    // The test comes before the decrement, so the unsigned index can't wrap: with the five
    // built-in creators and one registered later it runs from 5 down to 0.
    for (size_t i = creators.list.size(); i-- > 0;) {
        if (creators.list[i]->CheckResType(name)) return creators.list[i]->CreateRes(name);
    }
    Log::e("Not Find ResCreate For Res:" + name);
    return {};
}

Ref<IRes> ResFactory::Create(const std::string& name, short assetType) {
    switch (assetType) {
        case eResType::kAssetBundle:
            return AssetBundleRes::Allocate(name);
        case eResType::kABAsset:
            return AssetRes::Allocate(name);
        case eResType::kABScene:
            return SceneRes::Allocate(name);
        case eResType::kInternal:
            return InternalRes::Allocate(name);
        case eResType::kNetImageRes:
            return NetImageRes::Allocate(name);
        case eResType::kHotUpdateRes:
            return HotUpdateRes::Allocate(name);
        // NetTextRes and LocalAudioRes have no case above, so they can be made by prefix but not
        // by type.
        default:
            Log::e("Invalid assetType :" + std::to_string(assetType));
            return {};
    }
}

} // namespace Tovin
