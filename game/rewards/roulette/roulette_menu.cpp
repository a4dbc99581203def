/*
 * Runs the roulette window: it builds a strip of card objects from RouletteController's lists,
 * spins it, gives out the prize and deals new cards. A press goes through TrySpin, which checks
 * the cycle and the payment, to Spin, which counts the spin, picks the stopping point, slides the
 * strip and then calls OnWin and Mix. The flag isBlocked keeps Spin and Reload from overlapping,
 * and UpdateButtons draws the controls from it and RouletteCycle::NextSpin. The drawn lists live
 * outside the menu, so a film that ends after the window has gone can still take effect.
 */
#include "game/rewards/roulette/roulette_menu.h"

#include <algorithm>
#include <cmath>

#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/rectangle_tweens.h"
#include "engine/interface/sprite.h"
#include "engine/maths/random.h"
#include "engine/storage/preferences.h"
#include "engine/tweens/transform_tweens.h"
#include "game/money/money.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/money/price.h"
#include "game/money/top_bar_view.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/rewards/cards/bonus_card.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/rewards/roulette/spin_button.h"
#include "game/services/analytics_controller.h"
#include "game/services/analytics_tutorial.h"
#include "game/services/rs_prefs.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/rating/rate_us_shower.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/sound/feedback.h"

