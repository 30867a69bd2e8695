// Chooses one of several options from a list that opens below it.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/control.h"
#include "engine/ui/label.h"

namespace engine {

/// The open list looks like the closed control: it has the same surface and letters. Escape closes it.
class DropDown : public Control, public IPointerClick {
    DESCRIBE(DropDown, Control, value, options, caption, changed)
public:
    Signal<int> changed;

    /// The index of the chosen option.
    int Value() const { return value; }
    /// Chooses an option; an index beyond the last one means the last. Tells the listeners when this changes the value.
    void SetValue(int index) { Change(index, true); }
    void SetValueSilently(int index) { Change(index, false); }
    const std::vector<std::string>& Options() const { return options; }
    void AddOptions(const std::vector<std::string>& texts);
    /// Removes all options. The value becomes 0 and the listeners aren't told.
    void ClearOptions();
    /// The label that shows the chosen option. It may be given another text, which stays until the value changes.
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
