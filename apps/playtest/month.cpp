/*
 * Simulates thirty days of one player and prints a row for each. PlayMonth checks the skill and
 * hands PlayDays to PlayApart; there an Owner plays rounds, takes gifts and rewards and spends
 * what he has, while "date" lines move the game's clock. The balances live in the game's static
 * Money, so income is found by comparing counts before and after. Owner's counters of the day are
 * reset by PlayDays each morning, whereas tries and seen last for the whole month.
 */
#include "apps/playtest/month.h"

#include <algorithm>
#include <map>
#include <tuple>

#include <fmt/format.h>

#include "apps/playtest/levels.h"
#include "apps/playtest/play_apart.h"
#include "apps/playtest/whole_rounds.h"
#include "game/boosters/booster_parameters.h"
#include "game/boosters/boosters_controller.h"
#include "game/events/cycle/event_starter.h"
#include "game/events/pass/battle_pass_model.h"
#include "game/goals/daily_tasks.h"
#include "game/money/game_energy.h"
#include "game/money/money.h"
#include "game/money/price.h"
#include "game/money/stars.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/cards/bonus_of.h"
#include "game/screens/pregame/pregame_window.h"
#include "game/screens/skins/skin_trade.h"
#include "game/skins/skins_data_base.h"
#include "utilities/types/enum_name.h"

namespace playtest {

using game::boosters::BoosterParameters;
using game::boosters::BoostersController;
using game::events::BattlePassModel;
using game::goals::DailyTasks;
using game::money::Money;
using game::progress::AchievementController;
using game::progress::LevelData;
using game::progress::MapData;
using game::progress::MapsDataBase;
using game::progress::TaskData;
using game::shell::BoosterType;
using game::skins::BaseSkin;
using game::skins::SkinType;
using utilities::types::EnumName;

namespace {

constexpr int days = 30;

const auto& Boosters() { return engine::Resources::Load<game::boosters::BoostersParameters>()->all; }
game::skins::SkinsDataBase& Skins() { return game::skins::SkinsDataBase::LoadFromResources(); }

// Something that coins and gems buy.
struct Offer {
    int coins, gems;
    std::function<void()> buy;
};

// Acts for the player through script lines where a screen is involved, and through the game's own
// classes where rewards and purchases can be had directly. It only refers to the Player, which
// must outlive it.
class Owner {
public:
    Owner(Player& player, std::string skill) : player(player), skill(std::move(skill)) {}

    void Do(const std::string& line) { player.Do(ParseLine(line)); }
    void Try(const std::string& line) { player.Do(ParseLine("try " + line)); }

    // Whatever has opened by itself is taken or closed.
    void GoToMap() {
        // The map has to be there, with nothing to tap away, three times in a row, because a
        // window may still open a moment after the last one closed. Anything else sets the count
        // back to 0.
        int calm = 0;
        for (int tries = 0; tries < 90 && calm < 3; ++tries) {
            const Report now = DescribeGame();
            const Report& buttons = now["buttons"];
            const auto canTap = [&](const char* name) { return buttons.contains(name) && buttons[name]["reachable"] && buttons[name]["enabled"]; };
            // The order matters: a reward is taken before its window is closed, and "Map" is
            // tapped only if neither of the others can be.
            const char* const ways[] = {"Take", "Close", "Map"};
            const auto way = std::ranges::find_if(ways, canTap);
            const bool isThere = now["scene"] == "map" && way == std::end(ways);
            calm = isThere ? calm + 1 : 0;
            if (way != std::end(ways)) Try(std::string("tap #") + *way);
            else if (!isThere) Try("tap \"Map\"");
            Do("wait 1");
        }
        if (calm < 3) throw Failure("he never came back to the map");
    }

    // What `act` brings counts as from there.
    void Earn(const std::string& source, const std::function<void()>& act) {
        // Only the difference in coins is seen, so `act` must not spend any, and one Earn inside
        // another would count the same coins twice. Gems are not split by source.
        const int before = Money::softMoney->count();
        act();
        coinsFrom[source] += Money::softMoney->count() - before;
    }

