#include "game/modes/vip.h"

#include <algorithm>

#include "engine/storage/preferences.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/ranking.h"
#include "game/services/analytics_controller.h"
#include "utilities/types/enum_name.h"

namespace game::modes {

using engine::Calendar;
using rounds::LocalInformation;
using std::chrono::days;

namespace {

constexpr engine::Preference<int> triesLeft{"VIPTries", 0, 0, 100};
constexpr engine::Preference<int> triesDay{"VIPTriesDay", 0};  // the last one that has brought some, as a number

std::string GamesCountKey(int variant) { return fmt::format("VIPEventGamesCount_{}", variant); }

}

int VIPModePrefs::LoadGamesCount(int eventId) { return std::max(engine::Preferences::GetInt(GamesCountKey(eventId)), 0); }
void VIPModePrefs::SaveGamesCount(int eventId, int value) { engine::Preferences::SetInt(GamesCountKey(eventId), value); }

void VIPGameModeHandler::OnPlayerScoreAddReaction(rounds::PlayerControl& player) {
    player.AddPercent();
    if (LocalInformation::CalculatePercent() > LocalInformation::UNLIMITED_COMPLETE_PERCENT) Decide();
}

void VIPGameModeHandler::OnTimerEnd(rounds::GameManager& gameManager) {
    const bool isFirst = rounds::Ranking::GetFirstPlace(LocalInformation::round.scores) == LocalInformation::player.Get();
    isFirst ? ZubosGameModeHandler::OnTimerEnd(gameManager) : Lose();
}

void VIPGameModeHandler::OnStopGameReaction(rounds::GameManager&) {
    ShowFound();
    const int variant = static_cast<int>(shell::GameModeExtension::ConvertToZubosEvent(type()));
    const int games = VIPModePrefs::LoadGamesCount(variant) + 1;
    VIPModePrefs::SaveGamesCount(variant, games);
    SendFound("VIPEvent", games);
}

int VIPTriesSource::triesCount() {
    const int today = static_cast<int>(engine::DayNumber(Calendar::now()).count());
    const int aDay = rounds::EventModesContainer::LoadFromResources().vipTriesADay;
    if (today > triesDay.Get()) triesLeft.Set(aDay);
    triesDay.Set(today);  // also if the clock was ahead and has been put right: tomorrow brings new ones
    return std::min(triesLeft.Get(), aDay);
}

void VIPTriesSource::SpendTry() { triesLeft.Set(std::max(triesCount() - 1, 0)); }

void VIPTriesSource::GiveTryBack() { triesLeft.Set(triesCount() + 1); }

// Midnight after the day that has brought the last ones: with a clock that was set back, that is farther away.
engine::TimeSpan VIPTriesSource::TimeToNextTries() { return days(triesDay.Get() + 1) - Calendar::now().time_since_epoch(); }

}
