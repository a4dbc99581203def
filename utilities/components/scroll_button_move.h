#pragma once

#include "utilities/components/scroll_elements_list.h"

namespace utilities::components {

// Makes the button on its object lead to a neighbour of the list's current element. At the end of the list it stays and
// can't be pressed; while the list moves, and if there is only one element, it is hidden.
class ScrollButtonMove : public engine::Component {
public:
    engine::AuthoredEvent<> onActive;
    engine::AuthoredEvent<> onInactive;

    void UpdateActiveState();
    void Hide();

    static void Describe(engine::Fields<ScrollButtonMove>& fields);
    void OnCreated() override;

protected:
    explicit ScrollButtonMove(int step) : step(step) {}

private:
    void OnClick() { scroll->MoveToElement(scroll->CurrentElement() + step); }

    const int step;
    engine::Ref<ScrollElementsList> scroll;
};

class ScrollButtonMoveBack final : public ScrollButtonMove {
public:
    ScrollButtonMoveBack() : ScrollButtonMove(-1) {}
};

class ScrollButtonMoveNext final : public ScrollButtonMove {
public:
    ScrollButtonMoveNext() : ScrollButtonMove(1) {}
};

}
