/*
 * Clears what the last round left in the shared round state, then takes the music source from the
 * new camera.
 */
#include "game/rounds/game_controller_instance.h"

#include "engine/drawing/camera.h"
#include "engine/sound/audio_source.h"

namespace game::rounds {

void GameControllerInstance::Reset() {
    Respawns::Forget();
    Ranking::ResetBalance();
    RoundMusic::SetSource(nullptr);
}

void GameControllerInstance::Init(engine::Camera& mainCamera) { RoundMusic::SetSource(mainCamera.object.Get<engine::AudioSource>()); }

}
