/*
 * Flies icons from the place of a reward to the counter of their kind. Targets enter themselves in
 * a map by kind, a CollectedFrom sets the origin, Show reads it and switches the icon on,
 * OnStarted hangs it below the bar's canvas and Fly moves it. Whatever ends in Arrive plays the
 * sound, calls back and destroys the icon; a loaded scene destroys it without the call.
 */
#include "game/money/move_money_to_top_bar.h"

#include <map>

#include "engine/application/shared_state.h"
#include "engine/interface/rectangle.h"
#include "engine/maths/random.h"
#include "engine/scenes/scenes.h"
#include "engine/tweens/transform_tweens.h"
#include "game/money/game_energy.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"

using namespace engine;

namespace game::money {

namespace {

SharedState<std::map<TopBarState, Ref<Rectangle>>> countMoneyTargets;
std::optional<CollectedFrom::Origin> origin;

}

// The origin before this one is kept in outer and put back at the end, so they nest, but have to
// end in reverse order, as locals do.
CollectedFrom::CollectedFrom(const Origin& from) : outer(std::exchange(origin, from)) {}
CollectedFrom::~CollectedFrom() { origin = outer; }

void TopBarCanvas::OnCreated() {
    current = &object;
    object.KeepAcrossLoads();
}

Rectangle* CountMoneyAnimationTarget::Find(TopBarState moneyType) {
    const auto found = countMoneyTargets->find(moneyType);
    return found == countMoneyTargets->end() ? nullptr : found->second.Get();
}

void CountMoneyAnimationTarget::Describe(Fields<CountMoneyAnimationTarget>& fields) {
    fields("moneyType", &CountMoneyAnimationTarget::_moneyType);
}

void CountMoneyAnimationTarget::OnCreated() { countMoneyTargets->try_emplace(_moneyType, object.Get<Rectangle>()); }

void CountMoneyAnimationTarget::OnDestroyed() { countMoneyTargets->erase(_moneyType); }

void MoveMoneyToTopBar::Describe(Fields<MoveMoneyToTopBar>& fields) {
    fields("moneyType", &MoveMoneyToTopBar::_moneyType);
    fields("scaleTime", &MoveMoneyToTopBar::_scaleTime).Range(0, 10);
    fields("moveTime", &MoveMoneyToTopBar::_moveTime).Range(0, 10);
    fields("scaleDeley", &MoveMoneyToTopBar::_scaleDeley).Range(0, 10);
    fields("unscaleTime", &MoveMoneyToTopBar::_unscaleTime).Range(0, 10);
    fields("randomScaleFrom", &MoveMoneyToTopBar::_randomScaleFrom).Range(0, 10);
    fields("randomScaleTo", &MoveMoneyToTopBar::_randomScaleTo).Range(0, 10);
    fields("isRandomizePosition", &MoveMoneyToTopBar::_isRandomizePosition);
}

void MoveMoneyToTopBar::OnCreated() {
    Scenes::loaded.Add(this, &MoveMoneyToTopBar::Leave);
    if (_moneyType == TopBarState::Energy && !GameEnergy::IsEnable()) Destroy(&object);
}

void MoveMoneyToTopBar::Show() {
    if (origin) {
        // Nothing flies to a hidden counter, yet the icon still arrives, so whoever waits for its
        // call gets it.
        if (Has(origin->hidden, _moneyType)) return Arrive();
        transform.SetPosition(origin->place);
        _after = origin->after;
        // Each icon shown moves the start of the next: with after 0 and apart 0.1, three icons
        // wait 0, 0.1 and 0.2 s. Only a heap, with apart 0, is scattered.
        origin->after += origin->apart;
        _isRandomizePosition = origin->apart == 0;
    }
    object.SetActive(true);
}

void MoveMoneyToTopBar::Leave(int, const std::string&) { Destroy(&object); }

void MoveMoneyToTopBar::OnStarted() {
    Rectangle* const target = CountMoneyAnimationTarget::Find(_moneyType);
    Object* const parent = _parent ? _parent.Get() : TopBarCanvas::Current();
    if (!target || !parent) return Arrive();
    object.SetParent(parent);          // it stays where it is on the screen,
    if (!_parent) object.SetIndex(0);  // and behind the counters
    Rectangle& own = *object.Get<Rectangle>();
    if (_isRandomizePosition) {
        own.SetAnchoredPosition(own.AnchoredPosition() + Vec2(Random::Float(-_scatter, _scatter), Random::Float(-_scatter, _scatter)));
    }
    // Fly brings the icon's own scale to 1, so the target's scale has to go into the size: 80 at
    // scale 0.5 makes 40.
    own.SetSize(target->Size() * Vec2(target->transform.LocalScale()));
    StartRoutine(Fly(target));
}

// The target is held as a Ref and looked at again after the waits, as it may be gone by then. The
// icon then shrinks where it is and arrives all the same.
Routine MoveMoneyToTopBar::Fly(Ref<Rectangle> target) {
    if (_after > 0) co_await RealSeconds(_after);
    const float delay = Random::Float(0.5f, 1.5f) * _scaleDeley;
    co_await ScaleTo(transform, Random::Float(_randomScaleFrom, _randomScaleTo), _scaleTime)
        .With(Ease::BackOut).After(delay).Unscaled();
    if (target) {
        // Not awaited, so it shrinks to its normal size on the way. Half of _moveTime is also the
        // shortest flight, so the scale is done when the icon lands.
        ScaleTo(transform, 1, 0.5f * _moveTime).Unscaled();
        const Vec3 there(Vec2(target->transform.Position()), transform.Position().z);
        co_await MoveTo(transform, there, Random::Float(0.5f, 1.5f) * _moveTime).With(Ease::CubicIn).Unscaled();
    }
    co_await ScaleTo(transform, 0, _unscaleTime).Unscaled();
    Arrive();
}

void MoveMoneyToTopBar::Arrive() {
    if (const shell::SoundsContainer* const sounds = shell::ApplicationController::run.soundsController) {
        shell::AudioSystemExtension::TryPlayLimited(sounds->uiSounds.topBarCollectZubo, 10);
    }
    if (_onDestroy) _onDestroy();
    Destroy(&object);
}

}
