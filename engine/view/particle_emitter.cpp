/*
 * Moves and creates the particles of an emitter, frame by frame. OnFrame passes the frame's time
 * to Advance, which first ages and moves the existing particles and then emits new ones, so a new
 * particle isn't moved before the next frame. Emission gathers fractions of particles over time,
 * from bursts and along the emitter's way, and TakeDue turns them into whole ones. Enabled winds
 * stand in a shared list that Move goes through.
 */
#include "engine/view/particle_emitter.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBED(ParticleEmitter)
DESCRIBED(Wind)

namespace {

/// A random number. The generator is separate from the game's own, which must not depend on what is drawn.
float Between(float least, float most) {
    static std::minstd_rand generator;
    // A range whose ends are reversed shrinks to its first number: 5 to 3 always gives 5.
    return std::uniform_real_distribution(least, std::max(least, most))(generator);
}
float Between(const Span& span) {
    return Between(span.least, span.most);
}

/// A direction that is at most so many degrees away from the z axis; all of these are equally likely.
glm::vec3 DirectionWithin(float degrees) {
    // Slices of a sphere that are equally thick have equal areas, so an even choice of z is even
    // over the surface; an even choice of the angle would crowd around the axis. 90 degrees give z
    // from 0 to 1, half a sphere.
    float z = Between(std::cos(glm::radians(std::min(degrees, 180.f))), 1);
    float round = Between(0, 2 * glm::pi<float>());
    float away = std::sqrt(std::max(0.f, 1 - z * z));
    return {away * std::cos(round), away * std::sin(round), z};
}

std::vector<Wind*>& Winds() {
    static std::vector<Wind*> winds;
    return winds;
}

}  // namespace

std::vector<Ref<ParticleEmitter>> ParticleEmitter::AllBelow() const {
    return Owner().FindAllBelow<ParticleEmitter>(Inactive::Include);
}

void ParticleEmitter::Play() {
    for (const Ref<ParticleEmitter>& emitter : AllBelow()) {
        // An emitter that is still playing is left alone, so a repeated Play doesn't repeat the
        // burst.
        if (!emitter->m_isPlaying) {
            emitter->m_isPlaying = true;
            emitter->m_time = 0;
            // Without this, the way from where the emitter last played would be filled with
            // particles.
            emitter->m_lastPlace.reset();
            emitter->m_due = static_cast<float>(emitter->burst);
        }
    }
}

void ParticleEmitter::Stop() {
    for (const Ref<ParticleEmitter>& emitter : AllBelow()) {
        // Only emission ends: Advance still moves the particles that are left until their lifetime
        // is over.
        emitter->m_isPlaying = false;
    }
}

void ParticleEmitter::Clear() {
    for (const Ref<ParticleEmitter>& emitter : AllBelow()) {
        emitter->m_particles.clear();
    }
}

void ParticleEmitter::OnEnabled() {
    if (playsAtOnce) {
        Play();
    }
}

void ParticleEmitter::OnDisabled() {
    m_isPlaying = false;
    m_particles.clear();
}

void ParticleEmitter::OnFrame() {
    Advance(Clock::FrameTime());
}

void ParticleEmitter::Advance(float passed) {
    Move(passed);
    if (m_isPlaying) {
        Emit(passed);
    }
}

void ParticleEmitter::Emit(float passed) {
    // Judged before the time is added, so the frame that crosses the end still emits. A burst is
    // taken below even when this is true at once, as with `seconds` = 0.
    bool isOver = !loops && m_time >= seconds;
    if (!isOver) {
        m_time += passed;
        m_due += rate * passed;
        if (loops && m_time >= seconds) {
            // Carries the rest into the next round: with 2 seconds, 2.2 becomes 0.2. The lower
            // limit avoids a division by zero. A frame that spans several rounds adds just one
            // burst.
            m_time = std::fmod(m_time, std::max(seconds, 0.001f));
            m_due += static_cast<float>(burst);
        }
    }
    for (int due = TakeDue(m_due); due > 0; --due) {
        Add();
    }
    if (perMetre > 0 && !isOver) {
        EmitOnTheWay(passed);
    }
    // Once its time is over, an emitter counts as playing until its last particle is gone.
    m_isPlaying = !isOver || !m_particles.empty();
}

