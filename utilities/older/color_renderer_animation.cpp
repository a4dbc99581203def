/*
 * Runs a linear colour tween on a material that is fetched from the model at first use. Playing
 * and killing both fetch it themselves, so neither needs an earlier Init call. The tween reads and
 * writes the colour through the two accessors, which do without a model or material.
 */
#include "utilities/older/color_renderer_animation.h"

using namespace engine;

namespace utilities::older {

void ColorRendererAnimation::Describe(Fields<ColorRendererAnimation>& fields) {
    fields("from", &ColorRendererAnimation::from);
    fields("to", &ColorRendererAnimation::to);
    fields("duration", &ColorRendererAnimation::duration).Range(0, 1000);
    fields("ignoreTimeScale", &ColorRendererAnimation::ignoreTimeScale);
    fields("isLoop", &ColorRendererAnimation::isLoop);
    fields("loops", &ColorRendererAnimation::loops);
    fields("loopType", &ColorRendererAnimation::loopType);
    fields("thisRenderer", &ColorRendererAnimation::thisRenderer).Required();
    fields.Operation("Play", &ColorRendererAnimation::Play);
}

void ColorRendererAnimation::Init() {
    // Fetched once and then kept, so that later calls go on with the same material.
    if (!material && thisRenderer) material = &thisRenderer->OwnMaterial();
}

Color ColorRendererAnimation::GetColor() const { return thisRenderer && material ? material->color : Color(1); }

void ColorRendererAnimation::SetColor(Color color) {
    if (thisRenderer && material) material->color = color;
}

void ColorRendererAnimation::Play() {
    Init();
    TweenOf<Color> fade = TweenTo(*this, &ColorRendererAnimation::GetColor, &ColorRendererAnimation::SetColor, to, duration);
    fade.FromNow(from).With(Ease::Linear);
    // `loops` and `loopType` count only when isLoop is set; otherwise the fade runs once.
    if (isLoop) fade.Loops(loops, loopType);
    if (ignoreTimeScale) fade.Unscaled();
}

void ColorRendererAnimation::Kill(bool complete) {
    Init();
    // Completing has to come first: after the kill there would be no tween left to bring to its
    // end.
    if (complete) Tweens::Complete(this);
    Tweens::Kill(this);
}

}
