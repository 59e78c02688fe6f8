#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "match3/types.h"

namespace Match3Engine {

// What is seen of an umbrella: at rest, and spinning with a line to every piece that it takes. Stands in the
// piece's view.
class UmbrellaEffect final : public Component {
public:
    // At rest.
    void SetEffectInit();
    void StartEffect();
    // One more line, to a piece of that colour.
    void AddPosition(Vec3 position, int color);
    // The lines burst where they end.
    void EndEffect();
    // Takes the lines away.
    void Clear();

    template <class V> void Fields(V& v) {
        v("umbrellaPrefab", umbrellaPrefab);
        v("umbrellaRotatePrefab", umbrellaRotatePrefab);
        v("linePrefab", linePrefab);
        v("lineEndPrefab", lineEndPrefab);
        v("lineEndEffectPrefab", lineEndEffectPrefab);
    }

private:
    struct UmbrellaLine {
        Ref<SceneObject> m_Line;
        Ref<SceneObject> m_LineEnd;
        Vec3 m_EndPosition;
    };

    void OnDisabled() override { Clear(); }
    void ShowSpinning(bool isSpinning);

    Ref<SceneObject> umbrellaPrefab;       // at rest
    Ref<SceneObject> umbrellaRotatePrefab; // spinning
    Ref<SceneObject> linePrefab;
    Ref<SceneObject> lineEndPrefab;       // its particles have a picture for each colour
    Ref<SceneObject> lineEndEffectPrefab; // the burst

    Ref<SceneObject> m_Umbrella;
    Ref<SceneObject> m_UmbrellaRotate;
    std::vector<UmbrellaLine> m_UmbrellaLineList;
};

} // namespace Match3Engine
