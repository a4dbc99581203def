/*
 * Scales a button down while it is pressed and can let it pulse at rest. Each motion aims at a
 * multiple of `startScale`, and the transform's running tweens are completed before a new one
 * starts. A press shrinks the button, a release brings it back, and the end of that motion calls
 * Bounce to take up the pulse again. SetScale notes each scale written here, which lets
 * TakeRestScale tell its own from those of others.
 */
#include "utilities/components/button_effect.h"

#include "engine/interface/control.h"
#include "engine/maths/random.h"

using namespace engine;

namespace utilities::components {

void ButtonEffect::Describe(Fields<ButtonEffect>& fields) {
    fields("isStop", &ButtonEffect::isStop);
    fields("notScaleReset", &ButtonEffect::notScaleReset);
    fields("koef", &ButtonEffect::koef).Range(0, 10);
    fields("easeDown", &ButtonEffect::easeDown);
    fields("easeUp", &ButtonEffect::easeUp);
    fields("bounce", &ButtonEffect::bounce);
    fields("bounceKoef", &ButtonEffect::bounceKoef).Range(0, 10);
    fields("bounceTime", &ButtonEffect::bounceTime).Range(0.01, 100);
    fields("loopEase", &ButtonEffect::loopEase);
    fields("randomTime", &ButtonEffect::randomTime);
    fields("customStartScale", &ButtonEffect::customStartScale);
    fields("startScale", &ButtonEffect::startScale);
    fields.Operation("StartBounce", &ButtonEffect::StartBounce);
    fields.Operation("Stop", &ButtonEffect::Stop);
}

void ButtonEffect::OnCreated() { SetStartScale(transform.LocalScale()); }

void ButtonEffect::OnEnabled() {
    if (Control* control = object.Get<Control>()) control->SetGivesWay(false);
    // Comes before Bounce, which sets the scale to `startScale` and would wipe out the one found.
    if (notScaleReset) TakeRestScale();
    if (randomTime) bounceTime *= Random::Float(0.9f, 1.1f);
    Bounce();
    isStop = false;
}

void ButtonEffect::OnDisabled() {
    if (Control* control = object.Get<Control>()) control->SetGivesWay(true);
}

// What others have set meanwhile is the new rest scale. A scale that was left here, in the middle of a motion or at
// its end, isn't: the button would grow or shrink each time it is shown.
void ButtonEffect::TakeRestScale() {
    // Hidden at 0.93 during a press, the button finds 0.93 again, equal to `leftAt`, and goes back
    // to its rest scale. Before the first motion `leftAt` is empty and equals nothing, so the
    // found scale counts.
    if (transform.LocalScale() == leftAt) {
        Tweens::Complete(transform, false);
        SetScale(startScale);
    }
    SetStartScale(transform.LocalScale());
}

void ButtonEffect::SetStartScale(Vec3 scale) {
    if (!customStartScale) startScale = scale;
}

void ButtonEffect::Bounce() {
    if (!bounce || isStop) return;
    Tweens::Complete(transform, false);
    SetScale(startScale);
    ScaleBy(bounceKoef, bounceTime, loopEase).Loops(endless);
}

void ButtonEffect::StartBounce() {
    isStop = false;
    bounce = true;
    Bounce();
}

void ButtonEffect::Stop() {
    // Without a pulse there is nothing to stop, and a press motion under way is left alone.
    if (!bounce) return;
    Tweens::Complete(transform, false);
    SetScale(startScale);
    isStop = true;
}

void ButtonEffect::OnPressed(const Touch&) {
    isPressed = true;
    Tweens::Complete(transform, false);
    // Measured from the rest scale, not the present one, so quick presses don't add up: a rest
    // scale of 2 goes to 1.8 each time.
    ScaleBy(koef, 0.1f, easeDown);
}

void ButtonEffect::OnReleased(const Touch&) {
    // Clears the mark and ignores a release that had no press before it.
    if (!std::exchange(isPressed, false)) return;
    Tweens::Complete(transform, false);
    ScaleBy(1, 0.3f, easeUp).OnComplete(this, &ButtonEffect::Bounce);
}

Tween& ButtonEffect::ScaleBy(float factor, float seconds, Ease ease) {
    // Kept in a member so that OnDestroyed can kill it. It belongs to the transform, as that is
    // where the calls to Complete look for it.
    motion = TweenTo(*this, &ButtonEffect::Scale, &ButtonEffect::SetScale, startScale * factor, seconds);
    return motion.With(ease).Unscaled().BelongingTo(transform);
}

Vec3 ButtonEffect::Scale() const { return transform.LocalScale(); }

void ButtonEffect::SetScale(Vec3 value) {
    leftAt = value;
    transform.SetLocalScale(value);
}

}
