#pragma once

#include "engine/render/world_renderer.h"

namespace Engine {

// Where new particles appear around the object: at it, in or on a circle, or in a rectangle.
enum class EmitterShape { Point, Circle, Ring, Box };

// Small pictures that are thrown out, fly, change and fade: sparks, splinters, smoke. Authored by the fields
// below. Lengths are in the object's own units, angles in degrees counted from the right, and a pair of
// numbers is a range from which each particle gets its own.
class ParticleSystem final : public WorldRenderer {
public:
    struct Burst {
        float time = 0;
        int count = 10;
        template <class V> void Fields(V& v) {
            v("time", time);
            v("count", count);
        }
    };

    // From the beginning. Particles that still fly stay.
    void Play();
    // Sends out no more; those that fly end their lives.
    void Stop();
    // Takes away those that fly.
    void Clear() { m_Particles.clear(); }
    bool IsPlaying() const { return m_IsPlaying; }
    // Whether there is or will be anything to see.
    bool IsAlive() const { return m_IsPlaying || !m_Particles.empty(); }
    int ParticleCount() const { return static_cast<int>(m_Particles.size()); }

    // Which of the sprites to use for all particles from now on; -1: each gets one at random.
    void SetRow(int row) { m_Row = row; }
    void SetStartColor(Color color) { m_StartColor = m_OtherStartColor = color; }

    Bounds WorldBounds() const override;
    void Draw(DrawList& list, const DrawState& state) override;

    template <class V> void Fields(V& v) {
        WorldRenderer::Fields(v);
        v("m_Duration", m_Duration);
        v("m_StartDelay", m_StartDelay);
        v("m_IsLooping", m_IsLooping);
        v("m_PlaysAtOnce", m_PlaysAtOnce);
        v("m_Rate", m_Rate);
        v("m_Bursts", m_Bursts);
        v("m_MaxParticles", m_MaxParticles);
        v("m_Shape", m_Shape);
        v("m_ShapeSize", m_ShapeSize);
        v("m_Direction", m_Direction);
        v("m_Spread", m_Spread);
        v("m_FliesFromCenter", m_FliesFromCenter);
        v("m_Lifetime", m_Lifetime);
        v("m_Speed", m_Speed);
        v("m_Gravity", m_Gravity);
        v("m_Drag", m_Drag);
        v("m_Size", m_Size);
        v("m_SizeOverLife", m_SizeOverLife);
        v("m_Angle", m_Angle);
        v("m_Spin", m_Spin);
        v("m_PointsAhead", m_PointsAhead);
        v("m_Stretch", m_Stretch);
        v("m_StartColor", m_StartColor);
        v("m_OtherStartColor", m_OtherStartColor);
        v("m_ColorOverLife", m_ColorOverLife);
        v("m_Sprites", m_Sprites);
        v("m_Row", m_Row);
        v("m_MovesWithObject", m_MovesWithObject);
        v("m_IsAdditive", m_IsAdditive);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    struct Particle {
        Vec3 position; // in the world, or in the object's space when it moves with the object
        Vec2 velocity;
        float age, lifetime, size, angle, spin;
        Color color;
        int sprite;
    };

    void Emit(int count, Vec3 from);
    void EmitDue(float from, float to);
    void Move(float time);
    float Random(); // 0 to 1; apart from the game's, which effects must not disturb
    float Pick(Vec2 range) { return Lerp(range.x, range.y, Random()); }

    float m_Duration = 1, m_StartDelay = 0;
    bool m_IsLooping = false, m_PlaysAtOnce = true;
    float m_Rate = 0; // a second
    std::vector<Burst> m_Bursts;
    int m_MaxParticles = 200;

    EmitterShape m_Shape = EmitterShape::Point;
    Vec2 m_ShapeSize{1, 1}; // a circle's radius is the first
    float m_Direction = 90, m_Spread = 360;
    bool m_FliesFromCenter = false; // in place of the direction
    Vec2 m_Lifetime{0.5f, 1}, m_Speed{1, 2};
    Vec2 m_Gravity{0, 0}; // speed gained in a second
    float m_Drag = 0;     // part of the speed lost in a second

    Vec2 m_Size{0.2f, 0.3f};
    std::vector<float> m_SizeOverLife;     // factors, evenly spaced from birth to end
    Vec2 m_Angle{0, 0}, m_Spin{0, 0};      // spin: a second
    bool m_PointsAhead = false;            // its right side lies in the direction of flight
    float m_Stretch = 0;                   // lengthens by this for each unit of speed
    Color m_StartColor, m_OtherStartColor; // something between the two
    std::vector<Color> m_ColorOverLife;    // factors, as for the size
    std::vector<Ref<Sprite>> m_Sprites;
    int m_Row = -1;
    bool m_MovesWithObject = false, m_IsAdditive = false;

    std::vector<Particle> m_Particles;
    float m_Time = 0, m_Due = 0;
    Vec3 m_LastPlace{0, 0, 0};
    uint32_t m_RandomState = 0;
    bool m_IsPlaying = false;
};

} // namespace Engine
