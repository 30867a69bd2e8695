/*
 * Shows the chosen option in a caption and, on a click, builds a list of all options as a child
 * object with a canvas of its own. Open makes that canvas, a button that catches taps beside the
 * list, and the list itself through AddList and AddEntry. Nothing of it is kept: Close destroys
 * the whole object, and the next Open builds it from the options and value of that moment. m_open
 * refers to the list while it is open.
 */
#include "engine/ui/drop_down.h"

#include <algorithm>

#include "engine/program/input.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/mask.h"
#include "engine/ui/scroll_view.h"

namespace engine {

DESCRIBED(DropDown)

namespace {

constexpr int kMostEntriesInView = 6;
constexpr int kAboveAll = 30000;  // sorting order of an open list
constexpr float kGap = 8;         // between the control and its list

/// Places the list below the control, or above it where there is more room.
void PlaceList(RectTransform& list, const RectTransform& control, float height) {
    const RectTransform& screen = Canvas::Of(control.Owner())->Root().GetRectTransform();
    std::array<glm::vec3, 4> corners = control.WorldCorners();
    float below = screen.PointToLocal(corners[0]).y - screen.GetRect().min.y;
    float above = screen.GetRect().Max().y - screen.PointToLocal(corners[1]).y;
    // Upwards only if the list doesn't fit below and there is more room above. A list of 300 with
    // 200 below and 500 above opens upwards, as 200 < 308; with only 150 above it stays below.
    bool opensUpwards = below < height + kGap && above > below;
    float edge = opensUpwards ? 1 : 0;
    list.SetAnchors({0, edge}, {1, edge});
    // Both anchors lie on one edge of the control, so the offsets alone give the height: 300
    // downwards means from -308 to -8.
    list.SetOffsets({0, opensUpwards ? kGap : -kGap - height}, {0, opensUpwards ? kGap + height : -kGap});
}

}  // namespace

void DropDown::OnEnabled() {
    Control::OnEnabled();
    ShowValue();
}

void DropDown::OnFrame() {
    // Asked in the name of the open list, the object for which Open claims the key.
    if (IsOpen() && Input::WentDown(Key::Escape, m_open.Get())) {
        Close();
    }
}

void DropDown::OnDisabled() {
    Close();
    Control::OnDisabled();
}

void DropDown::AddOptions(const std::vector<std::string>& texts) {
    options.insert(options.end(), texts.begin(), texts.end());
    ShowValue();
}

void DropDown::ClearOptions() {
    // An open list would go on showing options that are gone.
    Close();
    options.clear();
    value = 0;
    ShowValue();
}

void DropDown::Change(int index, bool tell) {
    // With 3 options, 7 becomes 2 and -1 becomes 0. The inner max keeps the upper limit from
    // falling to -1 when there are no options, as clamp needs limits in order.
    index = std::clamp(index, 0, std::max(static_cast<int>(options.size()) - 1, 0));
    if (index == value) {
        return;
    }
    value = index;
    ShowValue();
    if (tell) {
        changed.Raise(value);
    }
}

void DropDown::ShowValue() {
    if (caption) {
        // Without options the value is 0, which is not below the size of 0, so the caption is
        // emptied.
        bool isChosen = value < static_cast<int>(options.size());
        caption->SetText(isChosen ? options[static_cast<size_t>(value)] : "");
    }
}

void DropDown::OnPointerClick(PointerEvent&) {
    if (IsOpen()) {
        Close();
    } else if (IsInteractable()) {
        Open();
    }
}

void DropDown::Open() {
    if (IsOpen() || options.empty()) {
        return;
    }
    // Created inactive and switched on at the very end, so that its parts are enabled only once
    // all of them are set up.
    SceneObject& open = SceneObject::CreateInactive("Options", &Owner());
    open.SetLayer(Canvas::Of(Owner())->Root().Owner().Layer());  // cameras choose each canvas by its own layer
    open.GetRect()->Stretch();
    open.AddComponent<CanvasInput>();
    Canvas& canvas = open.AddComponent<Canvas>();
    canvas.SetOverridesSorting(true);
    canvas.SetSortingOrder(kAboveAll);
    m_open = open;
    Input::ClaimKey(Key::Escape, &open);

    // Made before the list and therefore drawn behind it. Its image is invisible but gives the
    // button an area to be tapped.
    SceneObject& beside = SceneObject::Create("Beside", &open);
    constexpr float kFurtherThanAnyScreen = 20000;
    beside.GetRect()->SetSizeDelta(glm::vec2(kFurtherThanAnyScreen));
    beside.AddComponent<Image>().SetAlpha(0);
    beside.AddComponent<Button>().clicked.Add(this, &DropDown::Close);

    SceneObject& list = AddList(open);
    for (int index = 0; index < static_cast<int>(options.size()); ++index) {
        AddEntry(list, index);
    }
    open.SetActive(true);
}

SceneObject& DropDown::AddList(SceneObject& parent) const {
    glm::vec2 size = Owner().GetRect()->Size();
    // The window shows at most six entries, the content holds all. With 10 options of height 50,
    // the window is 300 high and the content 500, and the rest is reached by scrolling.
    auto visible = static_cast<float>(std::min(static_cast<int>(options.size()), kMostEntriesInView));
    SceneObject& window = SceneObject::Create("List", &parent);
    PlaceList(*window.GetRect(), *Owner().GetRect(), visible * size.y);
    Image& surface = window.AddComponent<Image>();
    if (Ref<Image> own = Owner().Find<Image>()) {
        surface.SetColor(own->GetColor());
        surface.SetCornerRadius(own->CornerRadius());
        window.AddComponent<Mask>().SetCornerRadius(own->CornerRadius());
    }
    SceneObject& list = SceneObject::Create("Entries", &window);
    RectTransform& rect = *list.GetRect();
    // Hung from the window's upper edge, so that the first entry is in view when the list opens.
    rect.SetAnchors({0, 1}, {1, 1});
    rect.SetPivot({0.5f, 1});
    rect.SetOffsets({0, -size.y * static_cast<float>(options.size())}, {0, 0});
    list.AddComponent<VerticalLayout>().SetExpands(true, true);
    ScrollView& scroll = window.AddComponent<ScrollView>();
    scroll.SetContent(rect);
    scroll.SetMovement(ScrollMovement::Clamped);
    return list;
}

void DropDown::AddEntry(SceneObject& list, int index) {
    SceneObject& entry = SceneObject::Create(options[static_cast<size_t>(index)], &list);
    entry.AddComponent<Image>().SetAlpha(0);
    entry.AddComponent<Button>().clicked.Add(this, [this, index] {
        // Closed before the value is set, so that whatever reacts to the new value no longer finds
        // this list open.
        Close();
        SetValue(index);
    });
    SceneObject& text = SceneObject::Create("Text", &entry);
    Label& label = text.AddComponent<Label>();
    text.GetRect()->Stretch();
    if (caption) {
        const RectTransform& place = caption->GetRectTransform();
        // Only the caption's left and right insets are taken over, so that the texts line up with
        // it; vertically the text fills its entry.
        text.GetRect()->SetOffsets({place.OffsetMin().x, 0}, {place.OffsetMax().x, 0});
        label.SetFont(caption->GetFont());
        label.SetFontSize(caption->FontSize());
        label.SetColor(caption->GetColor());
    }
    label.SetBold(index == value);
    label.SetText(options[static_cast<size_t>(index)]);
    label.SetCatchesPointer(false);
}

void DropDown::Close() {
    // The reference is emptied first, so a Close called while the list is being switched off finds
    // nothing to do. Callers needn't check whether a list is open.
    if (Ref<SceneObject> open = std::exchange(m_open, nullptr)) {
        open->SetActive(false);
        open->Destroy();
    }
}

}  // namespace engine