    void TakeGifts() {
        // Each entry is a path of buttons tapped one after another, such as the calendar and then
        // its day.
        const std::vector<std::string> ways[] = {{"#Calendar", "#Day(Clone)"}, {"#MenuGift"}, {"#Roulette", "\"FREE\""}, {"#MapGift"}};
        for (const std::vector<std::string>& way : ways) {
            Earn("gifts", [&] {
                for (const std::string& button : way) {
                    Try("tap " + button);
                    Do("wait 2");
                }
                Do("wait 7");  // a film, or the roulette's strip
                GoToMap();
            });
        }
        // Outside the Earn above, since each kind of reward is booked under a source of its own.
        TakeWhatWasReached();
        GoToMap();
    }

    void PlayRound() {
        GoToMap();
        const auto [map, level, slot] = ChooseStar();
        // Counted before the round is played, so a star that he fails to get falls behind those
        // tried less often.
        ++tries[{map, level, slot}];
        // Without energy the clock moves on minute by minute until some is back: 12 passes make 12
        // minutes waited. PlayDays sets the sum back to 0 each day.
        for (; game::money::GameEnergy::Count() == 0; ++minutesWithoutEnergy) Do("date +0:01");
        game::screens::PregameWindow::OpenSelectedLevel(map, level);
        // The button is tapped again, up to 20 times, until the round asks for its first tap.
        for (int taps = 0; taps < 20 && !player.IsTrue(ParseLine("wait until text \"Tap to play\"")); ++taps) {
            Try("tap #Play");
            Do("wait 1");
        }
        Do("wait 3");
        Do("tap \"Tap to play\"");
        player.PlayAsUsual();
        PlayForTask(player, *MapsDataBase::GetTask(slot), skill);
        Do("release");
        Do("wait 6");
        GoToMap();
    }

    // The cheapest thing first.
    void Spend() {
        // Offers are collected anew after each purchase, as it changes the balance, the levels and
        // the next prices. The loop ends only when nothing is affordable, so `buy` has to change
        // one of these, or the same offer would come up forever.
        for (;;) {
            std::vector<Offer> offers = Offers();
            std::erase_if(offers, [](const Offer& offer) { return !game::money::Price{offer.coins, offer.gems}.IsAffordable(); });
            if (offers.empty()) return;
            // A gem counts as 100 coins, for the order only: 300 coins go before 250 coins and a
            // gem, which make 350.
            const auto worth = [](const Offer& offer) { return offer.coins + 100 * offer.gems; };
            const Offer& cheapest = *std::ranges::min_element(offers, {}, worth);
            // Added to the day's books so that PlayDays can tell what came in from what is left.
            spentCoins += cheapest.coins;
            spentGems += cheapest.gems;
            cheapest.buy();
        }
    }

    std::string BestSource() const {
        // Sources with equal sums are decided by the map's order, so the first by name wins.
        // "nowhere" appears only if no Earn took place since the last clear.
        const auto best = std::ranges::max_element(coinsFrom, {}, [](const auto& each) { return each.second; });
        return best == coinsFrom.end() ? "nowhere" : fmt::format("{}: {}", best->first, best->second);
    }

    // What he has seen for the first time since he was asked last.
    std::vector<std::string> TakeNews() {
        std::vector<std::string> news;
        const auto see = [&](const std::string& what) {
            // Everything shares one map by its text, so two things of the same name would be news
            // only once.
            if (seen[what]++ == 0) news.push_back(what);
        };
        for (int map = 0; map < MapsDataBase::mapsCount(); ++map) {
            if (MapsDataBase::GetMap(map).isOpen) see(EnumName(MapsDataBase::GetMap(map).locationType).ToString());
        }
        for (const BaseSkin& skin : Skins().data) {
            // The name belongs to the model of the current level, so an upgrade that brings
            // another model is news again.
            if (skin.skinType == SkinType::Opened) see(skin.GetCurrentLevel().modelTemplate->name);
        }
        for (const BoosterParameters* const each : Boosters()) {
            if (BoostersController::IsBoosterOpened(each->type)) see(EnumName(each->type).ToString());
        }
        const BattlePassModel& pass = BattlePassModel::Current();
        // The end time is part of the text; otherwise a later pass, completed as well, would not
        // be news.
        if (pass.IsFullComplete()) see(fmt::format("the pass until {}", engine::ToText(pass.updateTime.Value())));
        if (game::events::EventModesLoop::IsAnyRunning()) see(EnumName(game::events::EventModesLoop::Current()).ToString());
        return news;
    }

