// The lab's scene "CarModels": each card's picture beside the model that races for it, in its size and colour.
#include "cards/card_list.h"
#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/file.h"
#include "engine/core/format.h"
#include "engine/core/log.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/text_field.h"
#include "engine/view/renderer.h"
#include "features/race_view/cars/car_marker.h"
#include "features/race_view/cars/car_model.h"
#include "features/race_view/rendering/shader_utils.h"
#include "foundation/text/color_hex.h"
#include "foundation/text/compare.h"
#include "foundation/text/letter_case.h"
#include "platform/data_folder.h"
#include "tools/balancing/review/car_colour_table.h"

namespace gridlane {

namespace {

/// The name of the model "Car_Saloon" is "Saloon".
std::string ModelNameOf(const Transform& model) {
    // A name without an underscore stays whole, because npos + 1 is 0. Only the first underscore
    // counts: "Car_Sports_Coupe" gives "Sports_Coupe".
    const std::string& name = model.Owner().Name();
    return name.substr(name.find('_') + 1);
}

std::vector<Ref<MeshRenderer>> ShellsOf(const Transform& model) {
    std::vector<Ref<MeshRenderer>> shells = model.Owner().FindAllBelow<MeshRenderer>(Inactive::Include);
    std::erase_if(shells, [](const Ref<MeshRenderer>& renderer) { return renderer->Owner().Name() != "Shell"; });
    return shells;
}

/// Its object gets the drags that turn the model. The table of colours is car_colours.csv in the data folder.
class CarModelCompare : public Component, public IBeginDrag, public IDrag {
    DESCRIBE(CarModelCompare, Component, m_carModelRoot, m_carImage, m_modelName, m_modelScaleText, m_carDropdown,
             m_applyButton, m_colourField, m_useColors, m_useGoogleDocColors, OnResetButtonPressed, OnNextButtonPressed,
             OnPrevButtonPressed, OnNextModelButtonPressed, OnPrevModelButtonPressed, OnApplyColorButtonPressed,
             OnExportButtonPressed, OnUseColoursChanged, OnUseSheetChanged)
public:
    void OnBeginDrag(PointerEvent&) override {}
    void OnDrag(PointerEvent& event) override {
        constexpr float kDegreesForPixel = -0.5f;
        // The new turn is multiplied from the left, so it goes around the fixed y axis however the
        // model already stands. A delta of 100 pixels turns it by -50 degrees. The sum is kept for
        // the next model that comes to the front.
        m_lastRotation = RotationFromAngles({0, event.delta.x * kDegreesForPixel, 0}) * m_lastRotation;
        m_carModels[m_selectedModel]->SetRotation(m_lastRotation);
    }

protected:
    void OnFirstFrame() override {
        m_colours = CarColourTable(File::Read(TableFile()).value_or(""));  // first, because "Export" replaces the file
        // The cards and the models must both be there before SetUpCurrentCard, which picks a card
        // by index and looks for its model.
        FillDropdown();
        CollectModels();
        m_colourField->changed.Add(this, &CarModelCompare::OnColourTyped);
        SetUpCurrentCard();
    }

private:
    static std::filesystem::path TableFile() { return DataFolder::Path() / "car_colours.csv"; }
    const CardData& Card() const { return *m_sortedCards.at(m_currentCar); }

    void FillDropdown() {
        m_sortedCards = Game::CardList()->AllCards();
        // A stable sort keeps cards of the same name in their given order. The options are built
        // from the sorted list, so an index in the drop-down is also an index in m_sortedCards.
        std::ranges::stable_sort(m_sortedCards, [](const CardData* a, const CardData* b) {
            return CompareAlphabetically(a->Name(), b->Name()) < 0;
        });
        std::vector<std::string> options;
        for (const CardData* card : m_sortedCards) {
            options.push_back(Format("{0} ({1})", ToUpper(card->Name()), card->Year()));
        }
        m_carDropdown->ClearOptions();
        m_carDropdown->AddOptions(options);
        m_carDropdown->changed.Add(this, &CarModelCompare::OnCardDropdownAdjusted);
    }

