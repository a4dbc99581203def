/*
 * Fills texts, bars and labels at the moment their object is enabled, mostly from the round kept
 * in LocalInformation. Nothing here runs each frame, so a value that changes while an object stays
 * on is seen only after the object is enabled again. The LeaderText family shares one OnEnabled
 * and differs only in Value; the other components write their own texts and images.
 */
#include "game/older/round_counters.h"

#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/localisation/grammar.h"
#include "engine/tweens/transform_tweens.h"
#include "game/money/stars.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/show_score_text.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/game_modes.h"

namespace game::older {

using rounds::LocalInformation;

namespace {

// Gives 0 while no player is known, so the counters can be shown outside a round.
int OfPlayer(const rounds::HoleTable<int>& table) { return LocalInformation::player ? table.Get(*LocalInformation::player) : 0; }

// A page of samples has no place that is played.
float BestPercent() { return LocalInformation::round.place ? rounds::ShowScoreText::BestPercent() : 0; }

}

int WinnerOfTwo() {
    // The end is tested first because the other tests read through it. A round without an end
    // gives 0, the same as a tie, so ShowPvpWinLabel then shows its tie label.
    const auto& end = LocalInformation::round.end;
    return !end || end->isTie ? 0 : end->isLost() ? -1 : 1;
}

// The number of dots is fixed, so a longer value makes the whole text longer.
void LeaderText::OnEnabled() { object.Get<engine::Text>()->SetText("....................." + Value()); }

std::string ShowPoints::Value() const { return std::to_string(OfPlayer(LocalInformation::round.scores)); }
std::string ShowKills::Value() const { return std::to_string(OfPlayer(LocalInformation::round.enemiesKills)); }
// Without a timer the value is empty and only the dots remain.
std::string ShowTime::Value() const { return LocalInformation::display.actionTimer ? LocalInformation::display.actionTimer->text() : ""; }
std::string ShowPlace::Value() const {
    const auto& rules = LocalInformation::round.rules;
    return rules ? rules->GetPlaceText() : "";
}

void ShowPercent::Describe(engine::Fields<ShowPercent>& fields) {
    fields("fitter", &ShowPercent::fitter).Required();
    fields("bestFitter", &ShowPercent::bestFitter).Required();
    fields("text", &ShowPercent::text).Required();
}

void ShowPercent::OnEnabled() {
    // Percent runs on a scale of 100: 42 goes to PercentText as it is, but to the image as a fill
    // of 0.42.
    const float percent = LocalInformation::CalculatePercent();
    const std::string words = engine::PercentText(percent);
    // The object's own text gets the bare number, the referenced one the number with dots before
    // it.
    object.Get<engine::Text>()->SetText(words);
    text->SetText("....................." + words);
    fitter->SetFill(percent / 100);
    bestFitter->SetFill(BestPercent() / 100);
}

void SetPositionForBestPercent::OnEnabled() {
    // A best of 0 puts the mark at -160, 50 at -160 + 255 = 95, and 100 at 350. The height set in
    // the layout is kept.
    constexpr float start = -160, length = 510;
    auto& place = *object.Get<engine::Rectangle>();
    place.SetAnchoredPosition({start + BestPercent() / 100 * length, place.AnchoredPosition().y});
}

void ShowPvpWinLabel::Describe(engine::Fields<ShowPvpWinLabel>& fields) {
    fields("winLabel", &ShowPvpWinLabel::winLabel).Required();
    fields("loseLabel", &ShowPvpWinLabel::loseLabel).Required();
    fields("tieLabel", &ShowPvpWinLabel::tieLabel).Required();
}

void ShowPvpWinLabel::OnEnabled() {
    // The three tests split one number, so exactly one label is on. Each call sets all three,
    // which clears what an earlier round has left.
    tieLabel->SetActive(WinnerOfTwo() == 0);
    winLabel->SetActive(WinnerOfTwo() > 0);
    loseLabel->SetActive(WinnerOfTwo() < 0);
}

void ShowStarsCount::OnEnabled() { object.Get<engine::Text>()->SetText(std::to_string(money::Stars::global->count())); }

void ShowPregameBoosters::Describe(engine::Fields<ShowPregameBoosters>& fields) {
    fields("vibrato", &ShowPregameBoosters::vibrato).Range(0, 100);
    fields("elast", &ShowPregameBoosters::elast).Range(0, 1);
}

void ShowPregameBoosters::OnEnabled() {
    constexpr float rows[] = {0.3f, 0.4f, 0.5f};  // seconds until three of them hop; the last is for all further ones
    // Children 0 to 2 wait 0.3 seconds, 3 to 5 wait 0.4, and from 6 on 0.5. The min keeps the
    // index inside the array: child 10 would give 3 and gets 2.
    for (std::size_t i = 0; i < object.Children().size(); ++i) {
        PunchScale(object.Children()[i]->transform, {0.1f, 0.1f, 0}, 0.3f, {.perSecond = vibrato, .back = elast})
            .After(rows[std::min<std::size_t>(i / 3, 2)])
            .With(engine::Ease::QuadOut)
            .Unscaled();
    }
}

void MatchStatusDisplay::Describe(engine::Fields<MatchStatusDisplay>& fields) {
    fields("modeName", &MatchStatusDisplay::modeName).Required();
    fields("modeDescription", &MatchStatusDisplay::modeDescription).Required();
    fields("gameMode", &MatchStatusDisplay::gameMode);
}

void MatchStatusDisplay::OnEnabled() {
    const shell::GameModeExtension::Terms terms = shell::GameModeExtension::GetModeTerm(gameMode);
    modeName->SetTerm(terms.name);
    modeDescription->SetTerm(terms.description);
}

}
