#pragma once

#include "framework/guide/abstract_guide_command.h"

namespace Tovin {

// A node that a component tells: "MonoFuncCall:#0,Corvanta.Game.SomePanel,FindItem,3" finds the component on
// the node of "#0" and calls its method with the rest. GuideNames knows which methods there are. As a command
// it does nothing.
class MonoFuncCall final : public AbstractGuideCommand, public IUINodeFinder {
public:
    void SetParam(const GuideParams& params) override;
    bool CanFinishStep() const override { return false; }
    Ref<SceneObject> FindNode(bool search) override;
    std::string ToString() const;

private:
    Ref<SceneObject> FindNodeInner() const;

    std::shared_ptr<IUINodeFinder> m_Finder;
    std::string m_TypeName;
    std::string m_FuncName;
    std::vector<std::string> m_FuncParam;
    Ref<SceneObject> m_Result;
};

} // namespace Tovin
