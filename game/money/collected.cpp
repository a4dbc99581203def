#include "game/money/collected.h"

#include "game/money/energy_view.h"
#include "game/money/game_energy.h"
#include "game/money/money.h"
#include "game/money/money_counters.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/money/top_bar_view.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::money {

using shell::ApplicationController;

namespace {

void Display(TopBarState kind, int stillFlying) {
    if (kind == TopBarState::SoftMoney && ShowZubos::Current()) {
        ShowZubos::Current()->Display(Money::softMoney->count() - stillFlying);
    } else if (kind == TopBarState::HardMoney && ShowHardMoney::Current()) {
        ShowHardMoney::Current()->Display(Money::hardMoney->count() - stillFlying);
    } else if (kind == TopBarState::Energy && EnergyView::Current()) {
        EnergyView::Current()->UpdateText(GameEnergy::Count() - stillFlying);
    }
}

engine::CancellationToken StartCollectAnimation(TopBarState kind) {
    if (kind == TopBarState::SoftMoney) return Money::softMoney->StartCollectAnimation();
    if (kind == TopBarState::HardMoney) return Money::hardMoney->StartCollectAnimation();
    return GameEnergy::StartCollectAnimation();
}

const engine::Ref<engine::Object>& IconOf(TopBarState kind) {
    const shell::PrefabsContainer& prefabs = *ApplicationController::run.prefabs;
    return kind == TopBarState::SoftMoney ? prefabs.zubo : kind == TopBarState::HardMoney ? prefabs.gem : prefabs.energy;
}

// Lives as long as its icons: those that a change of scenes takes away count as arrived.
struct Collection {
    TopBarState kind;
    int stillFlying;
    engine::CancellationToken token;  // the next collection of this kind takes the counter over

    void Land(int part) {
        stillFlying -= part;
        if (!token.IsCancelled()) Display(kind, stillFlying);
    }
    ~Collection() {
        if (stillFlying != 0) Land(stillFlying);
    }
};

}

void ShowCollected(TopBarState kind, int amount, int icons) {
    TopBarView* const bar = TopBarView::Current();
    if (!bar) return;
    if (!Has(bar->currentState(), kind)) bar->SetTempState(kind, true);
    else if (kind == TopBarState::SoftMoney) bar->SetTempState(bar->currentState(), false);
    else bar->SetState(bar->currentState(), false);

    const auto collection = std::make_shared<Collection>(kind, amount, StartCollectAnimation(kind));
    Display(kind, amount);
    for (const int part : SoftMoney::CreateZubos(icons, amount)) {
        auto* const icon = shell::MakeFrom<MoveMoneyToTopBar>(IconOf(kind), TopBarCanvas::Current());
        if (!icon) return;
        icon->SetOnDestroy([collection, part] { collection->Land(part); });
        icon->Show();
    }
}

}
