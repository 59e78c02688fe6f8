#pragma once

#include "engine/base/maths.h"
#include "engine/scene/component_class.h"
#include "framework/core/maths/vector_engine.h"

namespace Tovin {

// Not used by the game yet.
class VectorDataTester : public VectorData {
public:
    VectorDataTester(std::string name, float x, float y, float z) : VectorData(3), name(std::move(name)) {
        SetVectorRawData({x, y, z});
    }
    std::string name;
};

// Shows a developer what VectorEngine finds: among fifteen named points, the three nearest to a target are
// logged each time the component is told to.
class VectorEngineTester : public Engine::Component {
public:
    template <class V> void Fields(V& v) {
        v("m_Debug", m_Debug);
        v("m_TargetValue", m_TargetValue);
    }
    void Search(Engine::Vec3 target) {
        m_TargetValue = target;
        m_Debug = true;
    }

protected:
    void OnWake() override;
    void OnFrame() override;

private:
    bool m_Debug = false;
    Engine::Vec3 m_TargetValue{0, 0, 0};
    VectorEngine m_Engine{3, {1, 1, 1}};
};

} // namespace Tovin
