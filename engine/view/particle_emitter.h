// Smoke, rain, sparks: many small things that come, move and go.
#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/animation/curve.h"
#include "engine/scene/component.h"
#include "engine/view/color.h"

namespace engine {

struct Particle {
    glm::vec3 position{0};  // from the emitter, or in the world
    glm::vec3 velocity{0};  // metres a second
    float age = 0;          // seconds
    float lifetime = 1;
    float size = 1;  // metres, when it came
    float turn = 0;  // degrees, as it is seen
    float spin = 0;  // degrees a second
};

/// Any number between two: [least, most].
struct Span {
    float least = 0;
    float most = 0;
    MEMBERS(Span, least, most)
};

/// Makes particles and moves them; a ParticleRenderer beside it shows them. Effects may consist of several emitters,
/// one below the other: they are started and stopped together. When its object is switched off and on it starts anew.
class ParticleEmitter : public Component {
    DESCRIBE(ParticleEmitter, Component, playsAtOnce, loops, seconds, burst, rate, perMetre, carried, most, lifetime,
             speed, size, turn, spin, area, spread, inWorld, pull, drag, wind, Play, Stop, Clear)
public:
    /// Of the emitters below, too.
    void Play();
    /// No more come; those that are there live on.
    void Stop();
    void Clear();
    /// As if so much time had passed for it alone.
    void Advance(float passed);
    /// Until it is stopped, or has made its last particle and that has gone.
    bool IsPlaying() const { return m_isPlaying; }
    /// In the course of its emission.
    float Time() const { return m_time; }
    void SetTime(float newTime) { m_time = newTime; }

    float Rate() const { return rate; }
    void SetRate(float particlesASecond) { rate = particlesASecond; }
    /// With which particles come.
    void SetSpeed(float metresASecond) { speed = {metresASecond, metresASecond}; }
    bool IsInWorld() const { return inWorld; }

    /// Those that are there; they may be changed.
    std::vector<Particle>& Particles() { return m_particles; }
    const std::vector<Particle>& Particles() const { return m_particles; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    std::vector<Ref<ParticleEmitter>> AllBelow() const;
    void Emit(float passed);
    void EmitOnTheWay(float passed);
    int TakeDue(float& due) const;
    void Add();
    void Move(float passed);

    bool playsAtOnce = true;
    bool loops = true;
    float seconds = 5;   // of one round of emission
    int burst = 0;       // so many come at once when a round begins
    float rate = 10;     // a second
    float perMetre = 0;  // so many more for each metre that it moves, along its way
    float carried = 0;   // share of its own speed that these take with them
    int most = 1000;     // at a time
    Span lifetime{1, 1};
    Span speed{1, 1};
    Span size{0.1f, 0.1f};
    Span turn{0, 0};
    Span spin{0, 0};
    glm::vec3 area{0};    // they come anywhere in a box of this size
    float spread = 0;     // degrees by which they may leave the emitter's z axis: up to 180, every direction
    bool inWorld = true;  // else they follow the emitter
    glm::vec3 pull{0};    // metres per second squared, in the world: weight, or smoke that rises
    float drag = 0;       // share of the speed that is lost in a second
    float wind = 0;       // how much each Wind moves them

    bool m_isPlaying = false;
    float m_time = 0;
    float m_due = 0;  // particles, not yet whole
    float m_dueOnTheWay = 0;
    std::optional<glm::vec3> m_lastPlace;  // since it plays
    std::vector<Particle> m_particles;
};

/// Blows particles that heed it away from its place, or with a negative strength towards it.
class Wind : public Component {
    DESCRIBE(Wind, Component, strength)
public:
    float strength = 1;  // metres per second squared

    static const std::vector<Wind*>& All();

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
