/*
 * Collects what gets opened and then shows it one window after another. Listen ties three events
 * to the shared stack, whose handlers fill a list for each kind. Show takes one entry, opens its
 * window and hands over a callback that calls Show again on closing, until the lists are empty and
 * the caller's callback runs.
 */
#include "game/rewards/unlocks/opened_content_stack.h"

#include <algorithm>

#include "game/boosters/booster_parameters.h"
#include "game/boosters/boosters_controller.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/cards/unlocking_bonuses.h"
#include "game/rewards/unlocks/opened_content_view.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/skins/skins_data_base.h"
#include "utilities/types/enum_name.h"

namespace game::rewards {

using boosters::BoostersController;
using progress::MapsDataBase;
using services::AnalyticsTutorial;
using shell::BoosterType;
using skins::SkinsDataBase;

engine::SharedState<OpenedContentStack> OpenedContentStack::stack;

namespace {

// Most rounds open nothing, and then need no templates.
const OpenedContentPopUpFactory& Views() { return *engine::Resources::Load<OpenedContentPopUpFactory>(); }

// The list must not be empty, as back() and pop_back() are undefined then; Show checks this before
// it calls.
template<class T>
T Pop(std::vector<T>& from) {
    const T last = from.back();
    from.pop_back();
    return last;
}

void Open(const engine::Ref<OpenedContentView>& original, const BonusLook& look, const std::string& what, std::function<void()> then) {
    AnalyticsTutorial::Send("New_content_open_tutorial", "Use", services::ReportName(what));
    // The callback carries `then` along, so it survives from window to window until nothing is
    // left to show.
    engine::Instantiate(*original).Show(look, [then = std::move(then)] {
        AnalyticsTutorial::Send("New_content_close_tutorial");
        OpenedContentStack::Show(then);
    });
}

}

void OpenedContentStack::Listen() {
    BoostersController::boosterOpened.Add(&*stack, &OpenedContentStack::OnBoosterOpened);
    MapsDataBase::onOpenedByStars.Add(&*stack, &OpenedContentStack::OnLocationOpened);
    SkinsDataBase::skinOnSale.Add(&*stack, &OpenedContentStack::OnSkinOpened);
}

// Overwrites the contents but keeps the object, so the events bound in Listen still reach it.
void OpenedContentStack::ResetStack() { *stack = {}; }

// Boosters go first, then locations, then skins. With boosters A and B and location 3 in the
// lists, the windows are B, A, 3. The entry is popped before its window opens, so the next call
// finds the one after it.
void OpenedContentStack::Show(std::function<void()> then) {
    if (auto& boosters = stack->openedBoosters; !boosters.empty()) {
        if (std::ranges::find(boosters, BoosterType::Autoplay) != boosters.end()) shell::rateUs->AddRateUsScore(1);
        const boosters::BoosterParameters& booster = *boosters::BoosterParameters::LoadFromResources(Pop(boosters));
        Open(Views().booster, {.icon = booster.iconColored, .term = booster.nameTerm},
             "booster_" + utilities::types::EnumName(booster.type).ToString(), std::move(then));
    } else if (auto& locations = stack->openedLocations; !locations.empty()) {
        const progress::MapData& map = MapsDataBase::GetMap(Pop(locations));
        Open(Views().location, LookOfLocation(map.locationType), "location_" + map.sceneLocalizeName, std::move(then));
    } else if (auto& skins = stack->openedSkins; !skins.empty()) {
        const skins::BaseSkin& skin = SkinsDataBase::LoadFromResources().data.at(Pop(skins));
        Open(Views().skin, {.islet = skin.preview.Get(), .term = skin.GetSkinNameTerm()}, "skin_" + skin.name, std::move(then));
    } else if (then) {
        then();
    }
}

}
