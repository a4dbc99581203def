/*
 * Fills the two lists of place cards a few cards per frame and keeps one card chosen across both.
 * Show and SwitchTo lead to ShowList, which starts Open; that routine makes the cards still
 * missing, marks the chosen one, starts the pop-up and scrolls to it. A tap goes through
 * SelectCardWithMap, which clears the place's warning, moves the mark and tells the owner through
 * onCardClick. The chosen card may lie in the list that is hidden, so Find looks through both. The
 * owner has to set onRefresh before the first cards are made.
 */
#include "game/screens/places/locations_cards_view.h"

#include <algorithm>

#include "engine/interface/canvas_group.h"
#include "engine/interface/scroll_view.h"
#include "engine/tweens/transform_tweens.h"
#include "game/modes/tutorial/tutorial_levels.h"
#include "game/money/stars.h"
#include "game/progress/global_game_data.h"
#include "game/progress/islet.h"
#include "game/progress/locations_warnings_prefs.h"
#include "game/progress/map_navigation_prefs.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/maps_data_loader.h"
#include "game/rewards/calendar/daily_rewards.h"
#include "game/screens/menu/new_item_alarms.h"
#include "game/screens/places/location_card.h"
#include "game/shell/run/user_stats_prefs.h"
#include "utilities/types/enum_name.h"

using namespace engine;
using game::progress::LocationsWarningsPrefs;
using game::progress::MapData;
using game::progress::MapNavigationPrefs;
using game::progress::MapsDataBase;

