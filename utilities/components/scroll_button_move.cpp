/*
 * Steps a scroll list to a neighbouring element on a click, and shows whether there is one in that
 * direction.
 */
#include "utilities/components/scroll_button_move.h"

using namespace engine;

namespace utilities::components {

void ScrollButtonMove::Describe(Fields<ScrollButtonMove>& fields) {
    fields("scroll", &ScrollButtonMove::scroll).Required();
    fields("onActive", &ScrollButtonMove::onActive);
    fields("onInactive", &ScrollButtonMove::onInactive);
}

void ScrollButtonMove::OnCreated() { object.GetOrAdd<Button>().clicked.Add(this, &ScrollButtonMove::OnClick); }

// Undoes Hide once the list rests. The events fire at each such update, even if the button's state
// is the same as before.
void ScrollButtonMove::UpdateActiveState() {
    if (scroll->ElementsCount() <= 1) return Hide();
    const bool leadsOn = scroll->IsCanMove(scroll->CurrentElement() + step);
    object.SetActive(true);
    object.GetOrAdd<Button>().SetInteractable(leadsOn);
    if (leadsOn) onActive();
    else onInactive();
}

void ScrollButtonMove::Hide() {
    object.GetOrAdd<Button>().SetInteractable(false);
    object.SetActive(false);
}

}
