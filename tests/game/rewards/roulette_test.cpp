/*
 * Draws cards and spins the roulette to see that the strip suits the player and that each win is
 * paid. The first case asks RouletteController alone, to draw and then to replace useless cards.
 * The second goes through RouletteMenu in a window, with the cards cut down so far that the result
 * can be foreseen, and takes the free, the rewarded and the paid spin in turn.
 */
#include <algorithm>

#include "engine/interface/canvas.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/cards/unlocking_bonuses.h"
#include "game/rewards/roulette/roulette_controller.h"
#include "game/rewards/roulette/roulette_menu.h"
#include "game/services/varlo_ads.h"
#include "tests/game/rewards/reward_world.h"
#include "utilities/windows/windows_service.h"

using namespace engine;
using namespace game::rewards;
using utilities::windows::WindowsService;

TEST_CASE_FIXTURE(RewardWorld, "The strip always has its cards, and none that makes no sense for the player") {
    // RewardWorld reads no maps by itself, so they are loaded before cards are judged.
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

TEST_CASE_FIXTURE(RewardWorld, "What comes once is won once; who leaves during the film for his spin has won, too") {
    BonusContainer& cards = *Resources::Load<BonusContainer>();
    auto& skins = game::shell::ApplicationController::run.skinsData->data;
    cards.blueCards.clear();
    for (int skin = 0; skin < 10; ++skin) {
        cards.blueCards.push_back(std::make_shared<BonusAddSkinLevel>(skin));
        skins[skin].skinType = game::skins::SkinType::Opened;
    }
    // All ten cards get the same chance, and the lists of the other colours are emptied below, so
    // a spin can only give a level to one of ten skins. The sum in wonLevels makes it unimportant
    // which.
    cards.blueCardsGetChance.assign(10, 100);
    for (auto* const chances : {&cards.deepBlueCardsGetChance, &cards.lightVioletCardsGetChance, &cards.violetCardsGetChance}) chances->clear();
    const auto wonLevels = [&] {
        int levels = 0;
        for (const auto& skin : skins) levels += skin.level;
        return levels;
    };

    Object& windows = Object::Create("windows");
    WindowsService::AddRoot(windows.Add<Canvas>());
    RouletteMenu* const menu = WindowsService::Show<RouletteMenu>();
    const Object& strip = *FindObject("Strip");
    const Vec3 start = strip.transform.Position();
    CHECK(strip.ChildCount() == 30);
    menu->TrySpin(SpinType::Free);
    Seconds(10);
    CHECK(wonLevels() == 1);
    // Ten cards made 30; the one that was won has gone with its three copies.
    CHECK(strip.ChildCount() == 27);  // each card lies there three times
    CHECK(strip.transform.Position() == start);

    game::services::VarloADS::SetADSRating(18);
    game::services::VarloADS::Init();
    Frames(10);
    menu->TrySpin(SpinType::Reward);
    // Takes the menu and the strip with it, so neither may be used from here on. The win has to
    // come from closing the film.
    Destroy(&windows);
    Seconds(6);
    Press("Close");
    Frames(3);
    CHECK(wonLevels() == 2);
    CHECK(RouletteCycle::NextSpin() == SpinType::Hard);

    // The old root was destroyed, so the next menu needs another.
    WindowsService::AddRoot(Object::Create("windows").Add<Canvas>());
    CHECK(Gems() == 15);
    WindowsService::Show<RouletteMenu>()->TrySpin(SpinType::Hard);
    // The spin costs three gems, taken at once, before another frame runs.
    CHECK(Gems() == 12);
}
