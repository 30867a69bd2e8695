// Chooses one of several options from a list that opens below it.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "engine/view/sprite.h"

namespace engine {

struct DropDownOption {
    std::string text;
    std::shared_ptr<Sprite> picture;
    MEMBERS(DropDownOption, text, picture)
};

class DropDown : public Control, public IPointerClick {
    DESCRIBE(DropDown, Control, value, options, caption, list, entry, changed)
public:
    Listeners<int> changed;

    /// The index of the chosen option.
    int Value() const { return value; }
    /// Clamped to the options; tells the listeners when this changes it.
    void SetValue(int index) { Change(index, true); }
    void SetValueSilently(int index) { Change(index, false); }
    const std::vector<DropDownOption>& Options() const { return options; }
    void AddOptions(const std::vector<std::string>& texts);
    /// The value becomes 0, silently.
    void ClearOptions();
    /// What the closed control shows; the next change of the value replaces it.
    Ref<Label> Caption() const { return caption; }

    void Open();
    void Close();
    bool IsOpen() const;

    void OnPointerClick(PointerEvent& event) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Change(int index, bool tell);
    void ShowValue();

    int value = 0;
    std::vector<DropDownOption> options;
    OptionalRef<Label> caption;
    OptionalRef<RectTransform> list;   // hidden while closed
    OptionalRef<RectTransform> entry;  // in the list: the pattern of each option, with a Toggle and a Label
    Ref<SceneObject> m_blocker;        // catches touches elsewhere while it is open
};

}  // namespace engine
