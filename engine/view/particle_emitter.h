// Smoke, rain, sparks: many small things that come, move and go.
#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/animation/curve.h"
#include "engine/scene/component.h"
#include "engine/view/color.h"

namespace engine {

struct Particle {
    glm::vec3 position{0};  // relative to the emitter, or in the world: see inWorld
    glm::vec3 velocity{0};  // metres a second
    float age = 0;          // seconds
    float lifetime = 1;
    float size = 1;  // metres, when the particle is new
    float turn = 0;  // degrees by which its picture is turned
    float spin = 0;  // degrees a second
};

/// A range from which a number is picked at random: [least, most].
struct Span {
    float least = 0;
    float most = 0;
    MEMBERS(Span, least, most)
};

/// Makes particles and moves them; a ParticleRenderer beside it shows them. An effect may consist of several emitters,
/// one below the other, which are started and stopped together. When its object is switched off and on again, the
/// effect starts anew.
class ParticleEmitter : public Component {
    DESCRIBE(ParticleEmitter, Component, playsAtOnce, loops, seconds, burst, rate, perMetre, carried, most, lifetime,
             speed, size, turn, spin, area, spread, inWorld, pull, drag, wind, Play, Stop, Clear)
public:
    /// Starts this emitter and all emitters below it.
    void Play();
    /// Makes no more particles; those that exist live on.
    void Stop();
    void Clear();
    /// Moves this emitter on by so many seconds at once.
    void Advance(float passed);
    /// Whether it plays. It ends when it is stopped or, unless it loops, when its last particle has gone.
    bool IsPlaying() const { return m_isPlaying; }
    /// Seconds since the present round of emission began.
    float Time() const { return m_time; }
    void SetTime(float newTime) { m_time = newTime; }

    float Rate() const { return rate; }
    void SetRate(float particlesASecond) { rate = particlesASecond; }
    /// The speed of new particles.
    void SetSpeed(float metresASecond) { speed = {metresASecond, metresASecond}; }
    bool IsInWorld() const { return inWorld; }

    /// The particles that exist now; they may be changed.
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
    float seconds = 5;   // length of one round of emission
    int burst = 0;       // number of particles that come at once when a round begins
    float rate = 10;     // particles per second
    float perMetre = 0;  // further particles for each metre that it moves, along its way
    float carried = 0;   // share of the emitter's speed that those take with them
    int most = 1000;     // most particles at a time
    Span lifetime{1, 1};
    Span speed{1, 1};
    Span size{0.1f, 0.1f};
    Span turn{0, 0};
    Span spin{0, 0};
    glm::vec3 area{0};    // size of the box in which new particles appear
    float spread = 0;     // largest angle between their way and the z axis, in degrees; 180: every direction
    bool inWorld = true;  // when it is off, particles move with the emitter
    glm::vec3 pull{0};    // metres per second squared, in the world: weight, or smoke that rises
    float drag = 0;       // share of the speed that is lost in a second
    float wind = 0;       // how much each Wind moves them

    bool m_isPlaying = false;
    float m_time = 0;
    float m_due = 0;  // particles that are due, with a fraction
    float m_dueOnTheWay = 0;
    std::optional<glm::vec3> m_lastPlace;  // the emitter's place in the last frame
    std::vector<Particle> m_particles;
};

/// Blows particles away from its place, or with a negative strength towards it. Each emitter says how much `wind` moves
/// its particles.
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
