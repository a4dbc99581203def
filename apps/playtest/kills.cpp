#include "apps/playtest/kills.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <csignal>
#include <iostream>
#include <random>
#include <thread>

#include <fmt/format.h>

#include "apps/playtest/play_apart.h"
#include "apps/playtest/settings.h"
#include "apps/playtest/whole_rounds.h"
#include "engine/log/log.h"
#include "engine/storage/file_store.h"
#include "engine/storage/preferences.h"
#include "game/boosters/boosters_controller.h"
#include "game/events/cycle/event_kinds.h"
#include "game/events/cycle/event_starter.h"
#include "game/modes/vip.h"
#include "game/money/game_energy.h"
#include "game/money/money.h"
#include "game/money/stars.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/progress/location_tasks_refresh.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/saving/save_service.h"
#include "game/skins/skins_data_base.h"
#include "utilities/types/enum_name.h"

namespace playtest {

namespace {

using namespace std::chrono_literals;
using engine::Preferences;
using engine::Storage;

// All that can be paid or given, and the marks of what was taken.
struct Belongings {
    int coins = 0, gems = 0, energy = 0, stars = 0, boosters = 0, boosterLevels = 0, skins = 0, places = 0, tasks = 0, medals = 0, marks = 0;
    auto operator<=>(const Belongings&) const = default;
};

int RewardsTakenOf(int level) {
    int taken = 0;
    for (int slot = 0; slot < game::progress::LevelData::slots; ++slot) {
        const auto* const task = game::progress::MapsDataBase::GetMap(0).GetLevel(level).GetActiveTask(slot);
        taken += task && task->isRewardGot;
    }
    return taken;
}

Belongings Look() {
    using game::boosters::BoostersController;
    using game::progress::MapsDataBase;
    using game::saving::SaveService;
    Belongings now;
    now.coins = game::money::Money::softMoney->count();
    // Is offered until it is taken.
    if (const auto waiting = game::progress::LocationTasksRefresh::GetWaitingBonus()) now.coins += waiting->coins;
    now.gems = game::money::Money::hardMoney->count() + game::rewards::PaidReward::OwedGems();
    now.energy = game::money::GameEnergy::Count();
    now.stars = game::money::Stars::global->count();
    for (int i = 0; i < 15; ++i) {
        const auto type = static_cast<game::shell::BoosterType>(i);
        now.boosters += BoostersController::GetBoostersCount(type) * (i + 1);
        now.boosterLevels += Preferences::GetInt("_BOOSTER_LEVEL_INDEX_" + utilities::types::EnumName(type).ToString());
    }
    for (const game::skins::BaseSkin& skin : game::skins::SkinsDataBase::LoadFromResources().data) {
        now.skins += skin.skinType == game::skins::SkinType::Opened ? 100 + skin.level : 0;
    }
    for (int map = 0; map < MapsDataBase::mapsCount(); ++map) now.places += MapsDataBase::GetMap(map).isOpen ? 1 << map : 0;
    now.tasks = MapsDataBase::GetMap(0).completeTasksCount;
    for (int level = 0; level < MapsDataBase::GetMap(0).levelsCount(); ++level) now.tasks += 100 * RewardsTakenOf(level);
    for (int group = 0; group < game::progress::AchievementController::groupsCount(); ++group) {
        for (auto& medal : game::progress::AchievementController::GetProgresses(group)) now.medals += medal.GetClosestUnclaimedStage();
    }
    std::string marks = Preferences::GetString("Daily_ClaimStatuses");
    for (const char* const key : {"BonusSpinCount", "IapBonusClaimed", "_TASKS_REFRESH_COUNT_0", "tutorialTaskState_0"})
        marks += fmt::format(" {}", Preferences::GetInt(key));
    marks += fmt::format(" {}", Preferences::GetBool("IsGotInsta"));
    marks += fmt::format(" {}", Preferences::GetString("GiftTime") > "<DateTime Y='2026' M='3' D='1' h='12");
    for (const auto event : {game::shell::GameModeTypes::EventOddityFarm, game::shell::GameModeTypes::EventZubosCastle}) {
        const auto* const progress = game::events::EventKind::Of(event).progress;
        if (progress) marks += fmt::format(" {} {}", progress->IsClaimed(0), progress->IsGiftClaimed());
        marks += fmt::format(" {}", (game::events::EventStarter::CooldownLeft(event) > engine::TimeSpan(0)));
    }
    marks += fmt::format(" {}", game::modes::VIPTriesSource::triesCount());
    for (const char* const key : {"Stage_0_IsClaimedFree", "Stage_0_IsClaimedVip"}) marks += fmt::format(" {}", SaveService::Load(false, key, "BattlePass"));
    now.marks = static_cast<int>(std::hash<std::string>()(marks) % 1'000'000);
    return now;
}

std::string TextOf(const Belongings& each) {
    return fmt::format("{} coins, {} gems, {} energy, {} stars, boosters {}, their levels {}, skins {}, places {}, tasks {}, medals {}, marks {}",
                       each.coins, each.gems, each.energy, each.stars, each.boosters, each.boosterLevels, each.skins, each.places, each.tasks,
                       each.medals, each.marks);
}

// Between the game and whoever kills it.
struct Shared {
    std::atomic<int> frames;  // since the payment; -1 before it
    std::array<Belongings, 2> seen;  // by the frame's number, so that the last whole one can be read
    std::atomic<bool> isOver;
    Belongings before;
};

enum class Disk { AsItIs, Slow, Full };
constexpr const char* diskNames[] = {"", "slow disk", "full disk"};

// What the journal keeps reaches the system's memory; only the rest meets the disk.
void Make(Disk disk) {
    if (disk == Disk::AsItIs) return;
    if (disk == Disk::Full) (void)!freopen("/dev/null", "w", stdout);  // its warnings are meant
    Storage::SetWatcher([disk](Storage::Call call) {
        if (call == Storage::Call::Keep || call == Storage::Call::Open) return true;
        if (disk == Disk::Full) return call != Storage::Call::Write;
        std::this_thread::sleep_for(call == Storage::Call::Flush ? 150ms : 10ms);
        return true;
    });
}

struct Scene {
    std::string name;
    Settings settings;
    std::vector<Line> way, payment;
};

Scene ReadScene(const std::filesystem::path& file) {
    Scene scene{file.stem(), {}, {}, {}};
    bool isPaid = false;
    for (const Line& line : ReadScript(file)) {
        if (line.words[0] == "pay") isPaid = true;
        else if (isPaid || !Prepare(line, scene.settings)) (isPaid ? scene.payment : scene.way).push_back(line);
    }
    return scene;
}

[[noreturn]] void PlayUntilKilled(const Scene& scene, Disk disk, Shared& shared) {
    try {
        engine::DateTime date = scene.settings.date;
        Player player = StartGame(scene.settings, date);
        for (const Line& line : scene.way) player.Do(line);
        engine::FileStore::FinishAll();
        shared.before = shared.seen[0] = Look();
        Make(disk);
        shared.frames = 0;
        player.onFrame = [&] {
            const int next = shared.frames + 1;
            shared.seen[next % 2] = Look();
            shared.frames = next;
        };
        for (const Line& line : scene.payment) player.Do(line);
        shared.isOver = true;
        Storage::SetWatcher({});
    } catch (const std::exception& failure) {
        std::cerr << scene.name << ": " << failure.what() << std::endl;
        _exit(1);
    }
    _exit(0);
}

struct Outcome {
    Belongings before, seen, after;
    int frame;
    bool isPlayed;
};

// The game dies in this frame, or somewhat later: at any moment within one.
Outcome PlayAndDie(const Scene& scene, Disk disk, int frame, std::chrono::microseconds later, const std::filesystem::path& data) {
    Scene here = scene;
    here.settings.data = data;
    void* const memory = mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    Shared& shared = *new (memory) Shared{};
    shared.frames = -1;
    const pid_t game = fork();
    if (game == 0) PlayUntilKilled(here, disk, shared);
    int status = 0;
    while (shared.frames < frame && waitpid(game, &status, WNOHANG) == 0) std::this_thread::sleep_for(50us);
    std::this_thread::sleep_for(later);
    kill(game, SIGKILL);
    waitpid(game, &status, 0);
    Outcome outcome{shared.before, shared.seen[std::max(shared.frames.load(), 0) % 2], {}, shared.frames, shared.frames >= frame || shared.isOver};
    if (!outcome.isPlayed) return outcome;

    here.settings.preferences.clear();
    if (disk == Disk::Full) Make(disk);  // nobody has tidied up meanwhile
    engine::DateTime date = here.settings.date + std::chrono::minutes(1);
    Player player = StartGame(here.settings, date);
    player.Do(ParseLine("wait until text \"Map\" 20"));
    outcome.after = Look();
    return outcome;
}

}

int Kill(const std::vector<std::string>& words) {
    const int count = words.empty() ? 0 : static_cast<int>(ToNumber(words[0]));
    if (count < 1 || words.size() < 2) throw Failure("kills COUNT SCRIPT...");
    engine::Log::ShowInformation(false);
    std::vector<Scene> scenes;
    for (std::size_t i = 1; i < words.size(); ++i) scenes.push_back(ReadScene(words[i]));

    // What each of them comes to when nobody is killed before the end.
    constexpr int never = 1'000'000;
    struct Whole { int scene; Outcome outcome; };
    std::vector<Outcome> whole(scenes.size());
    for (const Whole& each : PlayApart<Whole>(static_cast<int>(scenes.size()), [&](unsigned seed, const std::filesystem::path& data) {
             return Whole{static_cast<int>(seed) - 1, PlayAndDie(scenes[seed - 1], Disk::AsItIs, never, 0us, data)};
         })) whole[each.scene] = each.outcome;
    int faults = 0;
    for (std::size_t i = 0; i < scenes.size(); ++i) {
        if (whole[i].isPlayed && whole[i].before != whole[i].after) continue;
        fmt::print("{}: nothing was paid or given\n  {}\n", scenes[i].name, TextOf(whole[i].after));
        ++faults;
    }
    if (faults > 0) return 1;

    struct Kill { int scene; Disk disk; Outcome outcome; };
    const auto kills = PlayApart<Kill>(count, [&](unsigned seed, const std::filesystem::path& data) {
        const int scene = static_cast<int>(seed % scenes.size());
        const Disk disk = static_cast<Disk>(seed / scenes.size() % 3);
        std::mt19937 random(seed);
        // Most of the moments that matter are the first ones.
        const double share = std::uniform_real_distribution<double>()(random);
        const int frame = static_cast<int>(share * share * share * std::min(300, whole[scene].frame));
        return Kill{scene, disk, PlayAndDie(scenes[scene], disk, frame, std::chrono::microseconds(random() % 500), data)};
    });
    int kept = 0, untouched = 0;
    for (const Kill& each : kills) {
        const Outcome& outcome = each.outcome;
        const bool isKept = outcome.after == whole[each.scene].after;
        // A mark alone, such as a new day's, may be set anew.
        Belongings seen = outcome.seen;
        seen.marks = outcome.before.marks;
        const bool isUntouched = outcome.after == outcome.before && seen == outcome.before;
        if (isKept) ++kept;
        else if (isUntouched) ++untouched;
        if (outcome.isPlayed && (isKept || isUntouched)) continue;
        ++faults;
        fmt::print("{}, {} frame {}:\n  before {}\n  seen   {}\n  after  {}\n  wanted {}\n", scenes[each.scene].name, diskNames[static_cast<int>(each.disk)],
                   outcome.frame, TextOf(outcome.before), TextOf(outcome.seen), TextOf(outcome.after), TextOf(whole[each.scene].after));
    }
    fmt::print("{} kills: {} after the payment, {} before it, {} lost or doubled something\n", kills.size(), kept, untouched, faults);
    return faults == 0 && static_cast<int>(kills.size()) == count ? 0 : 1;
}

}
