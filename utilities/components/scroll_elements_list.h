#pragma once

#include "engine/flow/routine.h"
#include "engine/interface/button.h"
#include "engine/interface/scroll_view.h"

namespace utilities::components {

using TrackedScrollRect = engine::ScrollView;  // its IsDragged tells whether a finger moves it

class ScrollButtonMove;

enum class Orientation { Vertical, Horizontal };
inline engine::EnumNames<Orientation> NamesOf(Orientation) {
    return {{"Vertical", Orientation::Vertical}, {"Horizontal", Orientation::Horizontal}};
}

// Makes the scroll view on its object turn pages: it always comes to rest on one of the content's children, which stand
// in a RowGroup or a ColumnGroup. Two buttons may lead to the neighbours.
//
//     <ScrollView content="Pages" isHorizontal="true" isVertical="false"/>
//     <ScrollElementsList orientation="Horizontal" isInverted="true" speed="3000" buttons="../Back, ../Next"/>
class ScrollElementsList final : public engine::Component {
public:
    engine::AuthoredEvent<int> onCurrentElementChanged;

    int CurrentElement() const { return currentElement; }
    int ElementsCount() const { return static_cast<int>(positions.size()); }
    // Where the content stands along the list when it shows each element.
    const std::vector<float>& Positions() const { return positions; }

    // After elements have come or gone: at the end of the frame, when all have their places.
    void Recalculate(std::function<void()> onComplete = {});
    bool IsCanMove(int elementId) const { return elementId >= 0 && elementId < ElementsCount() && ElementsCount() > 1; }
    void MoveToElement(int elementId);
    void MoveToElementForce(int elementId);  // at once
    void SetInvertedState(bool value);

    static void Describe(engine::Fields<ScrollElementsList>& fields);
    void OnCreated() override;
    void OnEnabled() override { Recalculate(); }
    void OnDisabled() override { calculation.Stop(); }

private:
    engine::ScrollView& Scroll() const;
    engine::Rectangle& Content() const { return *Scroll().Content(); }
    int Axis() const { return orientation == Orientation::Horizontal ? 0 : 1; }

    engine::Routine CalculateAtFrameEnd(std::function<void()> onComplete);
    void CalculatePositions();
    void SetCurrent(int element);
    void Track();
    void PutContentAt(float coordinate);
    void HideButtons();
    void UpdateButtons();

    Orientation orientation = Orientation::Vertical;
    bool activeOnly = false;        // only active children count
    bool isInverted = false;        // the content moves towards negative coordinates, as in a row that begins on the left
    bool isSkippedPadding = false;  // the first element is reached without moving, whatever the margin before it
    engine::Ease ease = engine::Ease::BackOut;
    float speed = 100;  // units a second; 3000 turns a page of 1000 in a third of a second
    std::vector<engine::Ref<ScrollButtonMove>> buttons;

    int currentElement = 0;
    std::vector<float> positions{0};
    engine::RoutineHandle calculation;
    engine::Tween motion;
};

}
