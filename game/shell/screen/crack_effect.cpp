/*
 * Makes a burst of cracks appear and vanish. CrackEffectView turns itself by a random angle and
 * has each piece pick a model, then Show and Hide collect one tween per piece in a single sequence
 * and wait for it. The centre is scaled apart from that sequence, with a short random delay of its
 * own. Hide first lets game time pass, and ClosePit works independently of both on the Opening
 * beside the view.
 */
#include "game/shell/screen/crack_effect.h"

#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "engine/physics/opening.h"
#include "engine/tweens/transform_tweens.h"

namespace game::shell {

using engine::Random;
using engine::Ref;

namespace {

constexpr float burstTime = 0.05f;  // seconds; every piece takes at least half of it

float PartOfBurst() { return Random::Float(burstTime / 2, burstTime); }

}

void CrackEffectSubView::Describe(engine::Fields<CrackEffectSubView>& fields) {
    fields("variants", &CrackEffectSubView::variants).Required();
}

void CrackEffectSubView::Generate() {
    if (!variants.empty()) object.GetOrAdd<engine::Model>().SetModel(Random::Pick(variants));
}

// Duration and delay add up to burstTime, so pieces start at different moments but end together:
// one that stretches for 0.03 s waits 0.02 s first. An older tween is killed because it would go
// on writing the same scale.
engine::Tween CrackEffectSubView::Stretch(float from, float to) {
    engine::Tweens::Kill(transform);
    const float time = PartOfBurst();
    return ScaleTo(transform, engine::Axis::X, to, time).FromNow(from).After(burstTime - time);
}

void CrackEffectSubView::Show(engine::Sequence& sequence) {
    object.SetActive(true);
    sequence.Join(Stretch(0, 1));
}

void CrackEffectSubView::Hide(engine::Sequence& sequence) {
    // The piece may be destroyed before its tween completes, so the callback holds a Ref and
    // checks it.
    sequence.Join(Stretch(1, 0).OnComplete([piece = Ref<engine::Object>(&object)] {
        if (piece) piece->SetActive(false);
    }));
}

void CrackEffectView::Describe(engine::Fields<CrackEffectView>& fields) {
    fields("center", &CrackEffectView::center);
    fields("cracks", &CrackEffectView::cracks);
}

void CrackEffectView::Generate() {
    transform.SetLocalAngles({0, Random::Float(0, 360), 0});
    for (const Ref<CrackEffectSubView>& crack : cracks) crack->Generate();
}

void CrackEffectView::ScaleCenter(float scale) {
    engine::Tweens::Kill(transform);
    if (!center) return;
    engine::Tweens::Kill(*center);
    ScaleTo(center->transform, scale, 0.01f).After(PartOfBurst());
}

engine::Task<> CrackEffectView::Show(float configRadius) {
    isActive = true;
    transform.SetLocalScale(configRadius);
    ScaleCenter(1);
    engine::Sequence sequence;
    sequence.BelongingTo(object);
    for (const Ref<CrackEffectSubView>& crack : cracks) crack->Show(sequence);
    // The centre's tween is not in the sequence, so this does not wait for it; with a delay of up
    // to 0.05 s plus 0.01 s it can end slightly later.
    co_await engine::Tween(sequence);
}

void CrackEffectView::ClosePit() {
    auto* const opening = object.Get<engine::Opening>();
    if (!opening) return;
    const auto setRadius = [opening](float radius) { opening->radiusPerScale = radius; };
    TweenValue(opening, opening->radiusPerScale, 0.0f, 0.2f, setRadius).OnComplete([opening] { opening->SetEnabled(false); });
}

engine::Task<> CrackEffectView::Hide(float delayBefore) {
    isActive = false;
    // The view can be destroyed during the pause. After it, no member may be touched until this
    // Ref has been checked.
    const Ref<CrackEffectView> self = this;
    engine::Delay pause(delayBefore * 1000, engine::Clock::Game);
    co_await std::move(pause);
    if (!self) co_return;
    ScaleCenter(0);
    engine::Sequence sequence;
    sequence.BelongingTo(object);
    for (const Ref<CrackEffectSubView>& crack : cracks) crack->Hide(sequence);
    co_await engine::Tween(sequence);
}

}
