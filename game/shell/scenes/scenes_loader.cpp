/*
 * Closes and opens one scene's cover, and moves what is on it. Show and Hide note in isWanted what
 * was asked for last: Show stops an opening and starts Fade unless one still runs, while Hide
 * starts UnFade, which lets Fade finish first. The line of advice goes through LoadScreenLink,
 * where the next cover finds it when it is created. The mascot and the food take their pose from
 * Meal at each frame, and the eyes follow the food.
 */
#include "game/shell/scenes/scenes_loader.h"

#include <cmath>

#include "engine/events/event_bus.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/rectangle.h"
#include "engine/interface/text.h"
#include "engine/maths/random.h"
#include "engine/scenes/scenes.h"
#include "engine/tweens/tween.h"
#include "game/services/analytics_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/scenes/load_screen_link.h"
#include "game/shell/scenes/meal.h"

namespace game::shell {

using engine::CanvasGroup;

namespace {

constexpr float fadeTime = 0.5f;   // seconds
constexpr float icoAlpha = 0.25f;  // as in shell/cover

// What may not be there is no part of this cover.
engine::Tween FadeTo(const engine::Ref<CanvasGroup>& group, float alpha, float delay) {
    if (!group) return {};
    // An earlier tween on this group would go on setting the same alpha against the new one.
    engine::Tweens::Kill(*group);
    return TweenTo(*group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, alpha, fadeTime).After(delay).Unscaled();
}

}

void ScenesLoader::Describe(engine::Fields<ScenesLoader>& fields) {
    fields("fade", &ScenesLoader::fade).Required();
    fields("scenery", &ScenesLoader::scenery);
    fields("loadingIcoContainer", &ScenesLoader::loadingIcoContainer);
    fields("adviceText", &ScenesLoader::adviceText);
    fields("adviceGroup", &ScenesLoader::adviceGroup);
    fields("defaultLoadingTerm", &ScenesLoader::_defaultLoadingTerm);
    fields("opensAtStart", &ScenesLoader::opensAtStart);
}

void ScenesLoader::OnCreated() {
    engine::Scenes::loaded.Add(this, &ScenesLoader::SendSceneLoadedAnalytics);
    constexpr int mostAdvice = 50;
    // Tries Advices/1 to Advices/50. Numbers without a term are skipped, so gaps do no harm, but a
    // term numbered 51 is not found.
    for (int number = 1; number <= mostAdvice; ++number) {
        std::string term = fmt::format("Advices/{}", number);
        if (engine::Localisation::HasTerm(term)) adviceTerms.push_back(std::move(term));
    }
    // The old scene's cover and this one look like one.
    if (adviceText) adviceText->SetTerm(LoadScreenLink::line().empty() ? _defaultLoadingTerm : LoadScreenLink::line());
    // Has to come last: a kept request is carried out within this call, and Fade then needs the
    // advice terms and must not have its line overwritten.
    LoadScreenLink::ConnectLoader(*this);
}

void ScenesLoader::OnStarted() {
    if (opensAtStart && !LoadScreenLink::IsHeldClosed()) Hide();
}

void ScenesLoader::OnDestroyed() { LoadScreenLink::DisconnectLoader(*this); }

float ScenesLoader::Opacity() const { return fade->Alpha(); }

engine::RoutineHandle ScenesLoader::Show(bool isNeedAdvice) {
    // Already asked to close, so the same handle goes back. This also holds for a new cover, which
    // begins closed with isWanted true and has never run Fade.
    if (std::exchange(isWanted, true)) return closing;
    opening.Stop();
    // Fade may still run if Hide came while the cover closed. It is left to finish, as a second
    // one would fade the same groups again.
    if (closing.IsDone()) closing = StartRoutine(Fade(isNeedAdvice));
    return closing;
}

engine::RoutineHandle ScenesLoader::Hide() {
    // Only a change of what is wanted starts an opening; a second Hide gets the handle of the
    // first.
    if (std::exchange(isWanted, false)) opening = StartRoutine(UnFade());
    return opening;
}

engine::Routine ScenesLoader::Fade(bool isNeedAdvice) {
    ApplicationController::run.backButton.Mute();
    engine::EventBus::Broadcast(GameEvents::FadeWithLoader);
    fade->SetTakesTouches(true);
    if (scenery) scenery->SetActive(true);
    const engine::Tween cover = FadeTo(fade, 1, 0.1f);
    FadeTo(loadingIcoContainer, icoAlpha, 0.1f);
    // A line that can still be read stays.
    const bool hasLine = adviceGroup && adviceGroup->Alpha() > 0;
    if (adviceText && !hasLine) {
        LoadScreenLink::SetLine(ChooseLine(isNeedAdvice));
        adviceText->SetTerm(LoadScreenLink::line());
    }
    co_await cover;
    FadeTo(adviceGroup, 1, 0.1f);
    // With a delay of 0.1 s and a fade of 0.5 s before it, isShowed turns true about 1.1 s after
    // the request.
    co_await engine::RealSeconds(0.5);
    _isShowed = true;
}

engine::Routine ScenesLoader::UnFade() {
    // Keeps the two routines from fading the same groups at once.
    co_await closing;
    co_await engine::RealSeconds(0.5);
    FadeTo(loadingIcoContainer, 0, 1);
    FadeTo(adviceGroup, 0, 1);
    // The three fades run side by side, and only this one is awaited. After the half second above
    // come 1 s of delay and 0.5 s of fade, so opening takes about 2 s once the cover is closed.
    co_await FadeTo(fade, 0, 1);
    // Show can stop this routine before it gets here. Touches, scenery and line then stay as a
    // closed cover needs them.
    fade->SetTakesTouches(false);
    if (scenery) scenery->SetActive(false);
    _isShowed = false;
    LoadScreenLink::SetLine("");
    ApplicationController::run.backButton.Unmute();
}

std::string ScenesLoader::ChooseLine(bool isNeedAdvice) const {
    return isNeedAdvice && !adviceTerms.empty() ? engine::Random::Pick(adviceTerms) : _defaultLoadingTerm;
}

void ScenesLoader::SendSceneLoadedAnalytics(int, const std::string& path) {
    services::AnalyticsController::Send("SceneLoaded", "SceneName", path);
}

void LoadingIcoRotation::OnStarted() { StartRoutine(Turn()); }

engine::Routine LoadingIcoRotation::Turn() {
    co_await engine::Until([] { return !Meal::IsSwallowing(); });
    const auto turn = [this](float angle) { transform.SetLocalAngles({0, 0, angle}); };
    co_await TweenValue(this, 0.0f, 359.0f, 0.5f, turn).Unscaled().Loops(2, engine::LoopKind::Restart);
    turn(0);  // as on the next cover
}

void ChewingMascot::Describe(engine::Fields<ChewingMascot>& fields) { fields("lip", &ChewingMascot::lip).Required(); }

void ChewingMascot::OnFrame() {
    const float closed = Meal::Closed();
    transform.SetLocalScale({1 + 0.04f * closed, 1 - 0.07f * closed, 1});
    // Closed goes up to 1.8 for a large bite. Without the limit low would be 3.24, and the root
    // below would be taken of a negative number.
    const float low = std::min(closed * closed, 1.0f);
    // The width of a circle at the depth low: with closed at 0.5, low is 0.25 and the width is the
    // root of 0.25 * 1.75, about 0.66.
    if (lip) lip->transform.SetLocalScale({std::sqrt(low * (2 - low)), low, 1});  // as wide as the round mouth is there
}

void FallingFood::Describe(engine::Fields<FallingFood>& fields) {
    fields("from", &FallingFood::from);
    fields("into", &FallingFood::into);
    fields("every", &FallingFood::every).Range(0.1, 60);
    fields("late", &FallingFood::late);
}

void FallingFood::OnFrame() {
    // With every at 1.68 and late at 0, a meal time of 4.2 gives 2.5 rounds: two are over, and
    // part is 0.5.
    const double rounds = (Meal::Now() - late) / every, begun = std::floor(rounds);
    const float part = static_cast<float>(rounds - begun);
    // Squaring part makes it fall faster and faster: at 0.5 it has come a quarter of the way.
    object.Get<engine::Rectangle>()->SetAnchoredPosition(glm::mix(from, into, part * part));
    // Asks about the whole fall from its first to its last moment, so food that would land too
    // late isn't seen to start.
    const bool isThere = Meal::Serves(late + begun * every, late + (begun + 1) * every);
    transform.SetLocalScale(isThere ? 1 - std::exp2(10 * (part - 1)) : 0);  // the mouth is deep
}

void WatchingEyes::Describe(engine::Fields<WatchingEyes>& fields) {
    fields("eyes", &WatchingEyes::eyes).Required();
    fields("food", &WatchingEyes::food).Required();
}

void WatchingEyes::OnLateFrame() {
    constexpr float goneFrom = 0.35f;  // of its size: it is in the mouth
    constexpr float reach = 0.042f;   // of the face's size
    engine::Vec2 way{0};
    for (int i = 0; i < food->ChildCount(); ++i) {
        const engine::Transform& each = food->Child(i).transform;
        const engine::Vec2 there = each.Position() - eyes->transform.Position();
        // The lowest piece that is still large enough wins, as it lands next. A way of 0 stands
        // for none found yet.
        if (each.LocalScale().x > goneFrom && (way == engine::Vec2(0) || there.y < way.y)) way = there;
    }
    const engine::Vec2 shift = reach * engine::Normalized(way);
    // Both anchors move by the same amount, so the face shifts by a share of its parent and keeps
    // its size.
    object.Get<engine::Rectangle>()->SetAnchors(shift, engine::Vec2(1) + shift);
}

}
