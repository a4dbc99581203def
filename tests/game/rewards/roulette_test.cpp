#include <algorithm>

#include "game/progress/maps_data_base.h"
#include "game/rewards/roulette/roulette_controller.h"
#include "tests/game/rewards/reward_world.h"

using namespace engine;
using namespace game::rewards;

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
