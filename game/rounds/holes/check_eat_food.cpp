/*
 * Turns food that enters the trigger into a bite: sound, gulp, crumbs, the player's score, and
 * last an event for others. Bites in quick succession form a run, and the place in the run picks
 * the pitch from two lists of notes.
 */
#include "game/rounds/holes/check_eat_food.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/particles.h"
#include "engine/events/event_bus.h"
#include "engine/objects/object.h"
#include "engine/physics/collider.h"
#include "engine/time/time.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/sound/audio_system.h"
#include "game/skins/skin_view.h"

namespace game::rounds {

void CheckEatFood::Describe(engine::Fields<CheckEatFood>& fields) {
    fields("runLasts", &CheckEatFood::runLasts).Range(0, 10);
    fields("runNotes", &CheckEatFood::runNotes);
    fields("runTune", &CheckEatFood::runTune);
    fields("deepFrom", &CheckEatFood::deepFrom).Range(0, 100);
    fields("crumbs", &CheckEatFood::crumbs);
}

void CheckEatFood::OnTriggerEnter(engine::Collider& other) {
    if (other.object.tag != "obj") return;
    auto* const food = other.object.Get<ObjScore>();
    if (!food || !LocalInformation::player) return;
    const shell::ActionSounds& sounds = LocalInformation::round.place->soundsContainer->actionSounds;
    shell::AudioSystemExtension::TryPlayLimited(sounds.eat, 3, NextPitch(food->foodLevel));
    if (skins::SkinView* const skin = LocalInformation::player->skinView()) skin->Gulp();
    if (crumbs) crumbs->Play();
    LocalInformation::player->ScoreAddFood(*food, LocalInformation::player->transform.Position());
    engine::EventBus::Broadcast(shell::GameEvents::LocalHoleEatsFood, &other.object);
}

float CheckEatFood::NextPitch(int foodLevel) {
    const double now = engine::Time::Game();
    // The first bite of a run counts as 0, the index of its first note.
    bitesInRun = now - lastBite <= runLasts ? bitesInRun + 1 : 0;
    lastBite = now;
    const int rising = static_cast<int>(runNotes.size()), tune = static_cast<int>(runTune.size());
    if (rising + tune == 0) return 1;
    const bool isRising = bitesInRun < rising || tune == 0;
    // With the default lists, bites 0 to 5 rise and bite 6 starts the tune, which begins again at
    // bite 14. Without a tune the last rising note is held.
    int halfTones = isRising ? runNotes[std::min(bitesInRun, rising - 1)] : runTune[(bitesInRun - rising) % tune];
    if (foodLevel >= deepFrom) halfTones -= 12;
    // Twelve half tones double the pitch: 7 give about 1.5, and an octave lower, at -5, about
    // 0.75.
    return std::pow(2.0f, static_cast<float>(halfTones) / 12);
}

}
