// Components that remove their objects if these are meant for other builds of the game.
#pragma once

#include "engine/scene/component.h"

namespace gridlane {

/// Keeps its object only on certain platforms. This build counts as Android.
class PlatformGameObjectToggler : public Component {
    DESCRIBE(PlatformGameObjectToggler, Component, m_enableForAndroid)
protected:
    void OnCreated() override;

private:
    bool m_enableForAndroid = true;
};

/// For objects that only developers need.
class UIProdObjectRemover : public Component {
    DESCRIBE(UIProdObjectRemover, Component)
protected:
    void OnCreated() override;
};

/// For objects that belong to a community service, or replace it. This build doesn't have that service.
class KtPlayDefineGameObjectRemove : public Component {
    DESCRIBE(KtPlayDefineGameObjectRemove, Component, m_doRemoveOnUnsetDefine)
protected:
    void OnCreated() override;

private:
    bool m_doRemoveOnUnsetDefine = false;
};

}  // namespace gridlane
