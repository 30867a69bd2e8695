// The chips of the filter popup. There is one for each choice that is on, in any tab. A tap on a chip switches its
// choice off.
#pragma once

#include <functional>

#include "engine/assets/object_template.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICardFilterPostIt;

/// The parameter of CardFilterQuery_CreatePostIt, which connects the new chip with its choice.
struct ComponentActions {
    std::function<void(UICardFilterPostIt&)> onPostItCreatedAction{};
    std::function<void(UICardFilterPostIt&)> onPostItClosedAction{};
};

class UICardFilterPostIt : public UIElement {
    DESCRIBE(UICardFilterPostIt, UIElement, m_text, Close)
public:
    void Setup(const ComponentActions& actions);
    void SetText(const std::string& text) { m_text->SetText(text); }
    void Close() { m_queryComponentActions.onPostItClosedAction(*this); }

private:
    Ref<Label> m_text;
    ComponentActions m_queryComponentActions;
};

/// The row of chips. It scrolls to the newest.
class UICardFilterPostItManager : public UIElement {
    DESCRIBE(UICardFilterPostItManager, UIElement, m_postItTemplate, m_postItParentTransform, m_postItScrollRect,
             m_emptyHint)
protected:
    void AwakeCallback() override;

private:
    void OnCreatePostIt(const ComponentActions& actions);
    void OnDestroyPostIt(UICardFilterPostIt& chip);
    void OnClearAll();
    Routine PositionPostItScrollRectToRight();

    std::shared_ptr<ObjectTemplate> m_postItTemplate;
    Ref<RectTransform> m_postItParentTransform;
    Ref<ScrollView> m_postItScrollRect;
    Ref<SceneObject> m_emptyHint;
    std::vector<Ref<UICardFilterPostIt>> m_postIts;
};

}  // namespace gridlane
