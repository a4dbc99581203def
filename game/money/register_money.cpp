/*
 * Enters this room's components by name, so that data can name them.
 */
#include "game/money/register_money.h"

#include "game/money/energy_popup_panel.h"
#include "game/money/energy_view.h"
#include "game/money/money_counters.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/money/top_bar_view.h"

namespace game::money {

void RegisterMoney() {
    // The strings are what data holds, so renaming a class must leave its string as it is, or the
    // data has to change too. MoneyCounter isn't among them because it is abstract: ShowHardMoney
    // and ShowZubos stand for it.
    engine::ComponentTypes::Add<CountMoneyAnimationTarget>("CountMoneyAnimationTarget");
    engine::ComponentTypes::Add<EnergyPopupPanel>("EnergyPopupPanel");
    engine::ComponentTypes::Add<EnergyView>("EnergyView");
    engine::ComponentTypes::Add<MoveMoneyToTopBar>("MoveMoneyToTopBar");
    engine::ComponentTypes::Add<SetTopBarDefaultStateOnStart>("SetTopBarDefaultStateOnStart");
    engine::ComponentTypes::Add<SetTopBarStateOnEnable>("SetTopBarStateOnEnable");
    engine::ComponentTypes::Add<ShowCurrentLocationStarsCount>("ShowCurrentLocationStarsCount");
    engine::ComponentTypes::Add<ShowHardMoney>("ShowHardMoney");
    engine::ComponentTypes::Add<ShowZubos>("ShowZubos");
    engine::ComponentTypes::Add<TopBarCanvas>("TopBarCanvas");
    engine::ComponentTypes::Add<TopBarView>("TopBarView");
}

}
