// Objects of a layout that are meant for other builds of the game remove themselves.
#pragma once

#include "engine/scene/component.h"

namespace gridlane {

/// Keeps its object only on the platforms that it is for. Here the game answers as on Android.
class PlatformGameObjectToggler : public Component {
    DESCRIBE(PlatformGameObjectToggler, Component, m_enableForAndroid)
protected:
    void OnCreated() override;

private:
    bool m_enableForAndroid = true;
};

/// On objects that only developers need.
class UIProdObjectRemover : public Component {
    DESCRIBE(UIProdObjectRemover, Component)
protected:
    void OnCreated() override;
};

/// On objects that belong to, or replace, a community service that this build doesn't have.
class KtPlayDefineGameObjectRemove : public Component {
    DESCRIBE(KtPlayDefineGameObjectRemove, Component, m_doRemoveOnUnsetDefine)
protected:
    void OnCreated() override;

private:
    bool m_doRemoveOnUnsetDefine = false;
};

}  // namespace gridlane
