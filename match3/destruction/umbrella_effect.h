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
    // After so many seconds one object gives way to the other.
    static void DelayShow(const Ref<SceneObject>& hidden, float delay, const Ref<SceneObject>& shown);

    template <class V> void Fields(V& v) {
        v("m_Umbrella", m_Umbrella);
        v("m_UmbrellaRotate", m_UmbrellaRotate);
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

    // Parts of the view: the one shown at rest, and the spinning one.
    Ref<SceneObject> m_Umbrella;
    Ref<SceneObject> m_UmbrellaRotate;
    // Templates of a line, of what plays where it ends, with a row of particles for each colour, and of the
    // burst there at the end.
    Ref<SceneObject> linePrefab;
    Ref<SceneObject> lineEndPrefab;
    Ref<SceneObject> lineEndEffectPrefab;

    std::vector<UmbrellaLine> m_UmbrellaLineList;
};

} // namespace Match3Engine
