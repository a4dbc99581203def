/*
 * Shows the boosters before a round and lets the player choose, buy or try them.
 * BoostersController holds the counts and the choice; the views keep only their type and whether
 * it is of use, and read the rest anew at each update. OnOpen prepares the row of chosen boosters
 * for a round, and OpenSheet fills the sheet with tiles, giving each its type through SetType. A
 * tap changes the controller, whose events, together with UpdatePrice, bring both tiles and row up
 * to date.
 */
#include "game/screens/pregame/booster_view.h"

#include "engine/events/event_bus.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/tweens/transform_tweens.h"
#include "game/boosters/booster_parameters.h"
#include "game/boosters/boosters_controller.h"
#include "game/money/money.h"
#include "game/money/price.h"
#include "game/screens/boosters/take_along.h"
#include "game/services/analytics_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/windows/notice.h"
#include "utilities/components/template_list.h"
#include "utilities/types/enum_name.h"

using namespace engine;
using game::boosters::BoosterParameters;
using game::boosters::BoostersController;
using game::boosters::BoostersParameters;
using game::money::Money;
using game::shell::ApplicationController;
using game::shell::AudioSystemExtension;
using game::shell::BoosterType;
using game::shell::GameEvents;

namespace game::screens {

namespace {

constexpr float faint = 0.35f;  // of what is of no use

const Sprite* IconOf(BoosterType type) {
    const BoosterParameters* const parameters = Resources::Load<BoostersParameters>()->GetParameters(type);
    return parameters ? parameters->iconColoredSimple : nullptr;
}

}

void BoosterView::Describe(Fields<BoosterView>& fields) {
    fields("icon", &BoosterView::_icon).Required();
    fields("nameText", &BoosterView::_nameText).Required();
    fields("activeState", &BoosterView::_activeState).Required();
    fields("inactiveState", &BoosterView::_inactiveState).Required();
    fields("selectedState", &BoosterView::_selectedState).Required();
    fields("lockedState", &BoosterView::_lockedState).Required();
    fields("starsText", &BoosterView::_starsText).Required();
    fields("countGroup", &BoosterView::_countGroup).Required();
    fields("countText", &BoosterView::_countText).Required();
    fields("levelText", &BoosterView::_levelText).Required();
    fields("levelTextMax", &BoosterView::_levelTextMax).Required();
    fields("buyButton", &BoosterView::_buyButton).Required();
    fields("priceText", &BoosterView::_priceText).Required();
    fields("payableLook", &BoosterView::_payableLook).Required();
    fields("tooDearLook", &BoosterView::_tooDearLook).Required();
    fields("tryButton", &BoosterView::_tryButton).Required();
    fields("noUse", &BoosterView::_noUse).Required();
    fields.Operation("DoChooseBooster", &BoosterView::DoChooseBooster);
    fields.Operation("DoBuyBooster", &BoosterView::DoBuyBooster);
    fields.Operation("DoTryBooster", &BoosterView::DoTryBooster);
}

void BoosterView::SetType(BoosterType type, bool isOfUse) {
    _boosterType = type;
    // Must be set before UpdateState, which does nothing for a tile without a type.
    _isSet = true;
    _isOfUse = isOfUse;
    _icon->SetSprite(IconOf(type));
    _icon->SetAlpha(isOfUse ? 1 : faint);
    _nameText->SetTerm(BoosterParameters::LoadFromResources(type)->nameTerm);
    UpdateState();
}

// Updates at once as well, since changes made while the tile was disabled did not reach it.
void BoosterView::OnEnabled() {
    BoostersController::boosterSelected.AddWhileEnabled(this, &BoosterView::OnChosenChanged);
    BoostersController::boosterUnselected.AddWhileEnabled(this, &BoosterView::OnChosenChanged);
    EventBus::AddWhileEnabled(GameEvents::UpdatePrice, this, &BoosterView::UpdateState);
    UpdateState();
}

void BoosterView::UpdateState() {
    // A tile may be enabled before SetType has run, and its default type must not be shown as if
    // it were meant.
    if (!_isSet) return;
    const bool isOpen = BoostersController::IsBoosterOpened(_boosterType);
    const int count = BoostersController::GetBoostersCount(_boosterType);
    const bool isMax = isOpen && BoostersController::IsBoosterLevelMax(_boosterType);
    // Free means open, none in stock, and still the first of its type. With one in stock the tile
    // sells at the normal price again.
    const bool isFree = isOpen && count == 0 && BoostersController::IsFirstBooster(_boosterType);
    const bool isSelected = isOpen && BoostersController::IsChosen(_boosterType);
    _lockedState->SetActive(!isOpen);
    // A chosen booster stays raised even with a count of 0, so the choice remains visible after
    // the last one is used.
    _activeState->SetActive(isOpen && (count > 0 || isSelected));
    _inactiveState->SetActive(!_activeState->IsActiveSelf());
    _selectedState->SetActive(isSelected);
    _countGroup->SetActive(isOpen);
    _countText->SetText(std::to_string(count));
    _levelText->object.SetActive(isOpen && !isMax);
    _levelTextMax->object.SetActive(isMax);
    // Buy and try exclude each other: a free first booster shows only try, any other open one only
    // buy. Where the type is of no use both are hidden and the note stands in for them.
    _buyButton->object.SetActive(isOpen && !isFree && _isOfUse);
    _tryButton->SetActive(isFree && _isOfUse);
    _noUse->SetActive(isOpen && !_isOfUse);
    // A locked tile tells how many stars are missing and stops here, as level and price are hidden
    // with it.
    if (!isOpen) {
        const BoosterParameters* const parameters = Resources::Load<BoostersParameters>()->GetParameters(_boosterType);
        _starsText->SetParameter("$", std::to_string(parameters->MissingStars()));
        return;
    }
    // The index counts from 0, so index 0 reads as level 1. Both texts get the number, though only
    // one of them is shown.
    const std::string level = std::to_string(BoostersController::GetBoosterLevelIndex(_boosterType) + 1);
    _levelText->SetParameter("$", level);
    _levelTextMax->SetParameter("$", level);
    const int price = BoostersController::GetBoosterPrice(_boosterType);
    _priceText->SetText(std::to_string(price));
    // Only the look depends on the money. The button can still be pressed, and DoBuyBooster
    // answers when the coins fall short.
    _buyButton->object.Get<Image>()->SetSprite(Money::softMoney->IsHave(price) ? _payableLook : _tooDearLook);
}

void BoosterView::OnChosenChanged(BoosterType type) {
    // Read before UpdateState overwrites it: the look is the tile's only memory of having been
    // chosen.
    const bool wasSelected = _selectedState->IsActiveSelf();
    UpdateState();
    // Shakes only if the event was about another type and this tile lost its choice. When the
    // player unselects this very tile, the types are equal and it stays still.
    const bool hadToLeave = type != _boosterType && wasSelected && !_selectedState->IsActiveSelf();
    if (hadToLeave) PunchAngles(transform, {0, 0, 9}, 0.6f).Unscaled();
}

// Works as a switch, with the refusals first: a locked type names the stars, and an empty stock
// points to the button that would fill it, or says that there are no rivals. After that, a tap
// takes the booster along or puts it back.
void BoosterView::DoChooseBooster() {
    if (!BoostersController::IsBoosterOpened(_boosterType)) return shell::Notice::Say("Why/Stars");
    if (BoostersController::GetBoostersCount(_boosterType) <= 0) {
        return _isOfUse ? PulseBuyButton() : shell::Notice::Say("Boosters/NoRivals");
    }
    if (!BoostersController::IsChosen(_boosterType)) return TakeAlong(_boosterType);
    BoostersController::UnChooseBooster(_boosterType);
    AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.selectBooster);
}

