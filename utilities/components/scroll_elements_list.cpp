/*
 * Makes a scroll view rest on one of its elements. CalculatePositions turns the children's sizes
 * into content coordinates, one for each counted element, and the other methods work on that
 * table. A drag updates the current element through Track, and its end slides the content to that
 * element. Buttons are hidden during drags and slides and updated when a slide completes. After
 * children change, Recalculate has to run before the indices fit again.
 */
#include "utilities/components/scroll_elements_list.h"

#include "engine/interface/layout_groups.h"
#include "engine/maths/rounding.h"
#include "utilities/components/scroll_button_move.h"
#include "utilities/extensions/array_extension.h"
#include "utilities/extensions/routine_extension.h"

using namespace engine;

namespace utilities::components {

void ScrollElementsList::Describe(Fields<ScrollElementsList>& fields) {
    fields("orientation", &ScrollElementsList::orientation);
    fields("activeOnly", &ScrollElementsList::activeOnly);
    fields("isInverted", &ScrollElementsList::isInverted);
    fields("isSkippedPadding", &ScrollElementsList::isSkippedPadding);
    fields("ease", &ScrollElementsList::ease);
    fields("speed", &ScrollElementsList::speed).Range(1, 1e6);
    fields("buttons", &ScrollElementsList::buttons);
    fields("onCurrentElementChanged", &ScrollElementsList::onCurrentElementChanged);
}

ScrollView& ScrollElementsList::Scroll() const {
    ScrollView* const scroll = object.Get<ScrollView>();
    if (!scroll || !scroll->Content()) throw MissingObject();
    return *scroll;
}

void ScrollElementsList::OnCreated() {
    Scroll().dragBegan.Add(this, &ScrollElementsList::HideButtons);
    Scroll().moved.AddFunction(this, [this](Vec2) {
        // Follows the finger only. Other movement, such as a slide past several pages, must not
        // change the current element on its way.
        if (Scroll().IsDragged()) Track();
    });
    // Track has already chosen the closest element, so this slides the rest of the way to it.
    Scroll().dragEnded.AddFunction(this, [this] { MoveToElement(currentElement); });
}

void ScrollElementsList::Recalculate(std::function<void()> onComplete) {
    // On an inactive object onComplete isn't called either. OnEnabled starts a calculation of its
    // own.
    if (!object.IsActive()) return;
    extensions::RoutineExtension::RestartRoutine(*this, calculation, CalculateAtFrameEnd(std::move(onComplete)));
}

Routine ScrollElementsList::CalculateAtFrameEnd(std::function<void()> onComplete) {
    // Sizes and places of new children are read only after the frame's layout.
    co_await EndOfFrame();
    CalculatePositions();
    UpdateButtons();
    if (onComplete) onComplete();
}

void ScrollElementsList::CalculatePositions() {
    const LineGroup* const group = Content().object.Get<LineGroup>();
    const Vec4 margins = group ? group->Margins() : Vec4(0);  // left, bottom, right, top
    const int axis = Axis();
    float position = 0;
    // The margin on the side where the list begins: left or bottom if inverted, right or top if
    // not.
    if (!isSkippedPadding) position = isInverted ? -margins[axis] : margins[axis + 2];
    positions.clear();
    for (const Object* child : Content().object.Children()) {
        if (activeOnly && !child->IsActiveSelf()) continue;
        positions.push_back(position);
        const Rectangle* const rectangle = child->Get<Rectangle>();
        // A child without a rectangle still counts as an element but takes no length, so the next
        // one gets the same position.
        if (!rectangle) continue;
        const float step = rectangle->Size()[axis] + (group ? group->spacing : 0);
        // Inverted pages of 1000 with spacing 20 and no margin give 0, -1020 and -2040.
        position += isInverted ? -step : step;
    }
    // Keeps one entry even without children, so that the limit below and the search in Track have
    // something to work on.
    if (positions.empty()) positions.push_back(position);
    SetCurrent(Clamped(currentElement, 0, ElementsCount() - 1));
}

void ScrollElementsList::SetCurrent(int element) {
    if (element == currentElement) return;
    // Listeners receive the new index while CurrentElement still returns the old one.
    onCurrentElementChanged(element);
    currentElement = element;
}

void ScrollElementsList::Track() {
    SetCurrent(extensions::ArrayExtension::FindClosestIndex(positions, Content().AnchoredPosition()[Axis()]));
}

// Changes the coordinate along the list and keeps the other.
void ScrollElementsList::PutContentAt(float coordinate) {
    Vec2 position = Content().AnchoredPosition();
    position[Axis()] = coordinate;
    Content().SetAnchoredPosition(position);
}

void ScrollElementsList::MoveToElement(int elementId) {
    if (!IsCanMove(elementId)) return;
    SetCurrent(elementId);
    // Dragging stays off until the slide completes, so the finger and the tween don't both move
    // the content.
    Scroll().SetEnabled(false);
    HideButtons();
    constexpr float longest = 4;  // seconds
    const float from = Content().AnchoredPosition()[Axis()], to = positions[elementId];
    motion.Kill();
    // The time follows from the distance: 1000 units at speed 3000 take a third of a second, while
    // at speed 100 the 10 seconds are cut to 4.
    motion = TweenValue(this, from, to, std::min(std::abs(from - to) / speed, longest), [this](float at) { PutContentAt(at); });
    motion.With(ease).Unscaled().OnComplete([this] {
        Scroll().SetEnabled(true);
        UpdateButtons();
    });
}

void ScrollElementsList::MoveToElementForce(int elementId) {
    if (!IsCanMove(elementId)) return;
    SetCurrent(elementId);
    PutContentAt(positions[elementId]);
}

void ScrollElementsList::SetInvertedState(bool value) {
    isInverted = value;
    // Inverting changes the signs of the positions, so they are worked out again before Track
    // searches them.
    CalculatePositions();
    Track();
}

void ScrollElementsList::HideButtons() {
    for (const Ref<ScrollButtonMove>& button : buttons) {
        if (button) button->Hide();
    }
}

void ScrollElementsList::UpdateButtons() {
    for (const Ref<ScrollButtonMove>& button : buttons) {
        if (button) button->UpdateActiveState();
    }
}

}
