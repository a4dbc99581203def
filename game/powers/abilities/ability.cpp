/*
 * Gives abilities one way to handle their routines, their sign in the round and their notice on
 * the display. An activation makes the sign, tells the display, may play the sound, and either
 * plans the sign's end or leaves it to `Deactivated`. Routines run on the game manager or the
 * player's hole but are remembered here, so that the destructor can stop them. Two helpers read a
 * level's number and turn rows into what the screen shows.
 */
#include "game/powers/abilities/ability.h"

#include <algorithm>

#include "game/rounds/display/ability_activation_ui.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/audio_system.h"
#include "game/skins/skin_view.h"

namespace game::powers {

using rounds::LocalInformation;

float At(const ByLevel& numbers, int level) {
    // Of six numbers, level 2 gives the third and level 9 the last. The empty list is caught
    // first, since the clamp's upper bound would be -1, below its lower one.
    return numbers.empty() ? 0 : numbers[std::clamp(level, 0, static_cast<int>(numbers.size()) - 1)];
}

std::vector<skins::SkinStatViewParameters> View(const std::vector<Row>& rows) {
    const boosters::IconsSpecs& icons = engine::Resources::Load<boosters::BoostersParameters>()->iconsSpecs;
    std::vector<skins::SkinStatViewParameters> view;
    for (const auto& [kind, value] : rows) {
        // A chance of 0.5 is shown as 50.
        view.push_back({kind.isPercent ? value * 100 : value, icons.*kind.icon, kind.term, kind.isPercent});
    }
    return view;
}

RoundAbility::~RoundAbility() {
    // These run on other components and would go on using this object after it is gone.
    for (engine::RoutineHandle& routine : begun) routine.Stop();
    if (const auto& display = LocalInformation::abilityActivationUI) display->OnAbilityCanceled(*this);
    engine::Destroy(shown.Get());
}

engine::RoutineHandle RoundAbility::Begin(engine::Routine work) { return BeginOn(*LocalInformation::round.gameManagerComp, std::move(work)); }
engine::RoutineHandle RoundAbility::BeginOnHole(engine::Routine work) { return BeginOn(*LocalInformation::player, std::move(work)); }

engine::RoutineHandle RoundAbility::BeginOn(engine::Component& owner, engine::Routine work) {
    // Each short activation adds a hiding routine; without this the list would grow all round.
    std::erase_if(begun, [](const engine::RoutineHandle& routine) { return routine.IsDone(); });
    return begun.emplace_back(owner.StartRoutine(std::move(work)));
}

void RoundAbility::Tell(bool isContinues) {
    if (const auto& display = LocalInformation::abilityActivationUI) display->OnAbilityActivated(*this, isContinues);
    // The exchange stands on the left so that the flag is set in any case.
    if (!std::exchange(wasHeard, true) || rarity() != skins::RarityType::Frequent) {
        shell::AudioSystem::Play(_config.sound, engine::MixerGroup::PauseAction);
    }
    // Activated at 0 and again at 0.5 s, the sign goes at 1.3 s; the first routine would have
    // taken it at 0.8 s.
    hiding.Stop();
    if (!isContinues) hiding = Begin(HideSoon());
}

void RoundAbility::Activated(bool isContinues) {
    const auto& player = LocalInformation::player;
    if (!shown && player && player->skinView()) {
        shown = shell::MakeFrom(_config.effect, player->skinView()->outline.Get());
        if (shown) shown->name = sign;
    }
    Tell(isContinues);
}

void RoundAbility::ActivatedAt(const engine::Object& place) {
    // Unlike `Activated`, this replaces a sign that is still up, since the place may be another.
    engine::Destroy(shown.Get());
    shown = shell::MakeFrom(_config.effect, place.transform.Position());
    if (shown) shown->transform.SetLocalScale(place.transform.LocalScale());
    Tell(false);
}

void RoundAbility::Deactivated() {
    if (const auto& display = LocalInformation::abilityActivationUI) display->OnAbilityDeactivated(*this);
    engine::Destroy(shown.Get());
}

engine::Routine RoundAbility::HideSoon() {
    co_await engine::Seconds(0.8);
    engine::Destroy(shown.Get());
}

}