    // Of the day.
    int minutesWithoutEnergy = 0, spentCoins = 0, spentGems = 0;
    std::map<std::string, int> coinsFrom;

private:
    // An open one that he has tried least, on the newest place; the first star of a level before its others.
    std::tuple<int, int, int> ChooseStar() {
        // Also the answer if no star is left to get: the first star of the first level.
        std::tuple<int, int, int> best{0, 0, 0};
        std::tuple<int, int, int, int> least{1000, 0, 0, 0};
        for (int map = 0; map < MapsDataBase::mapsCount(); ++map) {
            MapData& place = MapsDataBase::GetMap(map);
            if (!place.isOpen) continue;
            for (int level = 0; level < place.levelsCount(); ++level) {
                if (!place.GetLevel(level).isOpen) continue;
                for (int slot = 0; slot < LevelData::slots; ++slot) {
                    const TaskData* const task = place.GetLevel(level).GetActiveTask(slot);
                    if (!task || task->isCompleted) continue;
                    // Tuples compare from the left: fewest tries, then the lower slot, then the
                    // newer map through its negative number, then the lower level. Untried, map 2
                    // level 3 slot 0 gives {0, 0, -2, 3} and goes before {0, 0, -1, 0} of map 1,
                    // but also before {0, 1, -2, 0}, a second star on map 2.
                    const std::tuple effort{tries[{map, level, slot}], slot, -map, level};
                    if (effort >= least) continue;
                    least = effort;
                    best = {map, level, slot};
                }
            }
        }
        return best;
    }

    std::vector<Offer> Offers() const {
        using game::screens::SkinTrade;
        std::vector<Offer> offers;
        for (int id = 0; id < static_cast<int>(Skins().data.size()); ++id) {
            const BaseSkin& skin = Skins().data[id];
            // A skin is either for sale or, once opened, can be upgraded, so it makes one offer at
            // most. The lambdas keep the id, not the reference.
            if (skin.skinType == SkinType::Buy) offers.push_back({skin.skinCost, 0, [id] { SkinTrade::TryBuy(id); }});
            if (skin.skinType != SkinType::Opened || skin.IsMaxLevel()) continue;
            offers.push_back({skin.GetCurrentLevel().zubosToNextLevel, skin.GetCurrentLevel().hardToNextLevel, [id] { SkinTrade::TryUpgrade(id); }});
        }
        for (const BoosterParameters* const each : Boosters()) {
            const BoosterType type = each->type;
            // Has to be asked before the line below, which reads the level after the current one:
            // at index 2 it looks up 3, and the highest level has no next.
            if (!BoostersController::IsBoosterOpened(type) || BoostersController::IsBoosterLevelMax(type)) continue;
            const auto& next = *each->configs.at(BoostersController::GetBoosterLevelIndex(type) + 1);
            const game::money::Price price{next.upgradePriceSoft, next.upgradePriceHard};
            // The upgrade is given only if Pay succeeds, and for the price that was compared in
            // Spend, as the lambda holds its own copy.
            offers.push_back({price.coins, price.gems, [type, price] {
                if (game::money::Pay(price)) BoostersController::UpgradeBooster(type);
            }});
        }
        return offers;
    }

    void TakeWhatWasReached() {
        Earn("daily tasks", &Owner::TakeWhatTasksPay);
        Earn("medals", &Owner::TakeWhatMedalsPay);
        Earn("levels", [] {
            for (int map = 0; map < MapsDataBase::mapsCount(); ++map) TakeWhatLevelsPay(map);
        });
        Earn("the pass", [] {
            BattlePassModel& pass = BattlePassModel::Current();
            for (const auto& stage : pass.stages) {
                pass.ClaimFree(*stage);
                pass.ClaimVip(*stage);
            }
        });
    }

    static void TakeWhatTasksPay() {
        // Comes first, so that the claims below meet the tasks of the current day.
        DailyTasks::TryGenerateNewTasks();
        for (const auto& task : DailyTasks::dailyTasks()) DailyTasks::ClaimReward(task.slot());
        DailyTasks::ClaimMainReward();
    }

