/*
 * Writes a sorted list of holes into a fixed set of lines. LeaderboardScores finds the player's
 * place and picks an entry for each line; LeaderboardScoreLine fills in the texts or clears
 * itself. The place is kept between calls, so that a climb can be told from a fall.
 */
#include "game/rounds/display/leaderboard_scores.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/interface/text.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/game_modes.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"

namespace game::rounds {

using Entry = HoleTable<int>::Entry;

namespace {

constexpr int topLines = 5;

// The player has overtaken somebody.
void Cheer(LeaderboardScoreLine& line) {
    // A punch that still runs is brought to its end first, or the new one would start from a
    // swollen scale.
    engine::Tweens::Complete(line.transform);
    PunchScale(line.transform, engine::Vec3(0.16f), 0.4f);
}

}

void LeaderboardScoreLine::Describe(engine::Fields<LeaderboardScoreLine>& fields) {
    fields("number", &LeaderboardScoreLine::_number).Required();
    fields("nick", &LeaderboardScoreLine::_nick).Required();
    fields("score", &LeaderboardScoreLine::_score).Required();
    fields("ownMark", &LeaderboardScoreLine::_ownMark);
    fields("crown", &LeaderboardScoreLine::_crown);
}

void LeaderboardScoreLine::Show(int place, const Entry& entry, const engine::Color* ownColor) {
    object.SetActive(true);
    _number->SetText(fmt::format("{}.", place + 1));
    _nick->SetText(entry.hole ? entry.hole->getGameObject().name : "");
    _score->SetText(std::to_string(entry.value));
    // Lines are reused for other holes, so white has to undo an earlier own colour.
    for (const auto& text : {_number, _nick, _score}) text->SetTint(ownColor ? *ownColor : engine::Color(1));
    if (_ownMark) _ownMark->SetActive(ownColor);
    // A line without a crown keeps its number, even in first place.
    if (!_crown) return;
    _crown->SetActive(place == 0);
    _number->object.SetActive(place != 0);
}

void LeaderboardScoreLine::Clear() {
    for (const auto& text : {_number, _nick, _score}) text->SetText("");
    object.SetActive(false);  // the board gets shorter
}

void LeaderboardScores::Describe(engine::Fields<LeaderboardScores>& fields) {
    fields("title", &LeaderboardScores::_title).Required();
    fields("scoreLines", &LeaderboardScores::_scoreLines).Required();
}

void LeaderboardScores::OnEnabled() { _title->SetTerm(shell::GameModes::LookOf(LocalInformation::round.mode()).counts); }

void LeaderboardScores::Show(std::span<const Entry> sorted) {
    const IEatable* const player = LocalInformation::player.Get();
    const auto own = std::ranges::find_if(sorted, [&](const Entry& entry) { return player && entry.hole == player; });
    // If the player isn't in the list, place equals count, an index that must not be read.
    const int place = static_cast<int>(own - sorted.begin()), count = static_cast<int>(sorted.size());
    const shell::AdditionalSettingsContainer& settings = *shell::ApplicationController::run.settingsContainer;
    const engine::Color& ownColor = place == 0 ? settings.onFirstPlacePlayerColor : settings.onOtherPlacesPlayerColor;
    for (int i = 0; i < scoresCount(); ++i) {
        // Below the best there is a line for a player who isn't among them.
        const int shown = i < topLines ? i : i == topLines && place >= topLines ? place : count;
        if (shown < count) GetLine(i).Show(shown, sorted[shown], shown == place ? &ownColor : nullptr);
        else GetLine(i).Clear();
        // The kept place starts at 0, so the first showing can't cheer.
        if (shown == place && place < _playersPlace) Cheer(GetLine(i));
    }
    _playersPlace = place;
}

}
