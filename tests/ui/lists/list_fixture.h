// Lists on an empty canvas, where units are pixels.
#pragma once

#include "engine/assets/assets.h"
#include "engine/view/graphics.h"
#include "tests/engine/ui/canvas_fixture.h"
#include "tools/widgets/sample_lists.h"

namespace gridlane {

class ListFixture : public CanvasTest {
protected:
    // Without this, every frame would be drawn by software after a test has opened the window.
    ListFixture() { Graphics::SetDrawing(false); }
    ~ListFixture() override { Graphics::SetDrawing(true); }

    SceneObject& Make(const std::string& name) { return Assets::Get<ObjectTemplate>(name)->Instantiate(&canvas); }

    /// Sets a field, as a template does.
    template <class T>
    static void Author(Object& object, std::string_view field, T value) {
        object.Class().FindField(field)->In<T>(object) = std::move(value);
    }

    static std::vector<int> Numbers(const UIRecyclingList& list) {
        std::vector<int> numbers;
        for (const Ref<UIGridEntry>& entry : list.GridEntriesUsed()) {
            numbers.push_back(entry->DataObject().ValueOr(0));
        }
        return numbers;
    }

    /// The numbers that are visible in the list's window, in the order of their places. Checks that they are
    /// consecutive, and leave no more of the window empty than the gaps between them.
    static std::vector<int> Seen(const UIRecyclingList& list) {
        bool isDown = list.ParentScrollRect()->IsVertical();
        auto span = [&](const SceneObject& object) {
            Rect rect = BoundsOnScreen(object);
            return isDown ? std::pair(-rect.Max().y, -rect.min.y) : std::pair(rect.min.x, rect.Max().x);
        };
        auto [reached, end] = span(list.ParentScrollRect()->Owner());
        std::map<std::pair<float, float>, int> shown;
        for (const Ref<NumberedEntry>& entry : list.Owner().FindAllBelow<NumberedEntry>(Inactive::Skip)) {
            Ref<Canvas> own = entry->Owner().Find<Canvas>();
            if (auto place = span(entry->Owner());
                (!own || own->IsEnabled()) && place.second > reached && place.first < end) {
                shown[place] = std::stoi(entry->Owner().FindBelow<Label>(Inactive::Skip)->Text());
            }
        }
        float gap = list.GetGridEntrySpacing() + 0.5f;
        std::vector<int> numbers;
        for (auto [place, number] : shown) {
            EXPECT_TRUE(number == 1 || place.first - reached <= gap) << "a hole before " << number;
            EXPECT_TRUE(numbers.empty() || number == numbers.back() + 1) << number << " follows " << numbers.back();
            numbers.push_back(number);
            reached = place.second;
        }
        int last = numbers.empty() ? 0 : numbers.back();
        EXPECT_TRUE(last == list.GridDataSource().Count() || end - reached <= gap) << "a hole behind " << last;
        return numbers;
    }

    /// Sends a pointer event. The place is in pixels from the lower left corner. Each call runs a frame.
    static void Send(InputKind kind, glm::vec2 place) {
        Input::Push({.kind = kind, .position = place});
        RunFrames(1);
    }
    static glm::vec2 Middle(const SceneObject& object) { return BoundsOnScreen(object).Center(); }
    static void Tap(const SceneObject& object) {
        Send(InputKind::PointerDown, Middle(object));
        Send(InputKind::PointerUp, Middle(object));
    }
    static void Drag(glm::vec2 from, glm::vec2 by, int steps) {
        Send(InputKind::PointerDown, from);
        for (int step = 1; step <= steps; ++step) {
            Send(InputKind::PointerMove, from + by * (static_cast<float>(step) / static_cast<float>(steps)));
        }
        Send(InputKind::PointerUp, from + by);
    }
};

}  // namespace gridlane
