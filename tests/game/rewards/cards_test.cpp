/*
 * Follows gifts on their way to the player: how amounts grow, what a pop-up pays out and what its
 * doubling button shows. The pop-up cases set their counters in Preferences before they show
 * anything, and go through the real buttons. Frames therefore have to pass before a button is
 * looked for, and time after it is fired.
 */
#include "engine/services/advertisements.h"
#include "game/rewards/calendar/daily_rewards.h"
#include "game/rewards/cards/bonus_gift.h"
#include "game/rewards/cards/bonus_popup.h"
#include "game/rewards/cards/bonuses_base.h"
#include "game/rewards/cards/money_bonuses.h"
#include "tests/game/rewards/reward_world.h"

using namespace engine;
using namespace game::rewards;

TEST_CASE_FIXTURE(RewardWorld, "Prizes grow with the skins that a player owns, in hundreds") {
    struct Case { int amount, skins, shown; };
    // Each skin after the first adds a fifth, which is why the call takes one off. With 19 skins
    // 500 becomes 500 + 18 * 100 = 2300, while 400 stays 400 even then.
    const Case cases[] = {{500, 1, 500}, {500, 6, 1000}, {1000, 6, 2000}, {5000, 6, 10000},
                          {500, 19, 2300}, {1000, 19, 4600}, {5000, 19, 23000}, {400, 19, 400}};
    for (const Case& c : cases) {
        INFO(c.amount, " with ", c.skins);
        CHECK(BonusExtension::GetNewBonusValue(c.amount, c.skins - 1) == c.shown);
    }
}

TEST_CASE_FIXTURE(RewardWorld, "Rewards in a pop-up are taken once, or doubled once") {
    Preferences::SetBool("IsFirstSpined", true);
    const auto show = [] { return BonusPopup::Show({std::make_shared<BonusAddZubos>(50), std::make_shared<BonusAddZubos>(10)}); };
    int claims = 0;

    SUBCASE("to those who have won a few rounds") {
        Preferences::SetInt("WinsCount", 2);
        show();
        Frames(2);
        CHECK_FALSE(FindObject("Double"));
        Press("Take");
        // The player starts with 100 coins and the pop-up holds 50 + 10, so 160 means paid once
        // and 220 means doubled.
        CHECK(Coins() == 160);
    }
    SUBCASE("two fingers on both buttons") {
        Preferences::SetInt("WinsCount", 3);
        Advertisements::Current().Load(AdvertisementKind::Rewarded, {}, [](const std::string&) {});
        Frames(2);
        show()->AddOnClaimCallback([&] { ++claims; });
        Frames(2);
        // Both are looked up before either is fired, so that the second press doesn't depend on
        // what the first does to the pop-up.
        Button& both = *FindObject("Double")->Get<Button>();
        Button& plain = *FindObject("Take")->Get<Button>();
        bool isAdvertisementFirst = true;
        // Doctest runs the whole body again for each of these two, so the empty one just keeps the
        // default.
        SUBCASE("the advertisement first") {}
        SUBCASE("the plain one first") { isAdvertisementFirst = false; }
        (isAdvertisementFirst ? both : plain).Fire();
        (isAdvertisementFirst ? plain : both).Fire();
        if (isAdvertisementFirst) {
            Seconds(6);
            FindObject("Close")->Get<Button>()->Fire();
            Frames(3);
        }
        CHECK(Coins() == (isAdvertisementFirst ? 220 : 160));
        CHECK(claims == 1);
    }
    Seconds(1);
    CHECK_FALSE(FindObject("Take"));
}

TEST_CASE_FIXTURE(RewardWorld, "Where a film doubles only a part of a gift, its button shows which") {
    Preferences::SetBool("IsFirstSpined", true);
    Preferences::SetInt("WinsCount", 3);
    const std::shared_ptr<BaseBonus> coins = std::make_shared<BonusAddZubos>(50), gems = std::make_shared<BonusAddHardMoney>(5);
    const std::shared_ptr<BaseBonus> placeAndGems = DailyRewardsBase::LoadFromResources().all.at(6);
    struct Case { Bonuses bonuses; int shown; };
    // Coins with gems show no part, as the film doubles them both. Of the seventh daily gift, at
    // index 6, it doubles only one part, and that one is shown.
    for (const Case& c : {Case{{coins, gems}, 0}, Case{dynamic_cast<const BonusGift&>(*placeAndGems).bonuses(), 1}}) {
        BonusPopup* const popup = BonusPopup::Show(c.bonuses);
        Frames(2);
        const Object& parts = *popup->object.Find("Offer")->Find("What");
        CHECK((parts.IsActiveSelf() ? parts.ChildCount() : 0) == c.shown);
        Destroy(&popup->object);
        Frames(1);
    }
}
