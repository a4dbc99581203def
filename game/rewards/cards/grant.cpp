/*
 * Reports claims to the analytics and plays the star effect for a claim. The senders read the
 * wallet at the moment of the call, so a reward has to be added first if the reported balance is
 * to include it. Plain and multiplied claims differ only in the event name.
 */
#include "game/rewards/cards/grant.h"

#include <array>

#include "game/money/money.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/services/analytics_controller.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::rewards {

namespace {

void Send(const char* event, const std::string& name, bool isHardMoney) {
    // The cast gives both branches one type, so either wallet can be read through the same
    // reference.
    const money::Wallet& wallet = isHardMoney ? static_cast<money::Wallet&>(*money::Money::hardMoney) : *money::Money::softMoney;
    const std::array<engine::Analytics::Parameter, 2> parameters{
        {{"Name", name}, {isHardMoney ? "HardMoney" : "Zubos", std::int64_t(wallet.count())}}};
    services::AnalyticsController::Send(event, parameters);
}

}

void SendBonus(const std::string& name, bool isHardMoney) { Send("Bonus", name, isHardMoney); }
// Shares the "Bonus" event with plain claims, adds the level, and reports the coin balance.
void SendSkinLevel(const std::string& skin, int level) {
    const std::array<engine::Analytics::Parameter, 3> parameters{
        {{"Name", skin}, {"level", std::int64_t(level)}, {"Zubos", std::int64_t(money::Money::softMoney->count())}}};
    services::AnalyticsController::Send("Bonus", parameters);
}
void SendBonusReward(const std::string& name, bool isHardMoney) { Send("BonusReward", name, isHardMoney); }

void ShowClaimed(engine::Vec3 place) {
    engine::Object* const canvas = money::TopBarCanvas::Current();
    // Without a top bar canvas there is nowhere to put the stars, so they are skipped.
    if (!canvas) return;
    engine::Object* const stars = shell::MakeFrom(shell::ApplicationController::run.prefabs->simpleClaimEffect, place, canvas);
    if (stars) engine::DestroyAfter(stars, 2);
}

}