    static void TakeWhatMedalsPay() {
        for (int group = 0; group < AchievementController::groupsCount(); ++group) {
            for (auto& medal : AchievementController::GetProgresses(group)) {
                // One medal may have several rewards waiting; they are taken until TakeReward has
                // none.
                while (Give(AchievementController::TakeReward(medal))) {}
            }
        }
    }

    static void TakeWhatLevelsPay(int map) {
        MapData& place = MapsDataBase::GetMap(map);
        // A closed map ends the loop before its first level.
        for (int level = 0; place.isOpen && level < place.levelsCount(); ++level) {
            for (int slot = 0; slot < LevelData::slots; ++slot) Give(place.GetLevel(level).TakeReward(slot));
            Give(place.TakeLevelReward(level));
        }
    }

    // Tells whether there was a reward, which the loop over medals needs in order to stop.
    static bool Give(const std::optional<game::progress::Reward>& reward) {
        if (reward) game::rewards::BonusOf(*reward)->ClaimPaid();
        return reward.has_value();
    }

    Player& player;
    std::string skill;
    std::map<std::tuple<int, int, int>, int> tries;  // by map, level and slot
    std::map<std::string, int> seen;
};

void PlayDays(const std::string& skill, int rounds, unsigned seed, const std::filesystem::path& data) {
    Player player = StartAt(0, 0, seed, data, {{"IsShowComix", 1}, {"CountEnergy", 5}, {"IsNotFirstGame", 1}});
    player.Do(ParseLine("rate 30"));
    Owner owner(player, skill);
    owner.Do("date 2026-03-01 09:00");
    owner.GoToMap();
    // The answer is dropped: what he owns at the start is marked as seen and doesn't show up as
    // news on day 1.
    owner.TakeNews();
    fmt::print("day   coins got    gems got  energy  stars  waited  new\n");
    for (int day = 1; day <= days; ++day) {
        const int coins = Money::softMoney->count(), gems = Money::hardMoney->count();
        owner.minutesWithoutEnergy = owner.spentCoins = owner.spentGems = 0;
        owner.coinsFrom.clear();
        for (int round = 0; round < rounds; ++round) {
            owner.Earn("rounds", [&] { owner.PlayRound(); });
            // With 4 rounds, gifts and spending follow rounds 0 and 3; with a single round they
            // come once, as it is both first and last.
            if (round != 0 && round != rounds - 1) continue;  // what comes daily, and again in the evening
            owner.TakeGifts();
            owner.Spend();
            if (round == 0) owner.Do("date +8:00");
        }
        const int coinsNow = Money::softMoney->count(), gemsNow = Money::hardMoney->count();
        // What he got is the change of the balance plus what he spent: from 500 coins to 450 with
        // 300 spent makes 250.
        fmt::print("{:>3} {:>7} {:>5} {:>5} {:>3} {:>7} {:>6} {:>7}  {} (coins from {})\n", day, coinsNow,
                   coinsNow - coins + owner.spentCoins, gemsNow, gemsNow - gems + owner.spentGems, game::money::GameEnergy::Count(),
                   game::money::Stars::global->count(), owner.minutesWithoutEnergy, fmt::join(owner.TakeNews(), ", "), owner.BestSource());
        // Shows the row at once, and keeps it from being lost in the buffer if the process leaves
        // by _exit, which flushes nothing.
        std::fflush(stdout);
        // With the 8 hours after the first round this makes 22; time spent waiting for energy
        // comes on top, so the hour at which a day starts can shift.
        owner.Do("date +14:00");
    }
}

}

int PlayMonth(const std::vector<std::string>& words) {
    const std::string skill = !words.empty() ? words[0] : "average";
    const int rounds = words.size() > 1 ? static_cast<int>(ToNumber(words[1])) : 4;
    // Checked before PlayApart, so a misspelt skill is reported right here and not from within a
    // round.
    if (!FindSkill(skill)) throw Failure("nobody plays like a " + skill);
    // The 0 that comes back is not looked at; the table has been printed by then.
    PlayApart<int>(1, [&](unsigned seed, const std::filesystem::path& data) {
        PlayDays(skill, rounds, seed, data);
        return 0;
    });
    return 0;
}

}
