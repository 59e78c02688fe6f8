/*
 * Checks how many particles a system shows after a given time, when it ends or begins again, and
 * whether its particles follow their object. A test describes the system in JSON, steps time and
 * then counts or draws what is there.
 */
#include "engine/render/particle_system.h"
#include "engine/scene/scene_object.h"

#include "engine/render/draw_list.h"
#include "engine/storage/field_reader.h"
#include "engine/storage/json.h"
#include "tests/support/engine_test.h"

namespace {

using namespace Engine;

class ParticleSystemTest : public EngineTest {
protected:
    Ref<ParticleSystem> Add(const char* fields) {
        const auto object = SceneObject::Create("sparks");
        // The object stays inactive until the fields are read, so that the system starts with
        // them.
        object->SetActive(false);
        const auto particles = object->Add<ParticleSystem>();
        const JsonDocument data = JsonDocument::Parse(fields, "sparks");
        FieldReader reader(data.Root());
        particles->Fields(reader);
        EXPECT_TRUE(reader.UnknownNames().empty());
        object->SetActive(true);
        return particles;
    }
};

TEST_F(ParticleSystemTest, SendsOutBurstsAndAStreamForItsDurationAndEnds) {
    const auto particles = Add(R"({"m_Duration": 1, "m_Rate": 10, "m_Lifetime": [5, 5],
                                   "m_Bursts": [{"count": 3}, {"time": 0.5, "count": 4}]})");
    Step();
    EXPECT_EQ(particles->ParticleCount(), 3);
    StepSeconds(0.55);
    // The 3 came at the start, the 4 at 0.5 s, and the 5 from the stream of 10 a second.
    EXPECT_EQ(particles->ParticleCount(), 3 + 4 + 5);
    StepSeconds(1);
    EXPECT_EQ(particles->ParticleCount(), 3 + 4 + 10);
    EXPECT_FALSE(particles->IsPlaying());
    EXPECT_TRUE(particles->IsAlive());
    StepSeconds(5);
    EXPECT_FALSE(particles->IsAlive());
}

TEST_F(ParticleSystemTest, LoopsUntilStoppedAndBeginsAnewWhenItsPooledObjectReturns) {
    const auto particles = Add(
        R"({"m_Duration": 0.5, "m_IsLooping": true, "m_Lifetime": [0.4, 0.4], "m_Bursts": [{"count": 2}]})");
    // A burst lives for 0.4 s of each 0.5 s round, so at 10.2 s the one from 9.5 is gone and only
    // that from 10.0 is seen.
    StepSeconds(10.2);
    EXPECT_EQ(particles->ParticleCount(), 2);
    particles->Stop();
    StepSeconds(0.5);
    EXPECT_FALSE(particles->IsAlive());
    particles->Node().SetActive(false);
    particles->Node().SetActive(true);
    Step();
    EXPECT_EQ(particles->ParticleCount(), 2);
}

TEST_F(ParticleSystemTest, FlyFreelyOrWithTheirObject) {
    for (const bool movesAlong : {false, true}) {
        const auto particles = Add(
            movesAlong
                ? R"({"m_MovesWithObject": true, "m_Speed": [0, 0], "m_Lifetime": [9, 9], "m_Bursts": [{}]})"
                : R"({"m_Speed": [0, 0], "m_Lifetime": [9, 9], "m_Bursts": [{}]})");
        Step();
        particles->Node().SetLocalPosition({5, 0, 0});
        FrameDrawList list;
        particles->Draw(list, {});
        // A burst without a count sends 10 particles, drawn with 4 corners each.
        ASSERT_EQ(list.Vertices().size(), 40u);
        // The first vertex is a corner, not the middle of a particle, hence the wide tolerance.
        EXPECT_NEAR(list.Vertices()[0].position.x, movesAlong ? 5 : 0, 0.5);
    }
}

} // namespace
