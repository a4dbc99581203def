#include <algorithm>

#include "engine/interface/canvas.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/cards/unlocking_bonuses.h"
#include "game/rewards/roulette/roulette_controller.h"
#include "game/rewards/roulette/roulette_menu.h"
#include "tests/game/rewards/reward_world.h"
#include "utilities/windows/windows_service.h"

using namespace engine;
using namespace game::rewards;
using utilities::windows::WindowsService;

TEST_CASE_FIXTURE(RewardWorld, "The strip always has its cards, and none that makes no sense for the player") {
    Result(game::progress::MapsDataBase::LoadDataAsync());
    for (int draw = 0; draw < 50; ++draw) {
        RouletteController::GetBonusInfo();
        RouletteController::ChangeUselessBonuses();
        const std::vector<RouletteCard>& strip = RouletteController::bonusFullList();
        CHECK(strip.size() >= 30);
        CHECK(strip.size() <= 34);
        CHECK(RouletteController::bonusTypes().size() >= 11);
        CHECK(std::ranges::all_of(strip, [](const RouletteCard& card) { return card.bonus->IsWorthOffering(); }));
    }
}

TEST_CASE_FIXTURE(RewardWorld, "What was won stays under the marker until the next spin, which can't bring it again if it comes once") {
    BonusContainer& cards = *Resources::Load<BonusContainer>();
    cards.blueCards.clear();
    for (int skin = 0; skin < 10; ++skin) {
        cards.blueCards.push_back(std::make_shared<BonusAddSkinLevel>(skin));
        game::shell::ApplicationController::run.skinsData->data[skin].skinType = game::skins::SkinType::Opened;
    }
    cards.blueCardsGetChance.assign(10, 100);
    for (auto* const chances : {&cards.deepBlueCardsGetChance, &cards.lightVioletCardsGetChance, &cards.violetCardsGetChance}) chances->clear();

    WindowsService::AddRoot(Object::Create("windows").Add<Canvas>());
    RouletteMenu* const menu = WindowsService::Show<RouletteMenu>();
    const Object& strip = *FindObject("Strip");
    CHECK(strip.ChildCount() == 30);
    menu->TrySpin(SpinType::Free);
    Seconds(60);
    const Object* const sign = FindObject("Won(Clone)");
    REQUIRE(sign);
    CHECK(sign->Parent()->transform.Position().x == doctest::Approx(FindObject("Marker")->transform.Position().x));
    RouletteCycle::Reset();
    menu->TrySpin(SpinType::Free);
    CHECK(!FindObject("Won(Clone)"));
    CHECK(strip.ChildCount() == 27);  // each card lies there three times
}
