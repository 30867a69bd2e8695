// Small aids that a developer puts into a scene by hand. No scene of the game has them.
#pragma once

#include "engine/view/renderer.h"

namespace gridlane {

/// For trying a wheel's shader: the wheel turns by as far as its object has been moved.
class DebugUpdateWheelSpin final : public Component {
    DESCRIBE(DebugUpdateWheelSpin, Component, m_wheelMeshRenderer)
protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    Ref<MeshRenderer> m_wheelMeshRenderer;
    glm::vec3 originPosition{0};
};

/// Takes itself away: SystemDialog shows the real ones on every machine.
class MockSystemDialog final : public Component {
    DESCRIBE(MockSystemDialog, Component)
public:
    static Ref<MockSystemDialog> Instance() { return nullptr; }
    /// Only warns: neither action is called.
    void ShowMockDialog(const std::string& title, const std::string& message, const std::string& okButtonText,
                        const std::string& cancelButtonText, const std::function<void()>& onYesAction,
                        const std::function<void()>& onNoAction);

protected:
    void OnCreated() override { Destroy(); }
};

/// Takes itself away.
class UserDebugSetup final : public Component {
    DESCRIBE(UserDebugSetup, Component, m_doAfterReboot)
public:
    NAMED_ENUM_IN_CLASS(ResetType, int, All, TutorialLevelCars, TutorialCars)

protected:
    void OnFirstFrame() override { Destroy(); }

private:
    bool m_doAfterReboot = false;
};

/// An asset that says which build this is.
class BuildCommitNumberData final : public Object {
    DESCRIBE(BuildCommitNumberData, Object, m_commitNumber)
public:
    int CommitNumber() const { return m_commitNumber; }

private:
    int m_commitNumber = 0;
};

}  // namespace gridlane
