#include "game/powers/create_boosters.h"

#include "engine/events/event_bus.h"
#include "game/boosters/boosters_controller.h"
#include "game/powers/activate_booster_button.h"
#include "game/rounds/display/start_timer.h"
#include "game/shell/game_events.h"
#include "game/shell/prefabs_container.h"
#include "utilities/types/enum_name.h"

namespace game::powers {

using boosters::BoostersController;
using shell::GameEvents;

void CreateBoosters::Describe(engine::Fields<CreateBoosters>& fields) { fields("button", &CreateBoosters::_button).Required(); }

void CreateBoosters::OnStarted() {
    InitBoosters();
    rounds::StartTimer::onPlay.Add(this, &CreateBoosters::ShowBoosters);
    engine::EventBus::Add(GameEvents::Winner, this, &CreateBoosters::DestroyBoosterViews);
    engine::EventBus::Add(GameEvents::GameOver, this, &CreateBoosters::DestroyBoosterViews);
}

void CreateBoosters::InitBoosters() {
    for (const BoosterType type : BoostersController::chosenBoostersList()) {
        if (BoostersController::GetBoostersCount(type) <= 0) continue;
        std::unique_ptr<Booster> booster = Booster::Make(type);
        if (!booster) continue;
        auto* const button = shell::MakeFrom<ActivateBoosterButton>(_button, &object);
        button->Init(std::move(booster), boosters::BoosterParameters::LoadFromResources(type)->iconColored);
        button->object.name = utilities::types::EnumName(type).ToString() + "Booster";
        button->object.SetActive(false);
        _boostersButtons.push_back(button);
    }
}

void CreateBoosters::ShowBoosters() {
    for (const engine::Ref<ActivateBoosterButton>& button : _boostersButtons) button->Show();
}

void CreateBoosters::DestroyBoosterViews() {
    for (const engine::Ref<ActivateBoosterButton>& button : _boostersButtons) {
        if (button) engine::Destroy(&button->object);
    }
    _boostersButtons.clear();
}

}