void BoosterView::PulseBuyButton() {
    // UpdateState hides the buy button while the first one is free, so the pulse goes to whichever
    // of the two can be seen.
    Transform& button = (_tryButton->IsActive() ? *_tryButton : _buyButton->object).transform;
    // Quick taps must not stack a second tween on a running one, as both would work on the same
    // scale.
    if (!Tweens::IsTweening(button)) ScaleTo(button, 1.1f, 0.2f).With(Ease::ExpoIn).Loops(2).Unscaled();
}

// Pays first and adds only if that succeeded, so a refusal leaves stock and choice as they were.
void BoosterView::DoBuyBooster() {
    const int price = BoostersController::GetBoosterPrice(_boosterType);
    if (!money::Pay({.coins = price})) return EventBus::Broadcast(GameEvents::BounceZubos);
    services::AnalyticsController::Send("BoostersInfo", "Buy", utilities::types::EnumName(_boosterType).ToString());
    BoostersController::AddBooster(_boosterType);
    const shell::UiSounds& sounds = ApplicationController::run.soundsController->uiSounds;
    AudioSystemExtension::Play(sounds.buyBooster);
    // Buying also takes the booster along. If it is chosen already, there is only the sound, and
    // it is not taken a second time.
    BoostersController::IsChosen(_boosterType) ? AudioSystemExtension::Play(sounds.selectBooster) : TakeAlong(_boosterType);
    // Comes last, because tiles and row read count, choice and price again when they hear it.
    EventBus::Broadcast(GameEvents::UpdatePrice);
}

void BoosterView::DoTryBooster() {
    // Tests the rule itself and does not rely on the button being hidden, since nothing is paid
    // here.
    if (!BoostersController::IsFirstBooster(_boosterType)) return;
    EventBus::Broadcast(GameEvents::CloseInfoForm);
    BoostersController::AddBooster(_boosterType);
    AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.buyLocation);
    if (!BoostersController::IsChosen(_boosterType)) TakeAlong(_boosterType, false);
    EventBus::Broadcast(GameEvents::UpdatePrice);
}

