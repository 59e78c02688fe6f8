// What opening a panel costs: reading its template, which happens once, and making an instance.

#include "bench/bench.h"
#include "engine/scene/scene_object.h"
#include "engine/templates/template.h"

using namespace Engine;

namespace {

// With as many fields as a text on a canvas has.
class Caption final : public Component {
public:
    std::string m_Text;
    Color m_Color;
    Ref<SceneObject> m_Icon;
    float m_Size = 20;
    bool m_Wraps = false;
    Vec2 m_Shadow{0, 0};
    // The visitor decides what happens to a field. The names are the keys that the JSON in Panel
    // uses, so the two have to agree.
    template <class V> void Fields(V& v) {
        v("m_Text", m_Text);
        v("m_Color", m_Color);
        v("m_Icon", m_Icon);
        v("m_Size", m_Size);
        v("m_Wraps", m_Wraps);
        v("m_Shadow", m_Shadow);
    }
};
const RegisterComponent<Caption> registeredCaption;

// 200 nodes in rows of ten.
JsonDocument Panel() {
    // Each of the 20 rows is a node with nine cells below it, which makes 20 x 10 = 200; the
    // panel's root comes on top.
    std::string rows;
    for (int row = 0; row < 20; ++row) {
        std::string cells;
        for (int cell = 0; cell < 9; ++cell) {
            cells += (cell ? ", " : "") +
                     std::string(R"({"name": "Cell", "rect": {"anchor": "left", "size": [60, 40]},
                "components": {"Caption": {"m_Text": "a text of usual length", "m_Icon": ".."}}})");
        }
        rows += (row ? ", " : "") + std::string(R"({"name": "Row", "children": [)") + cells + "]}";
    }
    return JsonDocument::Parse(R"({"rect": {"anchor": "stretch"}, "children": [)" + rows + "]}", "panel");
}

void ReadPanelOf200Nodes(benchmark::State& state) {
    // Parsed once, before the loop, so what is timed is building the template from ready data, and
    // dropping it again, as the result isn't kept.
    const JsonDocument data = Panel();
    for (auto _ : state) Template::Read("Panel", data);
}
BENCHMARK(ReadPanelOf200Nodes)->Unit(benchmark::kMicrosecond);

void InstantiatePanelOf200Nodes(benchmark::State& state) {
    Game game;
    // Owns the template; `panel` only refers to it, so this has to live through the loop.
    const std::unique_ptr<Object> prototype = Template::Read("Panel", Panel());
    const Ref<SceneObject> panel = Ref<Object>(prototype.get()).As<SceneObject>();
    const Allocations allocations(state);
    for (auto _ : state) {
        const auto copy = Instantiate(panel);
        // Taking the copy down isn't timed, but has to happen each round, or the copies would pile
        // up.
        state.PauseTiming();
        Destroy(copy);
        game.Step();
        state.ResumeTiming();
    }
}
BENCHMARK(InstantiatePanelOf200Nodes)->Unit(benchmark::kMicrosecond);

} // namespace
