/*
 * Emits, moves and draws small pictures. Each frame first moves the living particles and then,
 * while playing, emits what the time just passed calls for, so new ones aren't aged in the frame
 * of their birth. Particles that move with the object are kept in its own space and placed when
 * drawn; the others are put into world space once, at birth. Stopping ends the emission but lets
 * the living fly on, while disabling removes them as well.
 */
#include "engine/render/particle_system.h"

#include <glm/trigonometric.hpp>

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<ParticleSystem> registeredParticleSystem;

namespace {

// A value of a list that is spread evenly over a life.
template <class T, class Mix> T Over(const std::vector<T>& values, float life, T none, Mix mix) {
    if (values.empty()) return none;
    // Three values at life 0.75 give place 1.5, halfway between the second and the third. At life
    // 1 the place is the last value itself, which is why the next index is capped.
    const float place = Clamp01(life) * static_cast<float>(values.size() - 1);
    const auto before = static_cast<size_t>(place);
    const size_t after = std::min(before + 1, values.size() - 1);
    return mix(values[before], values[after], place - static_cast<float>(before));
}

Color MixColors(const Color& a, const Color& b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

Vec2 Toward(float degrees) {
    const float angle = glm::radians(degrees);
    return {std::cos(angle), std::sin(angle)};
}

} // namespace

float ParticleSystem::Random() {
    // The shifts below can never leave zero, so the first seed is made odd. It comes from the
    // instance's number, which gives systems different sequences.
    if (!m_RandomState) m_RandomState = static_cast<uint32_t>(InstanceId()) * 2654435761u | 1;
    m_RandomState ^= m_RandomState << 13;
    m_RandomState ^= m_RandomState >> 17;
    m_RandomState ^= m_RandomState << 5;
    // The upper 24 bits fit a float exactly, so the result is at least 0 and stays below 1. The
    // choice of a sprite by index relies on that.
    return static_cast<float>(m_RandomState >> 8) / static_cast<float>(1 << 24);
}

void ParticleSystem::Play() {
    m_IsPlaying = true;
    // Time below zero is the delay; emission starts when it passes 0.
    m_Time = -m_StartDelay;
    m_Due = 0;
    m_LastPlace = Node().Position();
}

void ParticleSystem::Stop() { m_IsPlaying = false; }

void ParticleSystem::OnEnabled() {
    if (m_PlaysAtOnce) Play();
}

void ParticleSystem::OnDisabled() {
    Stop();
    Clear();
}

void ParticleSystem::OnFrame() {
    const float time = Clock::FrameTime();
    Move(time);
    if (!m_IsPlaying) return;
    // A duration of zero would keep the loop below from ending.
    const float duration = std::max(m_Duration, 0.001f);
    float from = m_Time;
    m_Time += time;
    // A long frame may cross the end of a round, even several times. With duration 1, going from
    // 0.9 by 0.3 emits for 0.9 to 1 and then for 0 to 0.2.
    for (;; from = 0) {
        EmitDue(from, std::min(m_Time, duration));
        if (m_Time < duration) break;
        if (!m_IsLooping) return Stop();
        m_Time -= duration;
    }
    m_LastPlace = Node().Position();
}

void ParticleSystem::EmitDue(float from, float to) {
    for (const Burst& burst : m_Bursts) {
        // The start counts and the end doesn't, so a burst where two steps meet goes off once.
        if (burst.time >= from && burst.time < to) Emit(burst.count, Node().Position());
    }
    // Carries the fraction over: rate 10 for 0.25 seconds makes 2.5, so two leave now and 0.5
    // waits. Time within the delay adds nothing.
    m_Due += m_Rate * std::max(0.0f, to - std::max(from, 0.0f));
    const int count = static_cast<int>(m_Due + 1e-3f); // sums of small steps fall a little short
    m_Due -= static_cast<float>(count);
    // Spread along the way since the last frame, so that a fast object leaves an even trail.
    for (int i = 0; i < count; ++i) {
        Emit(1,
             glm::mix(m_LastPlace, Node().Position(), static_cast<float>(i + 1) / static_cast<float>(count)));
    }
}

void ParticleSystem::Emit(int count, Vec3 from) {
    const Vec3 scale = Node().WorldScale();
    // What goes beyond the limit is dropped, not made up for later.
    for (int i = 0; i < count && ParticleCount() < m_MaxParticles; ++i) {
        // What leaves together spreads evenly instead of in clumps.
        const float turn = (static_cast<float>(i) + Random()) / static_cast<float>(count);
        Vec2 offset(0);
        if (m_Shape == EmitterShape::Box) offset = (Vec2(Random(), Random()) - 0.5f) * m_ShapeSize;
        // The root evens out the density; a plain random radius would crowd the center.
        if (m_Shape == EmitterShape::Circle)
            offset = Toward(turn * 360) * (std::sqrt(Random()) * m_ShapeSize.x);
        if (m_Shape == EmitterShape::Ring) offset = Toward(turn * 360) * m_ShapeSize.x;
        Vec2 direction = Toward(m_Direction + (turn - 0.5f) * m_Spread);
        // An offset of zero has no direction and can't be normalized, so it keeps the one from the
        // spread.
        if (m_FliesFromCenter && glm::length(offset) > 0) direction = glm::normalize(offset);

        Particle& particle = m_Particles.emplace_back();
        particle.velocity = direction * Pick(m_Speed);
        particle.position = Vec3(offset, 0);
        particle.age = 0;
        particle.lifetime = std::max(Pick(m_Lifetime), 0.001f);
        particle.size = Pick(m_Size);
        particle.angle = Pick(m_Angle);
        particle.spin = Pick(m_Spin);
        particle.color = MixColors(m_StartColor, m_OtherStartColor, Random());
        const int sprites = static_cast<int>(m_Sprites.size());
        // Without sprites this may be -1, so Draw checks for an empty list before it uses the
        // index.
        particle.sprite = m_Row >= 0 ? std::min(m_Row, sprites - 1)
                                     : static_cast<int>(Random() * static_cast<float>(sprites));
        if (m_MovesWithObject) continue;
        particle.position = from + Node().Rotation() * (particle.position * scale);
        particle.velocity = Vec2(Node().Rotation() * (Vec3(particle.velocity, 0) * scale));
        // A mirrored object has a negative scale, which must not make the size negative.
        particle.size *= std::abs(scale.x);
    }
}

void ParticleSystem::Move(float time) {
    if (m_Particles.empty()) return;
    const Vec2 gravity = m_MovesWithObject ? m_Gravity : m_Gravity * Vec2(Node().WorldScale());
    // An exponential slows equally at any frame rate: two steps of half the time multiply to the
    // same factor as one whole step.
    const float kept = std::exp(-m_Drag * time);
    // The test also does the moving. It runs once for each particle, so moving and removing take a
    // single pass that keeps their order.
    std::erase_if(m_Particles, [&](Particle& particle) {
        particle.age += time;
        particle.velocity = (particle.velocity + gravity * time) * kept;
        particle.position += Vec3(particle.velocity * time, 0);
        particle.angle += particle.spin * time;
        return particle.age >= particle.lifetime;
    });
}

WorldRenderer::Bounds ParticleSystem::WorldBounds() const {
    // Starts from the object's place, so the bounds are valid without particles and include that
    // place.
    Bounds bounds{Node().Position(), Node().Position()};
    for (const Particle& particle : m_Particles) {
        const Vec3 place = m_MovesWithObject ? Node().ToWorld(particle.position) : particle.position;
        bounds.min = glm::min(bounds.min, place - Vec3(particle.size / 2, particle.size / 2, 0));
        bounds.max = glm::max(bounds.max, place + Vec3(particle.size / 2, particle.size / 2, 0));
    }
    return bounds;
}

void ParticleSystem::Draw(DrawList& list, const DrawState& state) {
    if (m_Particles.empty()) return;
    // Shared by all, as only one is drawn at a time.
    static std::vector<Vertex> vertices;
    vertices.clear();
    const DrawState placed = Placed(state);
    const Material* material = SharedMaterial() ? SharedMaterial().Get()
                               : m_IsAdditive   ? Material::Additive()
                                                : nullptr;
    const Texture* texture = nullptr;
    // Gathers neighbours with the same picture into one batch. It reads the current texture, so it
    // must run before that changes. Particles aren't sorted by picture, as this would change which
    // covers which.
    const auto flush = [&] {
        if (!vertices.empty()) list.AddQuads(placed, vertices, texture, material);
        vertices.clear();
    };
    for (const Particle& particle : m_Particles) {
        const Ref<Sprite> sprite =
            m_Sprites.empty() ? Ref<Sprite>() : m_Sprites[static_cast<size_t>(particle.sprite)];
        const Texture* picture = sprite ? sprite->Picture() : nullptr;
        if (picture != texture) flush();
        texture = picture;

        const float life = particle.age / particle.lifetime;
        const Color color = particle.color * Over(m_ColorOverLife, life, Color::White(), MixColors);
        const float size = particle.size * Over(m_SizeOverLife, life, 1.0f, Lerp);
        const float speed = glm::length(particle.velocity);
        // A particle at rest has no direction to point in and falls back to its own angle.
        const bool isAhead = (m_PointsAhead || m_Stretch > 0) && speed > 0;
        const Vec2 right = isAhead ? particle.velocity / speed : Toward(particle.angle);
        // The picture keeps its shape; its longer side has the particle's size.
        const Vec2 shape = sprite ? sprite->Size() / std::max(sprite->Size().x, sprite->Size().y) : Vec2(1);
        const Vec2 half = shape * size * 0.5f;
        // Half of the stretch goes to each end, so speed 4 with stretch 0.5 makes the picture 2
        // units longer.
        const Vec3 x(right * (half.x + speed * m_Stretch * 0.5f), 0), y(Vec2(-right.y, right.x) * half.y, 0);
        const Vec4 area = sprite ? sprite->Area() : Vec4(0, 0, 1, 1);
        const auto corner = [&](Vec3 offset, float u, float v) {
            const Vec3 place = particle.position + offset;
            vertices.push_back({m_MovesWithObject ? Node().ToWorld(place) : place,
                                {area.x + u * area.z, area.y + v * area.w},
                                Pack(color)});
        };
        corner(-x - y, 0, 0);
        corner(-x + y, 0, 1);
        corner(x + y, 1, 1);
        corner(x - y, 1, 0);
    }
    flush();
}

} // namespace Engine
