/*
 * Fills the rows of the result and keeps the best values in Preferences. Enabling the component
 * asks the rules of the round which rows apply; for each of them a helper compares the value with
 * the stored best, stores a better one, and only then reads the best back for the row. Bests are
 * kept apart by location and mode. The round must still hold its scores and its end at that
 * moment.
 */
#include "game/rounds/display/show_score_text.h"

#include <fmt/format.h>

#include "engine/interface/text.h"
#include "engine/localisation/grammar.h"
#include "engine/objects/object.h"
#include "engine/storage/preferences.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/clock_text.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using engine::Preferences;
using shell::ApplicationController;
using Keys = shell::PlayerPrefsController;
using utilities::types::EnumName;

namespace {

// The same entry has a best of its own for each pair of place and mode. The names are part of the
// key, so a change to either leads to another key and the old best is no longer found.
std::string KeyOf(const char* entry) {
    const Round& round = LocalInformation::round;
    return fmt::format("{}/{}/{}", EnumName(round.place->location).ToString(), EnumName(round.mode()).ToString(), entry);
}

// True if it is a new best, which is stored.
bool Raise(const std::string& key, int reached) {
    // Equalling the best is not a new one.
    if (reached <= Preferences::GetInt(key)) return false;
    Preferences::SetInt(key, reached);
    return true;
}

std::string MinutesOf(int seconds) { return shell::ClockText(std::chrono::seconds(seconds)); }

void ShowCount(ScoresObjectsContainer& row, const char* entry, int reached) {
    const std::string key = KeyOf(entry);
    // Must come before the best is read: with 9 stored and 12 reached, the row gets 12 for both.
    const bool isNew = Raise(key, reached);
    row.Show(std::to_string(reached), std::to_string(Preferences::GetInt(key)), isNew);
}

void ShowPlace(ScoresObjectsContainer& row) {
    constexpr int worst = 15;
    const std::string key = KeyOf(Keys::BestPlace);
    // Read through end unchecked, so the round has to be decided first.
    const int place = LocalInformation::round.end->place;
    // Here less is better. With nothing stored, 15 stands in: place 14 is a new best, place 15 is
    // not and stores nothing.
    const bool isNew = place < Preferences::GetInt(key, worst);
    if (isNew) Preferences::SetInt(key, place);
    row.Show(std::to_string(place), std::to_string(Preferences::GetInt(key, worst)), isNew);
}

void ShowPercent(ScoresObjectsContainer& row) {
    const std::string key = KeyOf(Keys::BestPercent);
    const float percent = LocalInformation::CalculatePercent();
    const bool isNew = percent > Preferences::GetFloat(key);
    if (isNew) Preferences::SetFloat(key, percent);
    row.Show(engine::PercentText(percent), engine::PercentText(Preferences::GetFloat(key)), isNew);
}

// A best under a minute gives way to any later time, and never counts as one: nobody eats a place so quickly.
void ShowTime(ScoresObjectsContainer& row) {
    constexpr float none = 600, least = 60;  // seconds
    const std::string key = KeyOf(Keys::BestTime);
    // Fractions are cut off: 185.9 seconds count as 185.
    const int seconds = static_cast<int>(LocalInformation::round.roundTime);
    const float best = Preferences::GetFloat(key, none);
    // With 45 stored, a later 200 is taken as a first time: it is stored although it is longer,
    // and the row doesn't call it new.
    const bool isFirst = !Preferences::Has(key) || best < least;
    const bool isNew = !isFirst && static_cast<float>(seconds) < best;
    if (isFirst || (isNew && seconds > least)) Preferences::SetFloat(key, static_cast<float>(seconds));
    row.Show(MinutesOf(seconds), MinutesOf(static_cast<int>(Preferences::GetFloat(key, none))), isNew);
}

}

void ScoresObjectsContainer::Describe(engine::Fields<ScoresObjectsContainer>& fields) {
    fields("value", &ScoresObjectsContainer::value).Required();
    fields("best", &ScoresObjectsContainer::bestGO).Required();
    fields("new", &ScoresObjectsContainer::newGO).Required();
}

void ScoresObjectsContainer::Show(const std::string& reached, const std::string& best, bool isNew) {
    // Rows that the rules don't ask for are not touched, so they stay as they were laid out.
    object.SetActive(true);
    value->SetText(reached);
    bestGO->SetParameter("$", best);
    bestGO->SetTerm("Result/Best");
    // Either the old best or the sign for a new one is seen, as a new best would only repeat the
    // value.
    bestGO->object.SetActive(!isNew);
    newGO->SetActive(isNew);
}

void ShowScoreText::Describe(engine::Fields<ShowScoreText>& fields) {
    fields("place", &ShowScoreText::_place).Required();
    fields("kills", &ShowScoreText::_kills).Required();
    fields("points", &ShowScoreText::_points).Required();
    fields("percent", &ShowScoreText::_percent).Required();
    fields("time", &ShowScoreText::_time).Required();
}

void ShowScoreText::OnEnabled() {
    ApplicationController::run.backButtonStatus = shell::SystemButtonStatus::Win;
    const Round& round = LocalInformation::round;
    // Comparing and storing happen on enabling. A second time in the same round finds a count
    // already stored and no longer shows it as new.
    const ResultParts parts = LocalInformation::round.rules->resultParts();
    if (parts.place) ShowPlace(*_place);
    if (parts.kills) ShowCount(*_kills, Keys::BestKills, round.enemiesKills.Get(*LocalInformation::player));
    if (parts.points) ShowCount(*_points, Keys::BestScores, round.scores.Get(*LocalInformation::player));
    if (parts.percent) ShowPercent(*_percent);
    if (parts.time) ShowTime(*_time);
}

// Goes by the place and mode of the current round, so there must be one. After OnEnabled has shown
// the percent, this includes the current result.
float ShowScoreText::BestPercent() { return Preferences::GetFloat(KeyOf(Keys::BestPercent)); }

}
