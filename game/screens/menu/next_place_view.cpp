/*
 * Shows the next locked place with the player's stars against those it needs. The view is filled
 * at the start and again each time the list of places is hidden, and it switches its own object
 * off when no such place is left.
 */
#include "game/screens/menu/next_place_view.h"

#include <fmt/format.h>

#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/objects/object.h"
#include "game/money/stars.h"
#include "game/progress/islet.h"
#include "game/progress/maps_data_base.h"
#include "game/screens/places/locations_view.h"

namespace game::screens {

using game::progress::MapsDataBase;

void NextPlaceView::Describe(engine::Fields<NextPlaceView>& fields) {
    fields("name", &NextPlaceView::_name).Required();
    fields("words", &NextPlaceView::_words).Required();
    fields("stars", &NextPlaceView::_stars).Required();
    fields("count", &NextPlaceView::_count).Required();
}

void NextPlaceView::OnStarted() {
    LocationsView::onHidden.Add(this, &NextPlaceView::UpdateView);  // it may be bought there
    UpdateView();
}

void NextPlaceView::UpdateView() {
    const std::optional<int> next = MapsDataBase::TryGetNextLockedCommonMapID();
    // This also switches the object back on if a later update finds a place again.
    object.SetActive(next.has_value());
    if (!next) return;
    const std::string term = progress::TermOf(MapsDataBase::GetMap(*next).locationType);
    _name->SetTerm(term);
    _words->SetTerm(term + "/Locked");
    const int own = money::Stars::global->count(), wanted = MapsDataBase::GetStarsToUnlock(*next);
    _stars->SetRange(0, static_cast<float>(wanted));
    _stars->SetValue(static_cast<float>(own));
    // The text isn't capped: 30 stars of 50 give "30/50", and 60 would give "60/50".
    _count->SetText(fmt::format("{}/{}", own, wanted));
}

}
