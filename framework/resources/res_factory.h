#pragma once

#include <functional>
#include <memory>
#include <string>

#include "framework/resources/i_res.h"

namespace Tovin {

// Turns a name into a resource of the right kind. Names that the asset-bundle tables know come first; all
// others are told apart by how they begin, as "Resources/" or "NetImage:".
class ResFactory {
public:
    using ResCreator = std::function<Ref<IRes>(const std::string& name)>;

    // Makes resources whose names it recognises.
    class IResCreatorWrap {
    public:
        virtual ~IResCreatorWrap() = default;
        virtual bool CheckResType(const std::string& name) const = 0;
        virtual Ref<IRes> CreateRes(const std::string& name) const = 0;
    };

    // For names that begin with `key`. The latest registration wins where several fit.
    static void RegisterResCreate(const std::string& key, ResCreator creator);
    static void RegisterResCreateWarp(std::unique_ptr<IResCreatorWrap> wrap);

    // Nothing, and logged, when no kind goes by such a name.
    static Ref<IRes> Create(const std::string& name);
    // By eResType.
    static Ref<IRes> Create(const std::string& name, short assetType);
};

} // namespace Tovin
