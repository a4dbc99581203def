/*
 * Gives the super boosters their lengths and what they do beyond the plain ones. Magnet, speed and
 * autoplay take their effect from their base classes and read their seconds from the settings. The
 * finest skin is different: it has no timer, dresses the hole anew and raises it by some levels,
 * and Stop takes back just the skin boosts.
 */
#include "game/powers/super_boosters.h"

#include "engine/events/event_bus.h"
#include "game/boosters/boosters_controller.h"
#include "game/powers/abilities/ability.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/audio_system.h"
#include "game/skins/skin_view.h"
#include "game/skins/skins_data_base.h"

namespace game::powers {

using boosters::BoostersController;
using shell::ApplicationController;

namespace {

const shell::AdditionalSettingsContainer& Settings() { return *ApplicationController::run.settingsContainer; }

// What tells of the skin's power goes on.
void PutOnFinest(rounds::PlayerControl& player) {
    const skins::BaseSkin& skin = ApplicationController::run.skinsData->currentSkin();
    // Fetched before SetSkin, since afterwards the player's view is the new one.
    skins::SkinView* const plain = player.skinView();
    auto* const finest = shell::MakeFrom<skins::SkinView>(skin.levelData.back().modelTemplate, &player.object);
    player.SetSkin(finest);
    if (finest && skin.IsHaveAbility()) finest->ShowAbilityMark();
    if (!plain) return;
    engine::Object* const sign = plain->object.Find(RoundAbility::sign);
    // Moved over before the old view is switched off, or the sign would vanish along with it.
    if (sign && finest) sign->SetParent(finest->outline.Get(), false);
    plain->object.SetActive(false);
}

}

float SuperMagnetBooster::Seconds() {
    // Read once, when the booster is made. If `isBonusMagnet` changes later, a booster that
    // already exists keeps its length.
    const auto whole = ApplicationController::run.isBonusMagnet ? Settings().BonusMagnetoTimeBonus() : Settings().MagnetoTimeBonus();
    return static_cast<float>(whole.Get());
}

float SuperSpeedUpBooster::duration() const { return static_cast<float>(Settings().SpeedTimeBonus().Get()); }
void SuperSpeedUpBooster::Start() {
    // Must come before the start below: sent afterwards, it could stop the speed-up that has just
    // begun.
    engine::EventBus::Broadcast(shell::GameEvents::StopSpeedUp);  // the ordinary one
    SpeedBooster::Start();
}

float SuperAutoPlayBooster::duration() const { return static_cast<float>(Settings().BonusMagnetoTimeBonus().Get()); }

void SuperMaxSkinBooster::Start() {
    const auto& player = rounds::LocalInformation::player;
    if (!player) return;
    if (const auto& sounds = ApplicationController::run.soundsController) shell::AudioSystemExtension::Play(sounds->boostersSounds.superMaxSkin);
    // Set before the event goes out, so that whoever answers it can already read the full boosts.
    BoostersController::SetMaxSkinBoosts();
    engine::EventBus::Broadcast(shell::GameEvents::PlayerSpeedUp);
    PutOnFinest(*player);
    constexpr int levels = 3;
    // Comes after the change of skin, so the hole grows in its new look.
    player->FakeLevelUp(levels);
}

// The hole keeps what it has become; the next one begins with its own.
void SuperMaxSkinBooster::Stop() { BoostersController::ResetActiveSkinBoosts(); }

}