    /// Finds all models. At first the highest one is in front, and shows where that place is.
    void CollectModels() {
        for (SceneObject* model : m_carModelRoot->Children()) {
            m_carModels.push_back(&model->GetTransform());
        }
        // The root needs at least one model, as the result is dereferenced. Of the place found
        // here, only y and z are used later: BringToFront puts the chosen model at x = 0.
        auto front = std::ranges::max_element(m_carModels, {}, [](const auto& model) { return model->Position().y; });
        m_frontPlace = (*front)->Position();
        m_lastRotation = (*front)->Rotation();
    }

    void SetUpCurrentCard() {
        m_carImage->SetTexture(Assets::Get<Texture>(Card().GetCardThumbnailPath()));
        // Must be set before BringToFront, which paints the model with it. A colour that was typed
        // but not applied is lost here.
        m_shellColor = m_useGoogleDocColors ? Card().Color() : m_colours.ColourOf(Card().Guid());
        // Set silently, or OnColourTyped would take the card's own colour for a typed one and
        // enable the button. The drop-down below is set silently too, as its event would lead back
        // here through ShowCard.
        m_colourField->SetTextSilently(ColorHex(m_shellColor).HexCode());
        m_modelScaleText->SetText(Format("Scale: {0:#0.0}", Card().ModelScale()));
        BringToFront(IndexOfModel());
        m_carDropdown->SetValueSilently(m_currentCar);
        m_applyButton->SetInteractable(false);
    }

    /// The index of the card's model. The scene has one for each body style; that of a single car joins them when its
    /// card is first shown.
    int IndexOfModel() {
        auto model = std::ranges::find(m_carModels, CarModelName(Card()),
                                       [](const Ref<Transform>& present) { return ModelNameOf(*present); });
        if (model != m_carModels.end()) {
            return static_cast<int>(model - m_carModels.begin());
        }
        auto own = Assets::Get<ObjectTemplate>(CarTemplateName(Card()));
        if (!own) {
            // Without a template of its own, the card is shown with the first model.
            return 0;
        }
        SceneObject& car = own->Instantiate(m_carModelRoot.Get());
        car.Find<CarMarker>()->EnableHeadlights(false);
        // Added at the end, so the indices of the other models stay valid.
        m_carModels.push_back(&car.GetTransform());
        return static_cast<int>(m_carModels.size()) - 1;
    }

    void BringToFront(int index) {
        constexpr float kSpacing = 5.5f;
        const auto count = static_cast<int>(m_carModels.size());
        // Adding the count lets a step below 0 wrap around: with 8 models, -1 becomes 7 and 8
        // becomes 0.
        m_selectedModel = (index + count) % count;
        // The models stand in a row that shifts with the choice. If model 2 is chosen, model 0 is
        // at x = -11, model 1 at -5.5 and model 3 at 5.5. Those beside it return to a fixed angle,
        // while the chosen one takes over the last rotation, so that models can be compared from
        // the same side.
        for (int i = 0; i < count; ++i) {
            m_carModels[i]->SetPosition(
                {static_cast<float>(i - m_selectedModel) * kSpacing, m_frontPlace.y, m_frontPlace.z});
            m_carModels[i]->SetRotation(i == m_selectedModel ? m_lastRotation : RotationFromAngles({0, 135, 0}));
        }
        std::string name = ModelNameOf(*m_carModels[m_selectedModel]);
        // Changes only the copy for the label; the object keeps its name, by which IndexOfModel
        // finds it.
        std::ranges::replace(name, '_', ' ');
        m_modelName->SetText(name);
        ApplyColour();
    }

