/*
 * Draws one card in the list of places. Name, icon and frame stay the same, while the part that
 * depends on the state is a look, made from a template when first needed and then kept. SetValues
 * fills the looks that exist and stores the values for those to come; SetState picks the look and
 * sets the icon, the button and the reason why it can't be pressed. Init and SetValues belong
 * before SetState, because the refresh callback and the calendar day are read while a look is
 * chosen and made.
 */
#include "game/screens/places/location_card.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/interface/button.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/tweens/transform_tweens.h"
#include "game/progress/islet.h"
#include "game/shell/windows/notice.h"

using namespace engine;

namespace game::screens {

using enum LocationCardStateType;

namespace {

void Say(const Ref<Text>& text, const std::string& words) {
    if (text) text->SetText(words);
}

bool IsChosen(LocationCardStateType state) { return state == Active || state == CompleteActive || state == RefreshActive; }

}

void LocationCardLook::Describe(Fields<LocationCardLook>& fields) {
    // None of these is required, since each template has only the parts that it shows; Fill passes
    // over the rest.
    fields("description", &LocationCardLook::description);
    fields("starsHint", &LocationCardLook::starsHint);
    fields("starsCountToUnlock", &LocationCardLook::starsCountToUnlock);
    fields("day", &LocationCardLook::day);
    fields("starsCountText", &LocationCardLook::starsCountText);
    fields("starsSlider", &LocationCardLook::starsSlider);
    fields("rankedStarsCountText", &LocationCardLook::rankedStarsCountText);
    fields("refreshHardCountText", &LocationCardLook::refreshHardCountText);
    fields("refresh", &LocationCardLook::refresh);
}

void LocationCardLook::Fill(const LocationCardValues& values) {
    if (description) description->SetTerm(values.descriptionTerm);
    // With 0 stars missing the hint is hidden.
    if (starsHint) starsHint->SetActive(values.starsToUnlock > 0);
    if (starsCountToUnlock) starsCountToUnlock->SetParameter("$", std::to_string(values.starsToUnlock));
    if (day) day->SetParameter("$", std::to_string(values.day));
    // With 12 stars of 30 this reads "12/30"; a refresh cost of 50 below becomes "+50".
    Say(starsCountText, fmt::format("{}/{}", values.stars, values.maxStars));
    Say(rankedStarsCountText, std::to_string(values.rank));
    Say(refreshHardCountText, fmt::format("+{}", values.refreshCost));
    if (starsSlider) {
        starsSlider->SetRange(0, static_cast<float>(values.maxStars));
        starsSlider->SetValue(static_cast<float>(values.stars));
    }
}

void LocationCardView::Describe(Fields<LocationCardView>& fields) {
    fields("locationName", &LocationCardView::locationName).Required();
    fields("ico", &LocationCardView::ico).Required();
    fields("chosen", &LocationCardView::chosen).Required();
    fields("warningIco", &LocationCardView::warningIco).Required();
    fields("open", &LocationCardView::open).Required();
    fields("locked", &LocationCardView::locked).Required();
    fields("promised", &LocationCardView::promised).Required();
    fields("complete", &LocationCardView::complete).Required();
    fields("refreshed", &LocationCardView::refreshed).Required();
    fields("soon", &LocationCardView::soon).Required();
    fields("opening", &LocationCardView::opening).Required();
}

void LocationCardView::Init(std::function<void()> onClick, std::function<void()> onRefreshClick) {
    object.Get<Button>()->clicked.AddFunction(this, std::move(onClick));
    // Kept here and not attached yet, because a refresh button exists only once its look has been
    // made.
    onRefresh = std::move(onRefreshClick);
}

void LocationCardView::SetPlace(const std::string& nameTerm, const Object* islet) {
    locationName->SetTerm(nameTerm);
    ico->SetSubject(islet);
}

void LocationCardView::SetValues(LocationCardValues newValues) {
    values = std::move(newValues);
    // Looks that are already made get the new values at once. Which look is shown doesn't change
    // before the next SetState, even if the day does.
    for (const Look& look : looks) look.made->Fill(values);
}

void LocationCardView::UpdateWarningState(bool isActive) { warningIco->SetActive(isActive); }
bool LocationCardView::isActiveWarning() const { return warningIco->IsActiveSelf(); }

LocationCardLook* LocationCardView::LookFor(LocationCardStateType state) {
    // A locked place has two templates: with day 5 it is the promised one, with day 0 the plain
    // locked one. Both states of a pair share a template, and Active and Inactive fall through to
    // open.
    const Object* const original = state == Locked                                         ? (values.day > 0 ? promised : locked).Get()
                                   : state == Soon                                         ? soon.Get()
                                   : state == CompleteActive || state == CompleteInactive  ? complete.Get()
                                   : state == RefreshActive || state == RefreshInactive    ? refreshed.Get()
                                                                                           : open.Get();
    // Searched by template and not by state, so going from CompleteActive to CompleteInactive
    // finds the same look again instead of making a second one.
    const auto found = std::ranges::find(looks, original, &Look::original);
    if (found != looks.end()) return found->made.Get();
    // The template must carry a LocationCardLook, as the result is dereferenced directly.
    LocationCardLook& made = *Instantiate(*original, &object).Get<LocationCardLook>();
    made.object.SetIndex(chosen->Index());  // the frame stays on top
    made.Fill(values);
    if (Button* const button = made.Refresh()) {
        // Whether the button shows is settled once, when the look is made. The function itself is
        // read at the click, so a later Init still changes what is called.
        button->object.SetActive(static_cast<bool>(onRefresh));
        button->clicked.AddFunction(this, [this] { onRefresh(); });
    }
    looks.push_back({original, &made});
    return &made;
}

void LocationCardView::SetState(LocationCardStateType state) {
    LocationCardLook* const shown = LookFor(state);
    // Exactly one look stays visible; the others are kept, switched off, for the next change.
    for (const Look& look : looks) look.made->object.SetActive(look.made.Get() == shown);
    chosen->SetActive(IsChosen(state));
    ico->object.SetActive(state != Soon);
    const bool isPromised = state == Locked && values.day > 0;  // and may be looked at before
    // Only a place locked without a calendar day is darkened; a promised one keeps its full
    // colours.
    ico->SetTint(state == Locked && !isPromised ? progress::lockedTint : Color(1));
    // Open places that aren't chosen can be pressed, and so can Soon. Locked places and the chosen
    // one can't, and the terms below give the reasons for these.
    object.Get<Button>()->SetInteractable(state != Locked && !IsChosen(state));
    auto& whyNot = *object.Get<shell::WhyNot>();
    whyNot.SetTerm(isPromised ? "Why/Calendar" : state == Locked ? "Why/Stars" : "Why/Here");
    whyNot.SetValue(std::to_string(values.day));
    _currentState = state;
}

void LocationCardView::LightUp() {
    constexpr float waits = 0.2f;  // seconds, until the window in front of it has gone
    constexpr float dark = 0.88f;   // its size
    // Light runs from 0, the locked tint, to 1, the full colours. With the wait it lasts from 0.2
    // to 0.55 seconds, and the scaling below from 0.2 to 0.75. Both are unscaled, so a changed
    // time scale doesn't affect them.
    TweenValue(ico.Get(), 0.0f, 1, 0.35f, [this](float light) { ico->SetTint(glm::mix(progress::lockedTint, Color(1), light)); })
        .After(waits)
        .Unscaled();
    // SetState may have left the icon in full colours already, so it is darkened at once and not
    // only when the wait is over.
    ico->SetTint(progress::lockedTint);
    // Brings tweens still running on the transform to their end, so that they don't work against
    // the new scaling.
    Tweens::Complete(transform);
    ScaleTo(transform, 1, 0.55f).FromNow(dark).With(Ease::ElasticOut).After(waits).Unscaled();
    StartRoutine(Celebrate(waits));
}

Routine LocationCardView::Celebrate(float after) {
    co_await RealSeconds(after);
    // The stars are a fresh copy each time and are destroyed again after 2 seconds.
    DestroyAfter(&Instantiate(*opening, &object), 2);
}

void LocationCardView::Choose(bool isChosen) {
    // Nothing to do if the card is already as asked. Locked and Soon never count as chosen, so for
    // them only a call with true gets past this line.
    if (isChosen == IsChosen(_currentState)) return;
    switch (_currentState) {
    case Locked:
    // These have no partner state, so the card stays as it is.
    case Soon: return;
    case CompleteActive:
    case CompleteInactive: return SetState(isChosen ? CompleteActive : CompleteInactive);
    case RefreshActive:
    case RefreshInactive: return SetState(isChosen ? RefreshActive : RefreshInactive);
    // Only Active and Inactive are left here.
    default: return SetState(isChosen ? Active : Inactive);
    }
}

}
