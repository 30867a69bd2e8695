/*
 * Drives the rain, snow, wind and speed streaks around the post-effects camera once a frame.
 * OnLateFrame first takes over the parent camera's field of view, then places the rain, switches
 * the emitters to suit the track's weather, and derives wind and streaks from the distance moved
 * since the last frame. The order matters, since placing the rain uses the new field of view and
 * the wind uses the new place of the splatter. Emitters and wind are optional, and those not set
 * are skipped.
 */
#include "features/race_view/rendering/post_effects_camera_controller.h"

#include "features/race_view/rendering/camera_settings.h"
#include "foundation/maths/directions.h"

namespace gridlane {

DESCRIBED(PostEffectsCameraController)

namespace {

constexpr float k_windOffsetScaleRight = 0.2f;
constexpr float k_windOffsetScaleUp = 0.1f;
constexpr float k_cameraVelocityScale = 0.1f;
// At 60 frames a second, 15 metres a frame would be 900 metres a second, far beyond any driving.
constexpr float kCut = 15;  // metres in one frame; a larger move means that the camera has jumped

/// When particles are stopped, those in the air disappear at once.
void PlayStopParticles(const Ref<ParticleEmitter>& particles, bool play) {
    if (particles && play) {
        particles->Play();
    } else if (particles) {
        particles->Stop();
        particles->Clear();
    }
}

void SetEmissionRate(const Ref<ParticleEmitter>& particles, float rate) {
    if (particles) {
        particles->SetRate(rate);
        PlayStopParticles(particles, rate > 0);
    }
}

}  // namespace

void PostEffectsCameraController::OnCreated() {
    m_camera = Owner().Find<Camera>();
    m_cameraMain = Owner().Parent() ? Owner().Parent()->Find<Camera>() : nullptr;
    if (m_rainScreenSplatter) {
        // This is half the height of the view at the distance where the emitter was placed.
        // PlaceRain keeps it constant.
        m_rainScreenHeight = TanOfHalfTheView() * m_rainScreenSplatter->GetTransform().LocalPosition().z;
    }
}

float PostEffectsCameraController::TanOfHalfTheView() const {
    return std::tan(glm::radians(m_camera->fieldOfView / 2));
}

void PostEffectsCameraController::OnLateFrame() {
    if (m_cameraMain) {
        m_camera->fieldOfView = m_cameraMain->fieldOfView;
    }
    PlaceRain();
    ShowWeather();
    FeelSpeed();
}

void PostEffectsCameraController::PlaceRain() {
    if (m_rainScreenSplatter) {  // keeps the size of the drops when the camera zooms
        // If the emitter began at distance 1 with a view of 60 degrees, the height is 0.577.
        // Zooming to 30 degrees moves it out to 0.577 / 0.268, about 2.15.
        m_rainScreenSplatter->GetTransform().SetLocalPosition({0, 0, m_rainScreenHeight / TanOfHalfTheView()});
    }
    if (m_rainFalling) {
        constexpr glm::vec3 kUp(0, 1, 0);
        // Only the heading counts, so the rain stays upright when the camera tilts. A camera that
        // looks straight up or down has no heading, and the rotation below then falls back to a
        // fixed direction.
        glm::vec3 ahead = DirectionOf(GetTransform().Forward() * glm::vec3(1, 0, 1));
        Transform& rain = m_rainFalling->GetTransform();
        rain.SetPosition(GetTransform().Position() +
                         glm::mat3(glm::cross(ahead, kUp), kUp, ahead) * m_rainFallingOffset);
        rain.SetRotation(RotationTowards(-kUp, ahead == glm::vec3(0) ? glm::vec3(0, 0, 1) : ahead));
    }
}

void PostEffectsCameraController::ShowWeather() {
    // An inactive controller is treated like clear weather, which stops both rain and snow.
    WeatherEffect weather = Active ? CameraSettings::CurrentWeather() : WeatherEffect::None;
    bool rains = weather == WeatherEffect::Rain;
    // A blend of 0.5 with the default values gives 10 drops a second on the screen, and 250
    // falling at speed 30.
    float heavy = std::clamp(m_rainBlend, 0.f, 1.f);
    SetEmissionRate(m_rainScreenSplatter,
                    rains ? std::lerp(m_lightRainEmissionScreen, m_heavyRainEmissionScreen, heavy) : 0);
    SetEmissionRate(m_rainFalling,
                    rains ? std::lerp(m_lightRainEmissionFalling, m_heavyRainEmissionFalling, heavy) : 0);
    if (rains && m_rainFalling) {
        m_rainFalling->SetSpeed(std::lerp(m_lightRainSpeedFalling, m_heavyRainSpeedFalling, heavy));
    }
    PlayStopParticles(m_snowFalling, weather == WeatherEffect::Snow);
    PlayStopParticles(m_snowScreenSplatter, weather == WeatherEffect::Snow);
}

void PostEffectsCameraController::FeelSpeed() {
    glm::vec3 here = GetTransform().Position();
    // On the first frame there is no earlier position, so the way is zero.
    glm::vec3 way = here - m_lastPosition.value_or(here);
    m_lastPosition = here;
    // After a jump, or while the clock stands still, wind and streaks keep their last values. The
    // position is stored regardless, so the next frame measures from the new place.
    if (glm::length(way) <= kCut && Clock::FrameTime() > 0) {
        BlowWind(way / Clock::FrameTime());
        ShowStreaks(way / Clock::FrameTime());
    }
}

/// The streaks begin ahead of the camera and fly past it. In rain and snow, the drops and flakes do that.
void PostEffectsCameraController::ShowStreaks(glm::vec3 velocity) const {
    constexpr float kSlowest = 25;  // metres a second
    constexpr float kAhead = 30;
    constexpr float kRate = 4;  // streaks a second for each metre a second above the slowest speed
    if (!m_streaks) {
        return;
    }
    float speed = glm::length(velocity);
    bool areSeen = Active && CameraSettings::CurrentWeather() == WeatherEffect::None && speed > kSlowest;
    // At 35 metres a second this gives (35 - 25) * 4 = 40 streaks a second. At rate 0 the streaks
    // already in the air are not cleared.
    m_streaks->SetRate(areSeen ? (speed - kSlowest) * kRate : 0);
    if (areSeen) {
        m_streaks->SetSpeed(speed);
        // They start ahead in the direction of travel, which need not be where the camera looks.
        // The division is sound because speed is above kSlowest here.
        m_streaks->GetTransform().SetPosition(GetTransform().Position() + velocity / speed * kAhead);
        m_streaks->GetTransform().SetRotation(RotationTowards(-velocity / speed));
    }
}

/// When the camera moves, rain and snow blow towards it.
void PostEffectsCameraController::BlowWind(glm::vec3 velocity) const {
    if (!m_wind) {
        return;
    }
    const Transform& own = GetTransform();
    glm::vec3 felt = velocity * k_cameraVelocityScale;
    // Moving sideways at 50 metres a second gives 50 * 0.1 * 0.2 = 1 to the side. This offset
    // counts only when there is no splatter to put the wind at.
    glm::vec3 from(k_windOffsetScaleRight * glm::dot(felt, own.Right()), k_windOffsetScaleUp * glm::dot(felt, own.Up()),
                   0);
    m_wind->GetTransform().SetLocalPosition(m_rainScreenSplatter ? m_rainScreenSplatter->GetTransform().LocalPosition()
                                                                 : from);
    m_wind->strength = -0.01f * glm::length(velocity);
}

}  // namespace gridlane
