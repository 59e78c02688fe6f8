/*
 * Registers the component and fills its engine on waking with five points each along the x axis,
 * the y axis and their diagonal. A frame that finds the debug flag set sorts them against the
 * target and logs the first three names.
 */
#include "framework/core/maths/vector_engine_tester.h"

#include "framework/core/log/log.h"

namespace Tovin {
namespace {

const Engine::RegisterComponent<VectorEngineTester> registeredVectorEngineTester;

} // namespace

void VectorEngineTester::OnWake() {
    const struct {
        const char* name;
        float x, y;
    } lines[] = {{"X{0}", 1, 0}, {"Y{0}", 0, 1}, {"X{0}Y{0}", 1, 1}};
    for (const auto& [name, x, y] : lines) {
        for (int i = 1; i <= 5; ++i) {
            const auto at = static_cast<float>(i);
            m_Engine.AddSourceData(std::make_shared<VectorDataTester>(Format(name, i), x * at, y * at, 0.0f));
        }
    }
}

void VectorEngineTester::OnFrame() {
    if (!m_Debug) return;
    // Cleared at once, so one request gives one search rather than one in each frame.
    m_Debug = false;
    m_Engine.SortData(VectorDataTester("Target", m_TargetValue.x, m_TargetValue.y, m_TargetValue.z));
    std::string names = "Result:";
    // The cast holds because OnWake adds nothing but VectorDataTester entries, and it must have
    // run first for three of them to exist.
    for (int i = 0; i < 3; ++i) names += " " + static_cast<VectorDataTester&>(*m_Engine.GetData(i)).name;
    Log::i(names);
}

} // namespace Tovin
