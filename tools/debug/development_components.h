// Small aids that a developer puts into a scene by hand. No scene of the game has them.
#pragma once

#include "engine/view/renderer.h"
#include "engine/view/texture.h"

namespace gridlane {

/// For trying out a wheel's shader: turns the wheel by as far as its object was moved.
class DebugUpdateWheelSpin final : public Component {
    DESCRIBE(DebugUpdateWheelSpin, Component, m_wheelMeshRenderer)
protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    Ref<MeshRenderer> m_wheelMeshRenderer;
    glm::vec3 originPosition{0};
};

/// Removes itself, because SystemDialog shows real dialogs on every machine.
class MockSystemDialog final : public Component {
    DESCRIBE(MockSystemDialog, Component)
public:
    static Ref<MockSystemDialog> Instance() { return nullptr; }
    /// Only writes a warning; neither of the two actions is called.
    void ShowMockDialog(const std::string& title, const std::string& message, const std::string& okButtonText,
                        const std::string& cancelButtonText, const std::function<void()>& onYesAction,
                        const std::function<void()>& onNoAction);

protected:
    void OnCreated() override { Destroy(); }
};

/// Removes itself when it is created.
class UserDebugSetup final : public Component {
    DESCRIBE(UserDebugSetup, Component, m_doAfterReboot)
public:
    NAMED_ENUM_IN_CLASS(ResetType, int, All, TutorialLevelCars, TutorialCars)

protected:
    void OnFirstFrame() override { Destroy(); }

private:
    bool m_doAfterReboot = false;
};

/// An asset that identifies the build.
class BuildCommitNumberData final : public Object {
    DESCRIBE(BuildCommitNumberData, Object, m_commitNumber)
public:
    int CommitNumber() const { return m_commitNumber; }

private:
    int m_commitNumber = 0;
};

/// A pattern to copy for components that exist only once.
class ScriptTemplate final : public Component {
    DESCRIBE(ScriptTemplate, Component, m_fTileSizeX, m_nCurrentLevel)
public:
    static constexpr int k_nReviewLaunchCount = 5;
    NAMED_ENUM_IN_CLASS(EPlatformResolution, int, k_eIPad, k_eIPhone)
    struct RankDef {
        std::string m_sName;
        std::shared_ptr<Texture> m_icon;
    };

    /// Creates the object at the first call. It survives changes of the scene.
    static ScriptTemplate& Get();
    float DoMagic(int nInput) const { return static_cast<float>(nInput); }

protected:
    void OnCreated() override { m_fTileSizeX = DoMagic(m_nCurrentLevel); }

private:
    static inline Ref<ScriptTemplate> g_instance;
    float m_fTileSizeX = 100;
    int m_nCurrentLevel = -1;
};

// ---- These do nothing. Developers who need one fill it in for themselves, and don't commit that.

struct SimpleDebugFileLog {
    static constexpr const char* m_folderName = "Dev_Debug";
    static constexpr const char* m_fileName = "DevLogs.txt";

    static void Log(const std::string& /*content*/, bool /*LogTimeSinceBoot*/) {}
};

class ConsoleLogDebug final : public Component {
    DESCRIBE(ConsoleLogDebug, Component)
};

class Screenshot final : public Component {
    DESCRIBE(Screenshot, Component)
};

class DebugAppium final : public Component {
    DESCRIBE(DebugAppium, Component)
};

}  // namespace gridlane
