/*
 * Fills a two-sided bar and its captions for a duel. SetScores takes the rival from the kill table
 * of the round and the points from the table it is given, then splits the bar so that the two
 * fills add up to one. SetWinner only moves or hides the crown and leaves the fills alone.
 * LocalInformation::player has to be there before SetScores is called, as it is used unchecked.
 */
#include "game/rounds/display/pvp_points_bar_controller.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"

namespace game::rounds {

namespace {

void Show(engine::Text& text, std::string_view term, const std::string& parameter) {
    text.SetParameter("$", parameter);
    text.SetTerm(term);
}

}

void PvpPointsBarController::Describe(engine::Fields<PvpPointsBarController>& fields) {
    fields("playerFill", &PvpPointsBarController::PlayerFill).Required();
    fields("enemyFill", &PvpPointsBarController::EnemyFill).Required();
    fields("playerNameText", &PvpPointsBarController::PlayerNameText).Required();
    fields("playerLevelText", &PvpPointsBarController::PlayerLevelText).Required();
    fields("enemyNameText", &PvpPointsBarController::EnemyNameText).Required();
    fields("enemyLevelText", &PvpPointsBarController::EnemyLevelText).Required();
    fields("winnerCrown", &PvpPointsBarController::WinnerCrown).Required();
}

void PvpPointsBarController::SetScores(const HoleTable<int>& localScores) {
    // Without a rival the enemy's level reads 1 and the enemy's name keeps the text it had.
    const Round& round = LocalInformation::round;
    // The first that came into the round after the player.
    const engine::Ref<IEatable> rival = round.enemiesKills.Count() > 1 ? (round.enemiesKills.begin() + 1)->hole : nullptr;

    Show(*PlayerNameText, "Round/You", LocalInformation::player->object.name);
    // Levels count from 0 in the round and from 1 on the screen.
    Show(*PlayerLevelText, "Round/DuelLevel", std::to_string(round.playerLevel() + 1));
    Show(*EnemyLevelText, "Round/DuelLevel", std::to_string(rival ? round.enemiesLevels.Get(*rival) + 1 : 1));
    if (rival) EnemyNameText->SetText(rival->getGameObject().name);

    if (localScores.Count() < 2) {
        PlayerFill->SetFill(0);
        EnemyFill->SetFill(0);
    } else if (rival) {
        constexpr int fewPoints = 20;  // until somebody has as many, a bite moves the bar only a little
        const int own = localScores.Get(*LocalInformation::player), other = localScores.Get(*rival);
        // fewPoints also keeps this above zero, so that 0 against 0 can be divided and gives an
        // even bar.
        const auto whole = static_cast<float>(std::max({own, other, fewPoints}));
        const float lead = std::clamp(static_cast<float>(own - other), -whole, whole);
        // Half the bar is a draw, and the factor leaves the loser a sliver of 0.005. With 5
        // against 2, whole is 20 and the share 3 / 20 * 0.495 + 0.5 = 0.574; with 30 against 10 it
        // is 0.83.
        const float share = lead / whole * 0.495f + 0.5f;
        PlayerFill->SetFill(share);
        EnemyFill->SetFill(1 - share);
    }
}

void PvpPointsBarController::SetWinner(int side) {
    WinnerCrown->object.SetActive(side != 0);
    if (side == 0) return;
    engine::Rectangle& crown = WinnerCrown->Rect();
    // Side 1 puts the crown at x = -288, side -1 at 288; its height stays as laid out.
    crown.SetAnchoredPosition({-288.0f * static_cast<float>(side), crown.AnchoredPosition().y});
}

}
