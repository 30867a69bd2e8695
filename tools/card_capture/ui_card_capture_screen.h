// For developers: writes the faces of a range of cars as pictures, one file for each.
#pragma once

#include <filesystem>

#include "engine/assets/object_template.h"
#include "engine/scene/routine.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "engine/ui/text_field.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class CardData;

/// The screen "CardCaptureScreen". A camera of its own draws the cards, far away from everything else. Each run first
/// deletes the pictures of the last one.
class UICardCaptureScreen : public ScreenBase {
    DESCRIBE(UICardCaptureScreen, ScreenBase, m_output_location_text, m_status_text, m_inputFieldStart, m_inputFieldEnd,
             m_capture_button, m_cardPanel, m_capture_size, OnCapture)
public:
    /// Creates the folder if it is missing.
    static std::filesystem::path OutputFolder();
    /// Made of the car's name, year and the end of its identifier; contains only letters, digits and "_".
    static std::string UniqueFilename(const CardData& car);

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionOut() override;

protected:
    void UpdateCallback() override;

private:
    /// The first and the last index, within the table of cars.
    std::pair<int, int> Range() const;
    void OnCapture();
    Routine CaptureAllCards();
    void EndRun();

    Ref<Label> m_output_location_text, m_status_text;
    Ref<TextField> m_inputFieldStart, m_inputFieldEnd;
    Ref<Button> m_capture_button;
    std::shared_ptr<ObjectTemplate> m_cardPanel;  // a camera, and a canvas with the face
    glm::vec2 m_capture_size{500, 700};           // pixels

    Ref<SceneObject> m_cardpanel_root_go;  // only exists during a run
    Started m_run;
};

}  // namespace gridlane