void ParticleEmitter::EmitOnTheWay(float passed) {
    glm::vec3 place = GetTransform().Position();
    // In the first frame after Play there is no last place, and the way is 0.
    glm::vec3 way = place - std::exchange(m_lastPlace, place).value_or(place);
    m_dueOnTheWay += perMetre * glm::length(way);
    for (int due = TakeDue(m_dueOnTheWay); due > 0 && passed > 0; --due) {
        Add();
        // Spreads the particles over the frame's way, which would otherwise show as clumps at high
        // speed. With `carried` = 1 they start at the emitter and take on its velocity; with 0
        // they are spread and take none of it.
        m_particles.back().position -= way * Between(0, 1) * (1 - carried);
        m_particles.back().velocity += way / passed * carried;
    }
}

/// Takes the whole particles that are due, as far as there is room, and leaves the fraction. After a very long frame,
/// as when the machine has slept for days, far too many are due to be counted one by one.
int ParticleEmitter::TakeDue(float& due) const {
    if (!(due >= 1)) {  // also true when it is not a number
        return 0;
    }
    float whole = std::floor(due);
    due -= whole;
    // What exceeds the room is dropped, not kept for later: 3.7 due with room for 2 returns 2 and
    // leaves 0.7. The limit is applied before the cast, because a float too large for an int has
    // no defined result.
    return static_cast<int>(std::min(whole, static_cast<float>(most - std::ssize(m_particles))));
}

void ParticleEmitter::Add() {
    glm::vec3 place(Between(-0.5f, 0.5f) * area.x, Between(-0.5f, 0.5f) * area.y, Between(-0.5f, 0.5f) * area.z);
    glm::vec3 direction = DirectionWithin(spread);
    // Particles in the world are placed there once and stay behind when the emitter moves; the
    // others are kept in its own space and follow it.
    if (inWorld) {
        place = GetTransform().PointToWorld(place);
        direction = GetTransform().Rotation() * direction;
    }
    m_particles.push_back({.position = place,
                           .velocity = direction * Between(speed),
                           .lifetime = Between(lifetime),
                           .size = Between(size),
                           .turn = Between(turn),
                           .spin = Between(spin)});
}

void ParticleEmitter::Move(float passed) {
    // The test also adds the passed time to each particle's age.
    std::erase_if(m_particles, [passed](Particle& particle) { return (particle.age += passed) >= particle.lifetime; });
    if (m_particles.empty()) {
        return;
    }
    // `pull` is given in world directions, so it is turned into the emitter's space for particles
    // that live there.
    glm::quat toOwnSpace = inWorld ? glm::quat(1, 0, 0, 0) : glm::inverse(GetTransform().Rotation());
    glm::vec3 gained = toOwnSpace * pull * passed;
    // The limit stops a long frame from reversing the velocity: with a drag of 2, 0.1 seconds keep
    // 0.8, and a whole second keeps 0 instead of -1.
    float kept = std::max(0.f, 1 - drag * passed);
    for (Particle& particle : m_particles) {
        particle.velocity = particle.velocity * kept + gained;
        particle.position += particle.velocity * passed;
        particle.turn += particle.spin * passed;
    }
    if (wind == 0) {
        return;
    }
    for (const Wind* blows : Wind::All()) {
        glm::vec3 from = blows->GetTransform().Position();
        from = inWorld ? from : GetTransform().PointToLocal(from);
        for (Particle& particle : m_particles) {
            glm::vec3 away = particle.position - from;
            float distance = std::max(glm::length(away), 0.001f);
            // Dividing by the distance leaves only the direction, so a wind pushes equally hard
            // near and far. It acts after the positions are updated and shows from the next frame
            // on.
            particle.velocity += away * (wind * blows->strength * passed / distance);
        }
    }
}

const std::vector<Wind*>& Wind::All() {
    return Winds();
}

void Wind::OnEnabled() {
    Winds().push_back(this);
}

void Wind::OnDisabled() {
    // The list holds plain pointers, so a wind must leave it before it is destroyed, or Move would
    // follow a dangling one.
    std::erase(Winds(), this);
}

}  // namespace engine