namespace game::rewards {

using engine::Random;
using engine::Rectangle;
using money::TopBarState;
using money::TopBarView;
using services::AnalyticsController;
using services::AnalyticsTutorial;
using shell::ApplicationController;
using shell::AudioSystemExtension;

namespace {

constexpr float cardStep = 211;  // units from one card of the strip to the next
constexpr int shownExamples = 8;
constexpr int besideMarker = 6;  // as many cards are in sight on each side of it, on the widest screens
constexpr int firstWinner = 20;  // so many cards run past before one may win
constexpr float isHeldUp = 1.6f;  // seconds, as long as the prize's animation

}

// TrySpin takes this price and SpinButton shows it, so both read it from here.
int RouletteMenu::HardPrice() { return services::RSPrefs::GetInt("thirdRouletteSpinPriceHard"); }

void RouletteMenu::Describe(engine::Fields<RouletteMenu>& fields) {
    fields("buttons", &RouletteMenu::buttons).Required();
    fields("newCards", &RouletteMenu::newCards).Required();
    fields("newCardsOffer", &RouletteMenu::newCardsOffer).Required();
    fields("close", &RouletteMenu::close).Required();
    fields("cardsGroup", &RouletteMenu::cardsGroup).Required();
    fields("marker", &RouletteMenu::marker).Required();
    fields("variantsGroup", &RouletteMenu::variantsGroup).Required();
    fields("info", &RouletteMenu::info).Required();
    fields("cardTemplate", &RouletteMenu::cardTemplate).Required();
    fields("frames", &RouletteMenu::frames).Required();
    fields("confetti", &RouletteMenu::confetti).Required();
    fields("prize", &RouletteMenu::prizeTemplate).Required();
    fields("spinDuration", &RouletteMenu::spinDuration).Range(0.1, 20);
    fields("spinEase", &RouletteMenu::spinEase).Required();
}

void RouletteMenu::OnStarted() {
    for (const auto& button : buttons) {
        button->button().clicked.AddFunction(this, [this, type = button->spinType()] { TrySpin(type); });
    }
    newCards->clicked.AddFunction(this, [this] {
        if (isBlocked) return;
        AnalyticsController::Send("ChangeVariants", "Status", "Reward");
        shell::GameADSUtility::TryShowReward([menu = engine::Ref(this)] {
            AnalyticsController::Send("Roulette", "Status", "ChangeVariants");
            AnalyticsTutorial::Send("Roulette_refresh_tutorial");
            // With the menu gone the cards are drawn without being shown. Show finds them later
            // and keeps them, as it draws only when there are none.
            menu ? menu->StartReloadingBonuses() : RouletteController::GetBonusInfo();
        });
    });
}

void RouletteMenu::Show() {
    WindowBehavior::Show();
    AnalyticsTutorial::Send("Roulette_open_tutorial");
    if (RouletteController::bonusTypes().empty()) RouletteController::GetBonusInfo();
    // Built anew at each opening, since the lists or what the player owns may have changed while
    // the window was closed.
    FillNewBonuses();
    SetBlocked(false);  // it may have been left while the cards were still being dealt anew
    StartRoutine(Watch());
}

void RouletteMenu::Hide() {
    WindowBehavior::Hide();
    AnalyticsTutorial::Send("Roulette_close_tutorial");
    if (TopBarView* const bar = TopBarView::Current()) bar->ApplyDefaultState(true);
    shell::RateUsShower::ShowFirstRateUs();
}

// The next free spin may come while the player looks on.
engine::Routine RouletteMenu::Watch() {
    for (;;) {
        co_await engine::RealSeconds(1);
        UpdateButtons();
    }
}

void RouletteMenu::UpdateButtons() {
    const SpinType next = RouletteCycle::NextSpin();
    for (const auto& button : buttons) button->UpdateVisual(next, isBlocked);
    const bool isFirst = next == SpinType::Free && !isBlocked;
    info->SetActive(isFirst);
    if (!isBlocked) marker->SetActive(isFirst);                        // later it would lie on a card of the mixed row that nobody has won
    newCardsOffer->SetActive(!isBlocked && next != SpinType::Closed);  // nobody pays for cards that he can't win
    close->object.SetActive(!isBlocked);
    TopBarView* const bar = TopBarView::Current();
    // Watch comes here every second, so the bar is set only when its state differs. During a spin
    // or a reload it is left as it is.
    const TopBarState wanted = next == SpinType::Hard ? TopBarState::HardMoney : TopBarState::Nothing;
    if (bar && bar->currentState() != wanted && !isBlocked) bar->SetState(wanted, true);
}

void RouletteMenu::SetBlocked(bool value) {
    isBlocked = value;
    // The back button is muted together with the close button, which UpdateButtons hides, so
    // neither way out is open while the cards move.
    isBlocked ? ApplicationController::run.backButton.Mute() : ApplicationController::run.backButton.Unmute();
    UpdateButtons();
}

engine::Ref<Rectangle> RouletteMenu::AddCard(const RouletteCard& card, engine::Object& parent) {
    engine::Object& made = engine::Instantiate(*cardTemplate, &parent);
    ShowCard(card, made);
    return made.Get<Rectangle>();
}

void RouletteMenu::ShowCard(const RouletteCard& card, engine::Object& place) {
    place.Get<BonusCard>()->Show(card.bonus->GetLook());
    // The tier's number is the index, so the frames have to be in the order Blue, DeepBlue,
    // LightViolet, Violet. With fewer, `at` throws.
    place.Get<engine::Image>()->SetSprite(frames.at(static_cast<int>(card.tier)));
}

void RouletteMenu::FillNewBonuses() {
    // This comes first because it swaps useless bonuses and sets the amounts in the lists from
    // which the strip is then built.
    ShowExamples();
    for (const StripCard& old : strip) engine::Destroy(&old.place->object);
    strip.clear();
    for (const RouletteCard& card : RouletteController::bonusFullList()) strip.push_back({AddCard(card, cardsGroup->object), card});
    PlaceStrip();
}

void RouletteMenu::ShowExamples() {
    RouletteController::ChangeUselessBonuses();
    RouletteController::ChangeBonusesValues();
    for (const auto& old : examples) engine::Destroy(&old->object);
    examples.clear();
    const std::vector<RouletteCard>& types = RouletteController::bonusTypes();
    const int count = std::min<int>(shownExamples, static_cast<int>(types.size()));
    // The list begins with the rarest, so the first eight are taken, and in reverse: of 11 cards,
    // number 7 is added first and number 0, the rarest, last.
    for (int i = count - 1; i >= 0; --i) examples.push_back(AddCard(types[i], variantsGroup->object));
}

void RouletteMenu::Mix() {
    // A prize that comes once leaves the controller's list when it is given, while the strip still
    // has its object. With 30 on the strip and 29 in the list everything is rebuilt; with equal
    // sizes the objects at hand are only shuffled.
    const bool isOneGone = RouletteController::bonusFullList().size() < strip.size();  // what comes once was won
    if (isOneGone) FillNewBonuses();
    // Each entry holds both the object and its card, so they stay together in any order. The
    // controller's own list keeps its order.
    Random::Shuffle(strip);
    PlaceStrip();
}

void RouletteMenu::PlaceStrip() {
    // Card i lies at i * 211, and the strip starts at -1266, which puts card 6 at the marker.
    // IndexAt and Tick reckon with this layout.
    for (std::size_t i = 0; i < strip.size(); ++i) strip[i].place->SetAnchoredPosition({static_cast<float>(i) * cardStep, 0});
    cardsGroup->SetAnchoredPosition({-besideMarker * cardStep, 0});
}

void RouletteMenu::TrySpin(SpinType type) {
    // The type is compared with the cycle again, since a button may show a state up to a second
    // old.
    if (isBlocked || type != RouletteCycle::NextSpin()) return;
    if (type == SpinType::Free) {
        AnalyticsController::Send("Spin", "Status", "Free");
        AnalyticsTutorial::Send("Roulette_spin_tutorial", "Use", "Free");
        StartRoutine(Spin());
    } else if (type == SpinType::Reward) {
        AnalyticsController::Send("Spin", "Status", "Reward");
        shell::GameADSUtility::TryShowReward(
            [menu = engine::Ref(this)] {
                AnalyticsController::Send("RewardRoulette", "Status", "Rewarded");
                AnalyticsTutorial::Send("Roulette_spin_tutorial", "Use", "Ads");
                // The film takes time, so the menu is looked at anew when it ends. If it has gone,
                // the prize is given without a spin to watch.
                if (!menu) SpinUnseen();
                else if (!menu->isBlocked) menu->StartRoutine(menu->Spin());
            },
            [] { AnalyticsController::Send("RewardRoulette", "Status", "RewardClosed"); });
    } else if (type == SpinType::Hard && money::Pay({.gems = HardPrice()})) {
        // Reached only when Pay has returned true. It stands last in the condition, so gems are
        // asked for only when this type is the one pressed.
        AnalyticsTutorial::Send("Roulette_spin_tutorial", "Use", "Resources");
        StartRoutine(Spin());
    }
}

// The menu has gone while the film ran.
void RouletteMenu::SpinUnseen() {
    // The same event and count as in Spin, so listeners and the cycle see no difference.
    rouletteSpun();
    RouletteCycle::OnSpin();
    // The pick is from the list with copies, so the odds resemble the strip's: with one Violet and
    // one Blue card drawn, Blue has three chances in four. The list must not be empty.
    Random::Pick(RouletteController::bonusFullList()).bonus->ClaimPaid();
}

engine::Routine RouletteMenu::Spin() {
    SetBlocked(true);
    rouletteSpun();
    // Counted before the strip moves, so leaving halfway does not bring the spin back.
    RouletteCycle::OnSpin();
    // SetBlocked has already updated the buttons, but with the old count; now the spin just used
    // shows as done.
    UpdateButtons();
    // The prize of the spin before may still be held up.
    engine::Destroy(heldUp.Get());
    // UpdateButtons leaves the marker alone while blocked and hides it after the first spin of a
    // cycle, so the second and third have to bring it back.
    marker->SetActive(true);
    // With 40 cards the strip stops between 4220 and 6963, that is from card 20 to card 33, which
    // leaves six to the right. Below 27 cards `last` is less than `first`, hence the min and max
    // below. The size is cast to int first, as an unsigned one would wrap with fewer than seven
    // cards.
    const float first = firstWinner * cardStep, last = static_cast<float>(static_cast<int>(strip.size()) - 1 - besideMarker) * cardStep;
    const float target = -Random::Float(std::min(first, last), std::max(first, last));
    // A copy, settled from the target before the strip moves; the animation only leads up to it.
    // The strip must hold at least one card.
    const StripCard won = strip[IndexAt(target)];
    const auto prize = PaidReward::Keep(won.card.bonus);
    engine::RoutineHandle ticking = StartRoutine(Tick());
    co_await SlideTo(*cardsGroup, engine::Vec2(target, 0), spinDuration)
        .With(spinEase).After(0.1f).Unscaled();
    // Tick never ends by itself and sets the marker's angle each frame, which would undo the turn
    // back that follows.
    ticking.Stop();

    engine::TurnLocalTo(marker->transform, engine::Vec3(0), 0.5f).With(engine::Ease::ElasticOut).Unscaled();
    ThrowConfetti(won.card.tier);
    // This has to precede Mix, because it reads where the won card lies, and Mix moves that card
    // or destroys it.
    OnWin(won, *prize);
    Mix();
    SetBlocked(false);
}

int RouletteMenu::IndexAt(float stripPosition) const {
    // Card i is under the marker when the strip is at -i * 211. At -4250, card 20 is 30 away and
    // card 21 is 181 away, so 20 wins.
    const auto distance = [&](const StripCard& each) { return std::abs(each.place->AnchoredPosition().x + stripPosition); };
    return static_cast<int>(std::ranges::min_element(strip, {}, distance) - strip.begin());
}

// Wood on wood, at every edge between two cards. The edge that comes next pushes the marker aside, and may not get past it.
engine::Routine RouletteMenu::Tick() {
    const shell::Sound& tick = ApplicationController::run.soundsController->uiSounds.rouletteSpinTick;
    // The same sum as `edge` below, so the first frame makes no sound: at the start, -1266, both
    // give -6.
    int heard = static_cast<int>((cardsGroup->AnchoredPosition().x - cardStep / 2) / cardStep);
    for (;;) {
        co_await engine::NextFrame();
        // Whole numbers are the edges, and a centred card gives a half. At 6.9 the marker is
        // pushed by (0.9 - 0.65) / 0.35, about 0.71, or 23 degrees; at 7.0 it springs back to 0
        // and the tick sounds.
        const float edges = (cardStep / 2 - cardsGroup->AnchoredPosition().x) / cardStep;
        constexpr float touches = 0.65f, furthest = 32;  // of the way to the next edge; degrees
        const float pushed = std::max(edges - std::floor(edges) - touches, 0.0f) / (1 - touches);
        marker->transform.SetLocalAngles({0, 0, -furthest * pushed});
        const int edge = static_cast<int>(-edges);
        // Looked at once per frame, so several edges passed within one frame give one tick.
        if (edge == heard) continue;
        heard = edge;
        shell::Feedback::DoVibration(ApplicationController::run.settingsContainer->vibration.rouletteSpinning);
        AudioSystemExtension::Play(tick);
    }
}

void RouletteMenu::ThrowConfetti(RouletteTier tier) {
    // A tier may have an empty entry and then gets no confetti, but the list needs an entry for
    // each tier, as `at` throws beyond its end.
    engine::Object* const effect = confetti.at(static_cast<int>(tier)).Get();
    if (!effect) return;
    engine::Object& thrown = engine::Instantiate(*effect, &object);
    thrown.SetIndex(1);  // behind the cards: what was won can be seen
    engine::DestroyAfter(&thrown, 8);
}

void RouletteMenu::HoldUp(const StripCard& won) {
    heldUp = &engine::Instantiate(*prizeTemplate, &object);
    heldUp->transform.SetPosition(won.place->transform.Position());
    // The prize template must have a BonusCard below its root, with an Image on the same object,
    // as ShowCard uses both.
    ShowCard(won.card, heldUp->GetBelow<BonusCard>()->object);
    engine::DestroyAfter(heldUp.Get(), isHeldUp);
}

void RouletteMenu::OnWin(const StripCard& won, PaidReward& prize) {
    if (won.card.tier == RouletteTier::Violet) progress::AchievementController::OnWinVioletRewardInRoulette();
    progress::AchievementController::OnRouletteSpin();
    // This relies on the enum running from common to rare: LightViolet adds 1, Violet 3, and the
    // two blues nothing.
    if (won.card.tier >= RouletteTier::LightViolet) shell::rateUs->AddRateUsScore(won.card.tier == RouletteTier::Violet ? 3 : 1);
    AudioSystemExtension::TryPlayLimited(ApplicationController::run.soundsController->uiSounds.showBigReward, 3);
    HoldUp(won);
    {
        constexpr float isRead = 0.5f;  // seconds
        // `here` lasts until the closing brace, so it covers the claim and nothing after it.
        const money::CollectedFrom here({.place = won.place->transform.Position(), .after = isRead, .hidden = TopBarState::Boosters});
        prize.Claim();
    }
    engine::Preferences::SetBool(shell::PlayerPrefsController::IsFirstSpined, true);
}

void RouletteMenu::StartReloadingBonuses() {
    // The film may end while a spin is running, and two routines must not move the strip at once.
    if (!isBlocked) StartRoutine(Reload());
}

engine::Routine RouletteMenu::Reload() {
    const auto slide = [this](float examplesTo, float stripTo, float opacity) {
        const auto move = [](auto tween) { tween.With(engine::Ease::QuartInOut).Unscaled(); };
        auto& group = *variantsGroup->object.Get<engine::CanvasGroup>();
        move(SlideTo(*variantsGroup, engine::Vec2(0, examplesTo), 1));
        move(SlideTo(*cardsGroup, engine::Vec2(cardsGroup->AnchoredPosition().x, stripTo), 1));
        move(TweenTo(group, &engine::CanvasGroup::Alpha, &engine::CanvasGroup::SetAlpha, opacity, 1));
        // The three tweens run together for one second; the wait returned is slightly longer, so
        // they are over when the caller goes on.
        return engine::RealSeconds(1.1);
    };
    constexpr float below = -150, above = 300;  // out of sight
    SetBlocked(true);
    co_await slide(below, above, 0);
    RouletteController::GetBonusInfo();
    FillNewBonuses();
    // PlaceStrip, called by FillNewBonuses, has put the strip back at height 0 in plain sight, so
    // it is lifted again before it slides in.
    cardsGroup->SetAnchoredPosition({cardsGroup->AnchoredPosition().x, above});
    co_await slide(0, 0, 1);
    SetBlocked(false);
}

}
