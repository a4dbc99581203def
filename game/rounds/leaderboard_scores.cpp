/*
 * Writes the sorted scores into the lines of the leaderboard. The first five lines belong to the
 * best five, the sixth to the player if he is further down, and what is left over is emptied. The
 * caller has to sort the entries, best first, since the index is taken as the place.
 */
#include "game/rounds/leaderboard_scores.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/interface/text.h"
#include "game/rounds/local_information.h"
#include "game/rounds/player_control.h"
#include "game/shell/additional_settings.h"
#include "game/shell/application_controller.h"

namespace game::rounds {

using Entry = HoleTable<int>::Entry;

namespace {

constexpr int topLines = 5;

void Fill(const LeaderboardScoreLine& line, int place, const Entry& entry, engine::Color color) {
    line.number().SetText(fmt::format("{}.", place + 1));
    // A hole that no longer exists leaves its name blank but keeps place and score.
    line.nick().SetText(entry.hole ? entry.hole->getGameObject().name : "");
    line.score().SetText(std::to_string(entry.value));
    // Set on each call, because a line that was the player's last time may show somebody else now.
    for (engine::Text* text : {&line.number(), &line.nick(), &line.score()}) text->SetTint(color);
}

void Empty(const LeaderboardScoreLine& line) {
    for (engine::Text* text : {&line.number(), &line.nick(), &line.score()}) text->SetText("");
}

}

void LeaderboardScoreLine::Describe(engine::Fields<LeaderboardScoreLine>& fields) {
    fields("number", &LeaderboardScoreLine::_number).Required();
    fields("nick", &LeaderboardScoreLine::_nick).Required();
    fields("score", &LeaderboardScoreLine::_score).Required();
}

void LeaderboardScores::Describe(engine::Fields<LeaderboardScores>& fields) {
    fields("scoreLines", &LeaderboardScores::_scoreLines).Required();
}

void LeaderboardScores::Show(const std::vector<Entry>& sorted) {
    const shell::AdditionalSettingsContainer& settings = *shell::ApplicationController::settingsContainer;
    const IEatable* const player = LocalInformation::player.Get();
    const int count = static_cast<int>(sorted.size());
    // Counts from 0. Without a player, or if he isn't listed, it equals count, and no line below
    // takes it for his.
    const int place = static_cast<int>(std::ranges::find_if(sorted, [&](const Entry& entry) { return player && entry.hole == player; }) - sorted.begin());
    for (int i = 0; i < scoresCount(); ++i) {
        const LeaderboardScoreLine& line = GetLine(i);
        if (i < topLines && i < count) {
            const engine::Color own = i == 0 ? settings.onFirstPlacePlayerColor : settings.onOtherPlacesPlayerColor;
            Fill(line, i, sorted[i], i == place ? own : engine::Color(1));
        } else if (i == topLines && place >= topLines && place < count) {
            Fill(line, place, sorted[place], settings.onOtherPlacesPlayerColor);
        } else {
            Empty(line);
        }
    }
}

}