void BoosterPreviewIcon::Describe(Fields<BoosterPreviewIcon>& fields) {
    fields("previewBackgroundActiveState", &BoosterPreviewIcon::_previewBackgroundActiveState).Required();
    fields("icon", &BoosterPreviewIcon::_icon).Required();
    fields("countText", &BoosterPreviewIcon::_countText).Required();
}

void BoosterPreviewIcon::Show(BoosterType type, int count, bool isOfUse) {
    _previewBackgroundActiveState->SetActive(true);
    _icon->SetSprite(IconOf(type));
    _icon->SetAlpha(isOfUse ? 1 : faint);
    _countText->SetText(std::to_string(count));
}

void BoosterPreviewIcon::ToInactiveState() { _previewBackgroundActiveState->SetActive(false); }

void NextLevelInfoChosenBoostersPreview::Describe(Fields<NextLevelInfoChosenBoostersPreview>& fields) {
    fields("boostersPreview", &NextLevelInfoChosenBoostersPreview::_boostersPreview).Required();
    fields("menu", &NextLevelInfoChosenBoostersPreview::_menu).Required();
    fields("tiles", &NextLevelInfoChosenBoostersPreview::_tiles).Required();
    fields("later", &NextLevelInfoChosenBoostersPreview::_later).Required();
    fields.Operation("OpenSheet", &NextLevelInfoChosenBoostersPreview::OpenSheet);
}

// Draws nothing yet, unlike a tile: OnOpen does that, once it is known whether the round has
// rivals.
void NextLevelInfoChosenBoostersPreview::OnEnabled() {
    BoostersController::boosterSelected.AddWhileEnabled(this, &NextLevelInfoChosenBoostersPreview::OnChosenChanged);
    BoostersController::boosterUnselected.AddWhileEnabled(this, &NextLevelInfoChosenBoostersPreview::OnChosenChanged);
    EventBus::AddWhileEnabled(GameEvents::UpdatePrice, this, &NextLevelInfoChosenBoostersPreview::UpdateUI);  // one more was bought
}

void NextLevelInfoChosenBoostersPreview::OnOpen(bool hasRivals) {
    // Set before anything else, because unselecting below may already redraw the row through the
    // events, and the row needs to know which boosters are of use.
    _hasRivals = hasRivals;
    _menu->SetActive(false);
    TryDeselectBoosters();
    UpdateUI();
}

void NextLevelInfoChosenBoostersPreview::TryDeselectBoosters() {
    // Goes through a copy, as unselecting changes the list that the controller returns by
    // reference.
    for (const BoosterType type : std::vector(BoostersController::chosenBoostersList())) {
        if (BoostersController::GetBoostersCount(type) <= 0) BoostersController::UnChooseBooster(type);
    }
}

void NextLevelInfoChosenBoostersPreview::UpdateUI() {
    const std::vector<BoosterType>& chosen = BoostersController::chosenBoostersList();
    for (std::size_t i = 0; i < _boostersPreview.size(); ++i) {
        // Places fill from the front in the order of choice. With three places and one chosen
        // booster, the first shows it and the other two are emptied; chosen ones beyond the last
        // place are not shown.
        if (i < chosen.size()) _boostersPreview[i]->Show(chosen[i], BoostersController::GetBoostersCount(chosen[i]), IsOfUse(chosen[i]));
        else _boostersPreview[i]->ToInactiveState();
    }
}

// Only a booster that needs rivals, in a round without them, is of no use.
bool NextLevelInfoChosenBoostersPreview::IsOfUse(BoosterType type) const {
    return _hasRivals || !BoosterParameters::LoadFromResources(type)->needsRivals;
}

void NextLevelInfoChosenBoostersPreview::OpenSheet() {
    std::vector<BoosterType> shown, hinted;
    for (const BoosterParameters* const each : Resources::Load<BoostersParameters>()->all) {
        // Left out of both lists, so it takes no part in finding the next one either.
        if (BoostersController::IsUnavailable(each->type)) continue;
        // The next one is a locked type that follows an open one, or stands first, while nothing
        // is hinted yet. With A and B open and C and D locked, C is shown because B is open. D
        // then finds the locked C before it and is only hinted, as is any locked type after it.
        // The order of the parameters therefore decides which one is next.
        const bool isNext = hinted.empty() && (shown.empty() || BoostersController::IsBoosterOpened(shown.back()));
        (isNext || BoostersController::IsBoosterOpened(each->type) ? shown : hinted).push_back(each->type);
    }
    _tiles->Show<BoosterView>(shown, [this](BoosterView& view, BoosterType type) { view.SetType(type, IsOfUse(type)); });
    _later->Show<shell::WhyNot>(hinted, [](shell::WhyNot& hint, BoosterType type) {
        // Relies on the hint's template having a child of that name with an Image on it.
        hint.object.Find("Shape")->Get<Image>()->SetSprite(IconOf(type));
        hint.SetValue(std::to_string(BoosterParameters::LoadFromResources(type)->MissingStars()));
    });
    // Without hints the whole list is hidden, not just left empty.
    _later->object.SetActive(!hinted.empty());
    _menu->SetActive(true);
}

}
