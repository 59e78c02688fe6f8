/*
 * Finds a node by asking a component for it. The finder gives the component's node, GuideNames
 * turns the class name into a component lookup and a table of methods, and the named method
 * returns the node. Any link that is missing gives an empty result.
 */
#include "framework/guide/commands/mono_func_call.h"

#include "framework/core/log/e_runner.h"
#include "framework/guide/guide_names.h"

namespace Tovin {

void MonoFuncCall::SetParam(const GuideParams& params) {
    // Finder, class and method are all needed; with fewer, no finder is set and FindNode comes
    // back empty.
    if (params.Count() < 3) return;
    m_Finder = params.Finder(0);
    m_TypeName = params.Text(1);
    m_FuncName = params.Text(2);
    m_FuncParam.clear();
    // From "#0,Class,Find,3,7" the method gets "3" and "7".
    for (int slot = 3; slot < params.Count(); ++slot) m_FuncParam.push_back(params.Text(slot));
}

Ref<SceneObject> MonoFuncCall::FindNode(bool) {
    m_Result = FindNodeInner();
    return m_Result;
}

Ref<SceneObject> MonoFuncCall::FindNodeInner() const {
    const Ref<SceneObject> node = m_Finder ? m_Finder->FindNode(true) : nullptr;
    if (!node) return {};
    const auto failed = [](const char* text, const std::string& name) {
        Log::e("{0}{1}", text, name);
        return Ref<SceneObject>();
    };
    const GuideNames::ComponentMethods* const known = GuideNames::S->FindClass(m_TypeName);
    if (!known) return failed("Not Find Type Class:", m_TypeName);
    const Ref<Component> component = known->find(*node);
    if (!component) return failed("Not Find Componment:", m_TypeName);
    const auto method = known->methods.find(m_FuncName);
    if (method == known->methods.end()) return failed("Not Find Method Info:", m_FuncName);
    Ref<SceneObject> found;
    // Assigned only once the method has returned, so a throw leaves it empty.
    ERunner::Run([&] { found = method->second(*component, m_FuncParam); });
    return found;
}

std::string MonoFuncCall::ToString() const { return Format("Panel:{0},UI:{1}", m_TypeName, m_FuncName); }

} // namespace Tovin
