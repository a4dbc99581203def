/*
 * On being enabled, punches the scale by 0.1 in X and Y after a random short delay, in unscaled
 * time, so that several objects appearing together do not move in step.
 */
#include "game/shell/screen/start_bounce.h"

#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "engine/tweens/transform_tweens.h"

namespace game::shell {

void StartBounceObject::OnEnabled() {
    using engine::Random;
    PunchScale(transform, {0.1f, 0.1f, 0}, Random::Float(0.2f, 0.3f), {.perSecond = 0, .back = 0})
        .With(engine::Ease::BackOut).After(Random::Float(0.05f, 0.1f)).Unscaled();
}

}
