/*
 * Gives the three Tweens functions empty bodies, so calls change nothing.
 */
#include "engine/tweens/tweens.h"

namespace engine {

void Tweens::Advance() {}
void Tweens::Forget(const Tracked&) {}
void Tweens::Reset() {}

}
