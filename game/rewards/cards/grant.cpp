#include "game/rewards/cards/grant.h"

#include <array>

#include "game/money/money.h"
#include "game/services/analytics_controller.h"

namespace game::rewards {

namespace {

void Send(const char* event, const std::string& name, bool isHardMoney) {
    const money::Wallet& wallet = isHardMoney ? static_cast<money::Wallet&>(*money::Money::hardMoney) : *money::Money::softMoney;
    const std::array<engine::Analytics::Parameter, 2> parameters{
        {{"Name", name}, {isHardMoney ? "HardMoney" : "Zubos", std::int64_t(wallet.count())}}};
    services::AnalyticsController::Send(event, parameters);
}

}

void SendBonus(const std::string& name, bool isHardMoney) { Send("Bonus", name, isHardMoney); }
void SendBonusReward(const std::string& name, bool isHardMoney) { Send("BonusReward", name, isHardMoney); }

}
