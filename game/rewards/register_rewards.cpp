/*
 * Ties the classes of the rewards to the text names by which authored data asks for them. There
 * are three registries, one for the kinds of BaseBonus, one for assets and one for components, and
 * each class goes into the one that fits how it is made. The function has to run before data that
 * uses these names is read, since a name means nothing until it has been added.
 */
#include "game/rewards/register_rewards.h"

#include "game/rewards/calendar/daily_log_in_checker.h"
#include "game/rewards/calendar/daily_reward_cell.h"
#include "game/rewards/calendar/daily_rewards.h"
#include "game/rewards/calendar/daily_rewards_popup.h"
#include "game/rewards/cards/bonus_add_booster.h"
#include "game/rewards/cards/bonus_card.h"
#include "game/rewards/cards/bonus_gift.h"
#include "game/rewards/cards/bonus_popup.h"
#include "game/rewards/cards/bonuses_base.h"
#include "game/rewards/cards/money_bonuses.h"
#include "game/rewards/cards/rewards_ico_container.h"
#include "game/rewards/cards/unlocking_bonuses.h"
#include "game/rewards/gifts/gift_controller.h"
#include "game/rewards/gifts/iap_gift_view.h"
#include "game/rewards/roulette/bonus_container.h"
#include "game/rewards/roulette/bonus_time_to_spin.h"
#include "game/rewards/roulette/roulette_menu.h"
#include "game/rewards/roulette/spin_button.h"
#include "game/rewards/roulette/tutorial_roulette_pop_ups_activator.h"
#include "game/rewards/unlocks/opened_content_stack.h"
#include "game/rewards/unlocks/opened_content_view.h"

namespace game::rewards {

using engine::AssetTypes;
using engine::ComponentTypes;

void RegisterRewards() {
    using Rewards = engine::RecordTypes<BaseBonus>;
    // The text is written out apart from the class name, so renaming a class in C++ leaves the
    // data valid, while changing the text cuts off data that still uses the old one.
    Rewards::Add<BonusAddZubos>("BonusAddZubos");
    Rewards::Add<BonusAddHardMoney>("BonusAddHardMoney");
    Rewards::Add<BonusEnergy>("BonusEnergy");
    Rewards::Add<BonusAddBooster>("BonusAddBooster");
    Rewards::Add<BonusGift>("BonusGift");
    Rewards::Add<BonusOpenSkin>("BonusOpenSkin");
    Rewards::Add<BonusAddSkinLevel>("BonusAddSkinLevel");
    Rewards::Add<BonusAddSkinLocation>("BonusAddSkinLocation");

    // BonusContainer spells the same name again in its `resource` member, so the two texts belong
    // together.
    AssetTypes::Add<BonusAddMultipliersDataContainer>("BonusAddMultipliersDataContainer");
    AssetTypes::Add<BonusContainer>("BonusContainer");
    AssetTypes::Add<BonusesBase>("BonusesBase");
    AssetTypes::Add<DailyRewardsBase>("DailyRewardsBase");
    AssetTypes::Add<MapGiftContainer>("MapGiftContainer");
    AssetTypes::Add<OpenedContentPopUpFactory>("OpenedContentPopUpFactory");
    AssetTypes::Add<RewardsIcoContainer>("RewardsIcoContainer");

    // RouletteMenu refers to SpinButton components in its fields, so both have to be known before
    // the roulette's objects are made.
    ComponentTypes::Add<BonusCard>("BonusCard");
    ComponentTypes::Add<BonusCardEffect>("BonusCardEffect");
    ComponentTypes::Add<BonusPopup>("BonusPopup");
    ComponentTypes::Add<BonusTimeToSpin>("BonusTimeToSpin");
    ComponentTypes::Add<DailyLogInChecker>("DailyLogInChecker");
    ComponentTypes::Add<DailyRewardCell>("DailyRewardCell");
    ComponentTypes::Add<DailyRewardsPopup>("DailyRewardsPopup");
    ComponentTypes::Add<DailyWarningIco>("DailyWarningIco");
    ComponentTypes::Add<GiftController>("GiftController");
    ComponentTypes::Add<IAPGiftView>("IAPGiftView");
    ComponentTypes::Add<IAPGiftWarning>("IAPGiftWarning");
    ComponentTypes::Add<OpenedContentView>("OpenedContentView");
    ComponentTypes::Add<RouletteMenu>("RouletteMenu");
    ComponentTypes::Add<SpinButton>("SpinButton");
    ComponentTypes::Add<TutorialRoulettePopUpsActivator>("TutorialRoulettePopUpsActivator");

    // Unlike the lines above, this adds no name for data but has an effect of its own.
    OpenedContentStack::Listen();
}

}