    void ApplyColour() const {
        // Goes through all models and not just the chosen one, because the one that was in front
        // before must get back its white paint and its scale of 1.
        for (int i = 0; i < std::ssize(m_carModels); ++i) {
            const bool isInFront = i == m_selectedModel;
            for (const Ref<MeshRenderer>& shell : ShellsOf(*m_carModels[i])) {
                // The colour is set as in a race, where the colour of the paint's edges follows from it.
                ShaderUtils::SetCarPaintGlossColour(shell->OwnMaterial(),
                                                    isInFront && m_useColors ? m_shellColor : Color());
            }
            m_carModels[i]->SetLocalScale(isInFront ? Card().ModelScale() : 1);
        }
    }

    void ShowCard(int index) {
        const auto count = static_cast<int>(m_sortedCards.size());
        // Wraps around as in BringToFront, so "next" on the last card leads to the first.
        m_currentCar = (index + count) % count;
        SetUpCurrentCard();
    }

    void OnColourTyped(std::string code) {
        // Changes only the preview. The table learns of the colour in OnApplyColorButtonPressed,
        // and choosing another card or resetting discards it.
        m_shellColor = ColorHex(code);
        m_applyButton->SetInteractable(true);
        ApplyColour();
    }
    void OnUseColoursChanged(bool isOn) {
        // Leaves m_shellColor alone, so a typed colour survives switching the paint off and on.
        m_useColors = isOn;
        ApplyColour();
    }
    void OnUseSheetChanged(bool isOn) {
        m_useGoogleDocColors = isOn;
        // The whole card is set up again, because its colour now comes from the other source. This
        // also brings its own model back to the front.
        SetUpCurrentCard();
    }
    void OnCardDropdownAdjusted(int index) { ShowCard(index); }
    void OnResetButtonPressed() { SetUpCurrentCard(); }
    void OnNextButtonPressed() { ShowCard(m_currentCar + 1); }
    void OnPrevButtonPressed() { ShowCard(m_currentCar - 1); }
    // Moves only through the models. The card stays, and its size and colour pass to whichever
    // model is in front.
    void OnNextModelButtonPressed() { BringToFront(m_selectedModel + 1); }
    void OnPrevModelButtonPressed() { BringToFront(m_selectedModel - 1); }
    void OnApplyColorButtonPressed() {
        m_applyButton->SetInteractable(false);
        // Goes into the table in memory, under the caption of the drop-down. While the colours of
        // the sheet are in use, setting up the card again still shows the sheet's colour, not this
        // one.
        m_colours.Apply(m_carDropdown->Caption()->Text(), m_shellColor, Card().Guid());
    }
    void OnExportButtonPressed() {
        // Writes the whole table, including the lines that were read at the start and never
        // changed.
        File::Write(TableFile(), m_colours.Text());
        Log::Info("Written: " + TableFile().string());
    }

    Ref<SceneObject> m_carModelRoot;
    Ref<RawImage> m_carImage;
    Ref<Label> m_modelName;
    Ref<Label> m_modelScaleText;
    Ref<DropDown> m_carDropdown;
    Ref<Button> m_applyButton;
    Ref<TextField> m_colourField;
    // While this is off, the model in front is white like the others, whatever m_shellColor holds.
    bool m_useColors = false;
    bool m_useGoogleDocColors = true;  // uses the colour of the sheet "Cars" and not that of the table

    CardDataList m_sortedCards;
    // An index into m_sortedCards and the value of the drop-down at once.
    int m_currentCar = 0;
    std::vector<Ref<Transform>> m_carModels;
    // Independent of m_currentCar: several cards can share a model, and the model buttons change
    // only this.
    int m_selectedModel = 0;
    glm::vec3 m_frontPlace{0};
    glm::quat m_lastRotation{1, 0, 0, 0};  // kept when another card is chosen
    // The colour being previewed, from the sheet, the table or the text field, whichever was used
    // last.
    Color m_shellColor;
    CarColourTable m_colours;
};
DESCRIBED(CarModelCompare)

}  // namespace

}  // namespace gridlane
