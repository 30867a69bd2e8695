// Rain and snow, both in front of the camera and on its lens, and the air that rushes past a fast one.
#pragma once

#include <optional>

#include "engine/view/camera.h"
#include "engine/view/particle_emitter.h"

namespace gridlane {

/// Belongs to the post-effects camera, whose parent is the camera that shows the track.
class PostEffectsCameraController : public Component {
    DESCRIBE(PostEffectsCameraController, Component, m_rainScreenSplatter, m_lightRainEmissionScreen,
             m_heavyRainEmissionScreen, m_rainFalling, m_lightRainEmissionFalling, m_heavyRainEmissionFalling,
             m_lightRainSpeedFalling, m_heavyRainSpeedFalling, m_rainFallingOffset, m_rainBlend, m_snowFalling,
             m_snowScreenSplatter, m_wind, m_streaks)
public:
    bool Active = true;  // when false, there is neither rain nor snow

    OptionalRef<ParticleEmitter> m_rainScreenSplatter;
    float m_lightRainEmissionScreen = 5;
    float m_heavyRainEmissionScreen = 15;
    OptionalRef<ParticleEmitter> m_rainFalling;
    float m_lightRainEmissionFalling = 100;
    float m_heavyRainEmissionFalling = 400;
    float m_lightRainSpeedFalling = 20;
    float m_heavyRainSpeedFalling = 40;
    glm::vec3 m_rainFallingOffset{0};  // relative to the camera: to the side, up, and ahead
    float m_rainBlend = 0.5f;          // from 0, light rain, to 1, heavy rain
    OptionalRef<ParticleEmitter> m_snowFalling;
    OptionalRef<ParticleEmitter> m_snowScreenSplatter;
    OptionalRef<Wind> m_wind;
    OptionalRef<ParticleEmitter> m_streaks;

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    float TanOfHalfTheView() const;
    void PlaceRain();
    void ShowWeather();
    void FeelSpeed();
    void BlowWind(glm::vec3 velocity) const;
    void ShowStreaks(glm::vec3 velocity) const;

    Ref<Camera> m_camera;
    Ref<Camera> m_cameraMain;
    float m_rainScreenHeight = 1;
    std::optional<glm::vec3> m_lastPosition;
};

}  // namespace gridlane
