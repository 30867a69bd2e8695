// Chooses one of several options from a list that opens below it.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/control.h"
#include "engine/ui/label.h"

namespace engine {

/// The list looks like the closed control: its surface and the letters of its caption. Escape closes it.
class DropDown : public Control, public IPointerClick {
    DESCRIBE(DropDown, Control, value, options, caption, changed)
public:
    Signal<int> changed;

    /// The index of the chosen option.
    int Value() const { return value; }
    /// Clamped to the options; tells the listeners when this changes it.
    void SetValue(int index) { Change(index, true); }
    void SetValueSilently(int index) { Change(index, false); }
    const std::vector<std::string>& Options() const { return options; }
    void AddOptions(const std::vector<std::string>& texts);
    /// The value becomes 0, silently.
    void ClearOptions();
    /// Shows the chosen option; may be given another text, until the value changes next.
    Ref<Label> Caption() const { return caption; }

    void Open();
    void Close();
    bool IsOpen() const { return static_cast<bool>(m_open); }

    void OnPointerClick(PointerEvent& event) override;

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void Change(int index, bool tell);
    void ShowValue();
    SceneObject& AddList(SceneObject& parent) const;
    void AddEntry(SceneObject& list, int index);

    int value = 0;
    std::vector<std::string> options;
    OptionalRef<Label> caption;
    Ref<SceneObject> m_open;  // the list, and what catches touches beside it
};

}  // namespace engine
