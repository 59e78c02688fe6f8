#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/maths.h"
#include "framework/core/args.h"
#include "framework/core/types.h"

namespace Tovin {

class GuideParams;

// An object that a guide row's shared parameters make, for the triggers and commands of the row to use.
class IRuntimeParam {
public:
    virtual ~IRuntimeParam() = default;
    virtual void SetParam(const GuideParams& params) = 0;
};

class IUINodeFinder : public IRuntimeParam {
public:
    // Searches anew each time, as panels come and go. Nothing where there is no such node now.
    virtual Ref<SceneObject> FindNode(bool search) = 0;
};

using GuideParam = std::variant<std::monostate, std::string, std::shared_ptr<IRuntimeParam>>;

// What stands behind a name in a guide sheet, as "Name:a,b,#0". A slot that is missing or holds another kind
// of value reads as empty: "", 0, false, the zero vector or no finder.
class GuideParams {
public:
    GuideParams() = default;
    GuideParams(std::vector<GuideParam> list) : m_List(std::move(list)) {}

    int Count() const { return static_cast<int>(m_List.size()); }
    const GuideParam& operator[](int slot) const { return m_List.at(static_cast<size_t>(slot)); }

    const std::string& Text(int slot) const;
    int Int(int slot) const;
    float Float(int slot) const;
    bool Bool(int slot) const;
    // "x|y|z"
    Engine::Vec3 Vector(int slot) const;
    std::shared_ptr<IUINodeFinder> Finder(int slot) const;

    // Texts as texts, for a panel that takes the whole list as its arguments.
    std::vector<Arg> ToArgs() const;

private:
    std::vector<GuideParam> m_List;
};

class GuideConfigParamProcess {
public:
    // The parameters written in a text, such as "a,#1". "#1" stands for the second of the shared ones, if the
    // row has any. `where` tells readers of the log which cell it is.
    static GuideParams ProcessParam(std::string_view text, const std::optional<GuideParams>& shared,
                                    std::string_view where = "");
};

} // namespace Tovin
