/*
 * Shows the seconds until the eaten player returns, then broadcasts RespawnPlayer. The length
 * comes from the round's parameters if they implement IHaveEnemyRespawn; otherwise it is 0, the
 * loop is skipped and the event goes out at once.
 */
#include "game/rounds/display/deathmatch_timer.h"

#include "engine/events/event_bus.h"
#include "engine/interface/text.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/sound/audio_system.h"

namespace game::rounds {

engine::Routine DeathmatchTimer::CountDown() {
    const GameController& settings = *LocalInformation::round.place;
    const auto* waiting = dynamic_cast<const IHaveEnemyRespawn*>(LocalInformation::round.parameters);
    for (int left = waiting ? waiting->timeToRespawnEnemy() : 0; left > 0; --left) {
        engine::Object& number = object.Child(0);
        number.Get<engine::Text>()->SetText(std::to_string(left % 60));
        PunchScale(number.transform, engine::Vec3(0.3f), 0.4f, {.back = 0.2f});
        co_await engine::Seconds(1);
        shell::AudioSystemExtension::Play(settings.soundsContainer->actionSounds.secondsTick);
    }
    // From here on nothing may touch the object or its members; the broadcast needs neither.
    engine::Destroy(&object);
    engine::EventBus::Broadcast(shell::GameEvents::RespawnPlayer);
}

}
