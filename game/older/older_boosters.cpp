/*
 * Runs booster buttons and panels: one panel that comes and goes by itself, buttons that depend on
 * what can be had, and a shop that is rearranged on some screens. A super booster's panel starts
 * its routine as soon as it starts and ends by destroying its object, at the routine's end or
 * sooner on a round's event. The button for more time doesn't add the time itself: it broadcasts
 * AddTime and leaves the rest to whoever listens.
 */
#include "game/older/older_boosters.h"

#include "engine/events/event_bus.h"
#include "engine/input/screen.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/rectangle_tweens.h"
#include "engine/interface/text.h"
#include "engine/time/time.h"
#include "engine/tweens/transform_tweens.h"
#include "game/boosters/booster_parameters.h"
#include "game/powers/create_boosters.h"
#include "game/rounds/local_information.h"
#include "game/services/analytics_controller.h"
#include "game/services/varlo_ads.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/sound/feedback.h"

namespace game::older {

using engine::Rectangle;
using shell::GameEvents;

namespace {

const shell::AdditionalSettingsContainer& Settings() { return *engine::Resources::Load<shell::AdditionalSettingsContainer>(); }

}

// The base class starts first, then the button gets its booster. RegisterOlder enters
// HarmlessBooster for this type, so what Make returns has an empty Start and Stop.
void KillerBooster::OnStarted() {
    powers::ActivateBoosterButton::OnStarted();
    Init(powers::Booster::Make(shell::BoosterType::Killer), boosters::BoosterParameters::LoadFromResources(shell::BoosterType::Killer)->iconColored);
}

void SuperBoosterController::Describe(engine::Fields<SuperBoosterController>& fields) {
    fields("slider", &SuperBoosterController::slider).Required();
    fields("seconds", &SuperBoosterController::seconds).Required();
    fields("booster", &SuperBoosterController::booster);
    fields("moveInX", &SuperBoosterController::moveInX);
}

void SuperBoosterController::OnStarted() {
    // Anything other than SuperSpeedUp shows the magnet's time, which also suits the field's
    // default, SuperMagnet.
    const auto whole = booster == shell::BoosterType::SuperSpeedUp ? Settings().SpeedTimeBonus() : Settings().MagnetoTimeBonus();
    seconds->SetParameter("$", std::to_string(whole.Get()));
    engine::EventBus::Add(GameEvents::Winner, this, &SuperBoosterController::RemoveBooster);
    engine::EventBus::Add(GameEvents::GameOver, this, &SuperBoosterController::RemoveBooster);
    // The panel waits 0.2 seconds, then moves for 0.4; BackOut carries it a little past moveInX
    // before it settles. The routine below doesn't wait for this, so the bar is already draining
    // while the panel comes in.
    SlideTo(*object.Get<Rectangle>(), moveInX, 0.4f).After(0.2f).With(engine::Ease::BackOut);
    StartRoutine(WaitNextSuperBooster());
}

// Counts down frame by frame, then slides out, pauses and removes the panel. With a timer of 10
// seconds, the bar is at 0.6 once 4 have passed. A timer of zero skips the loop, and with it the
// division by zero, and goes straight to the slide.
engine::Routine SuperBoosterController::WaitNextSuperBooster() {
    constexpr float hidden = -500;  // beyond the screen's edge
    const float whole = Settings().superBoostersDeleteTimer;
    for (float left = whole; left > 0; left -= engine::Time::FrameTime()) {
        slider->SetFill(left / whole);
        co_await engine::NextFrame();
    }
    co_await SlideTo(*object.Get<Rectangle>(), hidden, 0.2f);
    co_await engine::Seconds(Settings().superBoostersShowDeley);
    // The flag belongs to the round, not to this panel. It is cleared after the pause, so the
    // pause still counts as this panel's turn.
    rounds::LocalInformation::round.isShowingSuperBooster = false;
    RemoveBooster();
}

// Takes away the whole object, not just this component. The routine's end, Winner, GameOver and
// the round's reset all lead here.
void SuperBoosterController::RemoveBooster() { engine::Destroy(&object); }

void SuperPlayButtonController::Describe(engine::Fields<SuperPlayButtonController>& fields) {
    fields("buttonActive", &SuperPlayButtonController::buttonActive).Required();
    fields("buttonInactive", &SuperPlayButtonController::buttonInactive).Required();
}

// Asks once each time the object is enabled. Both looks are set from the same answer, so exactly
// one of them is on.
void SuperPlayButtonController::OnEnabled() {
    const bool isAvailable = powers::CreateBoosters::IsSuperBoosterAvailable(shell::BoosterType::SuperAutoPlay);
    buttonActive->SetActive(isAvailable);
    buttonInactive->SetActive(!isAvailable);
}

void TimeBooster::Describe(engine::Fields<TimeBooster>& fields) {
    fields("ease", &TimeBooster::ease);
    fields("duration", &TimeBooster::duration).Range(0, 10);
    fields.Operation("Move", &TimeBooster::Move);
    fields.Operation("AddTime", &TimeBooster::AddTime);
}

// Moves the parent, not the button itself. The holder gets its full scale at once, waits half a
// second of real time, then is put at x -100 and slides to -315 while its height stays the same.
// Without a Rectangle on the holder it stops after the wait.
engine::Routine TimeBooster::SlideIn() {
    constexpr float outside = -100, place = -315;
    engine::Object& holder = *object.Parent();
    holder.transform.SetLocalScale(1);
    co_await engine::RealSeconds(0.5);
    auto* const rectangle = holder.Get<Rectangle>();
    if (!rectangle) co_return;
    rectangle->SetAnchoredPosition({outside, rectangle->AnchoredPosition().y});
    co_await SlideTo(*rectangle, place, duration).With(ease).Unscaled();
}

void TimeBooster::AddTime() {
    // With no film loaded the button is switched off and nothing is counted or shown.
    if (!services::VarloADS::IsLoadRewarded()) return object.Get<engine::Button>()->SetInteractable(false);
    services::AnalyticsController::Send("BoostersInfo", "Use", "AddTime");
    shell::Feedback::DoClickEffect(transform, 0.2f);
    // The callback may come after the holder has gone, so it carries a Ref and checks it instead
    // of relying on this component.
    const engine::Ref<engine::Object> holder = object.Parent();
    shell::GameADSUtility::TryShowReward([] { engine::EventBus::Broadcast(GameEvents::AddTime); },
                                         [holder] { if (holder) holder->SetActive(false); });
}

void BuyBoosterPositions::Describe(engine::Fields<BuyBoosterPositions>& fields) {
    fields("form", &BuyBoosterPositions::_form);
    fields("level", &BuyBoosterPositions::_level);
    fields("boost", &BuyBoosterPositions::_boost);
    fields("cross", &BuyBoosterPositions::_cross);
    fields("isPregame", &BuyBoosterPositions::_isPregame);
}

// Rearranges the shop just on wide screens below 1.5: 1024 by 768 gives 1.33 and is changed, 1920
// by 1080 gives 1.78 and is left alone. Upright screens need their own check, since their ratio is
// below 1.5 as well.
void BuyBoosterPositions::OnStarted() {
    constexpr float nearlySquare = 1.5f;
    // Without the casts, whole numbers would be divided and 1024 by 768 would give 1.
    const float aspect = static_cast<float>(engine::Screen::Width()) / static_cast<float>(engine::Screen::Height());
    if (_isPregame || engine::Screen::IsUpright() || aspect >= nearlySquare) return;
    // Each part may be left unset. The form and the boost keep their height; the level and the
    // cross get both coordinates anew.
    if (_form) _form->SetAnchoredPosition({8, _form->AnchoredPosition().y});
    if (_level) _level->SetAnchoredPosition({-320, 80});
    if (_boost) _boost->SetAnchoredPosition({-400, _boost->AnchoredPosition().y});
    if (_cross) _cross->SetAnchoredPosition({1300, 160});
}

}