namespace game::screens {

namespace {
constexpr float unseen = 0.01f;  // nearly: pictures are made for what is seen
}

void LocationsCardsSwitchButton::Describe(Fields<LocationsCardsSwitchButton>& fields) {
    fields("activeState", &LocationsCardsSwitchButton::_activeState).Required();
    fields("warningIco", &LocationsCardsSwitchButton::_warningIco).Required();
    fields("newLabel", &LocationsCardsSwitchButton::_newLabel).Required();
}

void LocationsCardsSwitchButton::SetFront(bool isFront) { _activeState->SetActive(isFront); }

void LocationsCardsView::Describe(Fields<LocationsCardsView>& fields) {
    fields("card", &LocationsCardsView::card).Required();
    fields("scroll", &LocationsCardsView::scroll).Required();
    fields("entries", &LocationsCardsView::entries).Required();
    fields("commonButton", &LocationsCardsView::commonButton).Required();
    fields("specialButton", &LocationsCardsView::specialButton).Required();
    fields("startScale", &LocationsCardsView::_startScale).Range(0, 2);
    fields.Operation("SwitchToCommon", &LocationsCardsView::SwitchToCommon);
    fields.Operation("SwitchToSpecial", &LocationsCardsView::SwitchToSpecial);
}

// A drag that begins during the pop-up ends it at once, with the cards at full scale.
void LocationsCardsView::OnCreated() { scroll->dragBegan.Add(this, &LocationsCardsView::TryCancelCardsBounceAnimation); }

// The list lies along the other side now.
void LocationsCardsView::OnCanvasChanged() {
    // Before the first ShowList there is no list to scroll.
    if (_currentDisplayType) StartRoutine(ShowChosen());
}

LocationCardView& LocationsCardsView::MakeCard(int mapId, std::function<void()> refresh) {
    LocationCardView& made = *Instantiate(*card, entries.Get()).Get<LocationCardView>();
    made.mapId = mapId;
    // The tap carries the id and not the card; SelectCardWithMap looks the card up again through
    // Find.
    made.Init([this, mapId] { SelectCardWithMap(mapId); }, std::move(refresh));
    return made;
}

// The order here is the order of the cards, and MakeCards relies on it: the number of cards
// already made is the index of the next one. For a player with a tutorial, with maps 0 and 2
// common and map 1 special, the lists are {-1, 0, 2} and {1, -2}.
std::vector<int> LocationsCardsView::MapsOf(Type type) {
    std::vector<int> maps;
    if (type == Type::Common && modes::TutorialLevels::OfPlayer()) maps.push_back(tutorialMap);
    for (int mapId = 0; mapId < MapsDataBase::mapsCount(); ++mapId) {
        if (MapsDataBase::GetMap(mapId).cardType == type) maps.push_back(mapId);
    }
    if (type == Type::Special) maps.push_back(promisedMap);
    return maps;
}

// With 7 maps and most = 3, three calls leave 3, 6 and 7 cards and return false, false and true. A
// list that is complete returns true without making anything, so showing it again costs no waiting
// frame.
bool LocationsCardsView::MakeCards(Type type, int most) {
    const std::vector<int> maps = MapsOf(type);
    std::vector<Ref<LocationCardView>>& cards = Cards(type);
    for (; most > 0 && cards.size() < maps.size(); --most) {
        const int mapId = maps[cards.size()];
        cards.push_back(mapId == tutorialMap ? &MakeTutorialCard() : mapId == promisedMap ? &MakePromise() : &MakePlaceCard(mapId));
    }
    return cards.size() == maps.size();
}

LocationCardView& LocationsCardsView::MakePlaceCard(int mapId) {
    MapData& map = MapsDataBase::GetMap(mapId);
    std::function<void()> refresh;
    // Whether a card gets a refresh callback is settled here, once; which onRefresh runs is
    // settled only when it is called.
    if (onRefresh) refresh = [this, mapId] { onRefresh(mapId); };
    LocationCardView& made = MakeCard(mapId, std::move(refresh));
    made.SetPlace(progress::TermOf(map.locationType), progress::IsletOf(map.locationType));
    // Needs the mapId that MakeCard has set, as the state is looked up by it.
    ApplyStartCardState(made);
    // Subscribed once per place, since a card is never made twice. The handler finds the card by
    // its id, also while its list is hidden.
    map.isOpen.onChange.AddFunction(this, [this, mapId](bool) { OnMapOpened(mapId); });  // also by a reward, in a window above
    return made;
}

// Goes around MakeCard and its Init, so this card gets neither a tap nor a refresh callback. Its
// id names no map in MapsDataBase and must not be looked up there.
LocationCardView& LocationsCardsView::MakePromise() {
    LocationCardView& made = *Instantiate(*card, entries.Get()).Get<LocationCardView>();
    made.mapId = promisedMap;
    made.SetPlace(progress::TermOf(shell::Locations::Soon), nullptr);
    made.SetState(LocationCardStateType::Soon);
    return made;
}

LocationCardView& LocationsCardsView::MakeTutorialCard() {
    // MapsOf lists this card only if OfPlayer returns something, so there is a tutorial to read
    // here.
    const modes::TutorialLevels& tutorial = *modes::TutorialLevels::OfPlayer();
    LocationCardView& made = MakeCard(tutorialMap, {});
    made.SetPlace("UI/Tutorial", tutorial.GetLocation().scenePreview.Get());
    LocationCardValues values;
    values.stars = money::Stars::location->GetTutorialCount();
    // The maximum is the sum over all levels: 3, 3 and 4 tasks give 10.
    for (int level = 0; level < tutorial.Count(); ++level) values.maxStars += static_cast<int>(tutorial.GetTasks(level).size());
    made.SetValues(values);
    made.SetState(_selectedMap == tutorialMap ? LocationCardStateType::Active : LocationCardStateType::Inactive);
    return made;
}

// Reads everything anew from the progress, so it serves a card just made as well as one whose
// place has just opened.
void LocationsCardsView::ApplyStartCardState(LocationCardView& view) const {
    using enum LocationCardStateType;
    MapData& map = MapsDataBase::GetMap(view.mapId);
    const bool isCommon = map.cardType == Type::Common;
    const int refreshes = progress::MapsDataLoader::LoadRefreshCount(view.mapId);
    LocationCardValues values;
    values.descriptionTerm = progress::TermOf(map.locationType) + "/Locked";
    // Common places show the stars still missing: 50 needed and 42 in hand give 8. Special ones
    // show a day of the daily rewards instead.
    values.starsToUnlock = isCommon ? MapsDataBase::GetStarsToUnlock(view.mapId) - money::Stars::global->count() : 0;
    values.day = isCommon ? 0 : rewards::DailyRewardsBase::LoadFromResources().DayWith(map.locationType);
    // What was counted stays when the whole world begins anew. Until then nobody has to read all tasks of all places.
    const bool isCountOld = map.isOpen && shell::UserStatsPrefs::ResetsCount.Get() > 0;
    values.stars = isCountOld ? map.GetCompleteTaskCount() : map.completeTasksCount.value();
    values.maxStars = map.GetMaxTaskCount();
    // Ranks count from 1: a place never refreshed has rank 1, one refreshed twice has rank 3.
    values.rank = refreshes + 1;
    values.refreshCost = MapsDataBase::data().GetMapResetBonus(view.mapId).coins;
    view.SetValues(values);

    const bool isSelected = view.mapId == _selectedMap;
    // The order of the cases decides. Locked goes before all else, and a place refreshed at least
    // once keeps its refresh look even with all stars. So 12 of 12 stars on the chosen card give
    // CompleteActive with no refresh and RefreshActive after one.
    if (!map.isOpen) view.SetState(Locked);
    else if (refreshes > 0) view.SetState(isSelected ? RefreshActive : RefreshInactive);
    else if (values.stars >= values.maxStars) view.SetState(isSelected ? CompleteActive : CompleteInactive);
    else view.SetState(isSelected ? Active : Inactive);
    // A locked place shows no mark, even if a warning is saved for it.
    view.UpdateWarningState(map.isOpen && LocationsWarningsPrefs::LoadNewLocationWarning(view.mapId));
}

// Null for a card that isn't made yet, which is usual while Open is still adding cards and for a
// list not shown so far. Callers have to check.
LocationCardView* LocationsCardsView::Find(int mapId) const {
    for (const auto& cards : lists) {
        const auto found = std::ranges::find(cards, mapId, [](const Ref<LocationCardView>& each) { return each->mapId; });
        if (found != cards.end()) return found->Get();
    }
    return nullptr;
}

void LocationsCardsView::Show(int selectedMap) {
    _selectedMap = selectedMap;
    // The tutorial has no entry in MapsDataBase, so its list is named here.
    ShowList(selectedMap == tutorialMap ? Type::Common : MapsDataBase::GetMap(selectedMap).cardType);
    UpdateMarks();
}

void LocationsCardsView::Hide() { TryCancelCardsBounceAnimation(); }

// Asking for the list that is already on show does nothing, not even onSwitched, so
// LocationsView::OnNewMapOpened can call SwitchToCommon without asking first.
void LocationsCardsView::SwitchTo(Type type) {
    if (_currentDisplayType == type) return;
    // Only a switch clears this flag. Show can bring up the special list too, but leaves the "New"
    // label as it is.
    if (type == Type::Special && MapNavigationPrefs::LoadIsNeverOpenedSpecialCategory()) {
        MapNavigationPrefs::SaveIsNeverOpenedSpecialCategory(false);
        specialButton->ShowNewLabel(false);
        specialButton->UpdateWarningState(false);
    }
    const std::vector<int> maps = MapsOf(type);
    if (std::ranges::find(maps, _selectedMap) != maps.end()) onCardClick(_selectedMap);  // it is chosen again
    ShowList(type);
    onSwitched(type);
}

void LocationsCardsView::ShowList(Type type) {
    // Has to come before _currentDisplayType changes, because it finishes the cards of the list
    // that this names. Otherwise those left behind would stay half scaled.
    TryCancelCardsBounceAnimation();
    // An Open that is still adding cards to the former list must not go on next to the new one.
    // What it has made stays, and MakeCards goes on from there next time.
    opening.Stop();
    for (const Type each : {Type::Common, Type::Special}) {
        for (const Ref<LocationCardView>& view : Cards(each)) view->object.SetActive(each == type);
    }
    commonButton->SetFront(type == Type::Common);
    specialButton->SetFront(type == Type::Special);
    // Set before the routine starts: Open gets to StartCardsBounceAnimation, which reads this
    // without a check.
    _currentDisplayType = type;
    opening = StartRoutine(Open(type));
}

Routine LocationsCardsView::Open(Type type) {
    constexpr int inOneFrame = 3;  // cards: the window itself is on its way in
    // A fade-in left from the last opening would raise the alpha again while cards are still being
    // added.
    Tweens::Kill(*object.Get<CanvasGroup>());
    object.Get<CanvasGroup>()->SetAlpha(unseen);
    while (!MakeCards(type, inOneFrame)) co_await NextFrame();
    if (LocationCardView* const selected = Find(_selectedMap)) selected->Choose(true);
    StartCardsBounceAnimation();
    co_await ShowChosen();
}

Routine LocationsCardsView::ShowChosen() {
    co_await NextFrame();  // cards have their places by then
    const LocationCardView* const selected = Find(_selectedMap);
    // The chosen card may be in the hidden list. The scroll then goes to a fixed place instead of
    // to a card that nobody sees.
    if (selected && selected->object.IsActive()) scroll->ShowInMiddle(*selected->object.Get<Rectangle>());
    else scroll->SetPlace({0, 1});
}

// Taps, the refresh menu's callback and a purchase all choose a card through here. The warning is
// cleared even if the card is chosen already; the rest is left out then, so from here onCardClick
// runs only when the choice moves.
void LocationsCardsView::SelectCardWithMap(int mapId) {
    if (mapId != tutorialMap) {
        LocationsWarningsPrefs::SaveNewLocationWarning(mapId, false);
        NewItemAlarm::DisableItemAlarm(utilities::types::EnumName(MapsDataBase::GetMap(mapId).locationType).ToString());
    }
    LocationCardView* const selected = Find(mapId);
    if (selected) selected->UpdateWarningState(false);
    UpdateMarks();
    // Without a card the choice stays where it was, and the owner isn't told.
    if (mapId == _selectedMap || !selected) return;
    // The card chosen before may be in the other list; Find gets it from there too.
    if (LocationCardView* const before = Find(_selectedMap)) before->Choose(false);
    selected->Choose(true);
    _selectedMap = mapId;
    onCardClick(mapId);
}

// After a purchase this can run twice, by the subscription and by LocationsView. The second run
// sets the same state again.
void LocationsCardsView::OnMapOpened(int mapId) {
    if (LocationCardView* const opened = Find(mapId)) ApplyStartCardState(*opened);
    UpdateMarks();
}

void LocationsCardsView::LightUp(int mapId) {
    LocationCardView* const opened = Find(mapId);
    if (!opened) return;
    scroll->ShowInMiddle(*opened->object.Get<Rectangle>(), 0.3f);
    opened->LightUp();
}

void LocationsCardsView::UpdateMarks() {
    // Indexed by Type, just as the lists are: Common has to be 0 and Special 1. One saved warning
    // in a list is enough to mark its button.
    bool isNew[2] = {};
    for (int mapId = 0; mapId < MapsDataBase::mapsCount(); ++mapId) {
        isNew[static_cast<int>(MapsDataBase::GetMap(mapId).cardType)] |= LocationsWarningsPrefs::LoadNewLocationWarning(mapId);
    }
    commonButton->UpdateWarningState(isNew[0]);
    specialButton->UpdateWarningState(isNew[1]);
    specialButton->ShowNewLabel(MapNavigationPrefs::LoadIsNeverOpenedSpecialCategory());
}

// More than a question: it first clears the saved warning of the place that the menu shows. While
// the tutorial is selected the menu shows that instead, so the saved map keeps its warning.
bool LocationsCardsView::IsHaveNewOpenedLocation() {
    const modes::TutorialLevels* const tutorial = modes::TutorialLevels::OfPlayer();
    const bool isStoryShown = !tutorial || !tutorial->IsSelected();
    if (isStoryShown) LocationsWarningsPrefs::SaveNewLocationWarning(MapNavigationPrefs::LoadSelectedPlayerMap(), false);
    for (int mapId = 0; mapId < MapsDataBase::mapsCount(); ++mapId) {
        if (LocationsWarningsPrefs::LoadNewLocationWarning(mapId)) return true;
    }
    return false;
}

// From two cards before the chosen one on, downwards and upwards at once. They are nearly invisible until their pictures are
// there, which are made for what is seen.
void LocationsCardsView::StartCardsBounceAnimation() {
    CanvasGroup& group = *object.Get<CanvasGroup>();
    TweenTo(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 1, 0.1f).With(Ease::Linear).After(0.033f).Unscaled();
    const std::vector<Ref<LocationCardView>>& cards = Cards(*_currentDisplayType);
    const auto selected = std::ranges::find(cards, _selectedMap, [](const Ref<LocationCardView>& each) { return each->mapId; });
    // If the chosen card isn't in this list, the wave starts from the first card.
    const int chosen = selected == cards.end() ? 0 : static_cast<int>(selected - cards.begin());
    const int first = std::max(chosen - 2, 0);
    for (int i = 0; i < static_cast<int>(cards.size()); ++i) {
        Transform& place = cards[i]->transform;
        // The delay grows with the distance from first. With card 5 chosen, first is 3: card 3
        // starts at once, 2 and 4 after 0.05, 5 after 0.1 and 0 after 0.15.
        ScaleTo(place, 1, 0.2f).FromNow(_startScale).With(Ease::BackOut).After(0.05f * static_cast<float>(std::abs(i - first))).Unscaled();
    }
}

// Completes the tweens and doesn't kill them: a killed one would leave its card at some size
// between _startScale and 1.
void LocationsCardsView::TryCancelCardsBounceAnimation() {
    if (!_currentDisplayType) return;
    for (const Ref<LocationCardView>& view : Cards(*_currentDisplayType)) Tweens::Complete(view->transform);
}

}
