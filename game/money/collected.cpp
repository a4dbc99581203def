/*
 * Lets the counters of the top bar lag behind the real balances while icons fly. ShowCollected
 * adds the whole amount to what is flying and splits it among the icons; each icon takes its share
 * off again when it is destroyed. The balances themselves are not touched here, so callers must
 * grant the amount first.
 */
#include "game/money/collected.h"

#include <algorithm>

#include "engine/application/shared_state.h"
#include "game/money/energy_view.h"
#include "game/money/game_energy.h"
#include "game/money/money.h"
#include "game/money/move_money_to_top_bar.h"
#include "game/money/top_bar_view.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::money {

using shell::ApplicationController;

namespace {

engine::SharedState<int> flyingEnergy;

void AddFlying(TopBarState kind, int more) {
    if (kind == TopBarState::SoftMoney) return Money::softMoney->AddFlying(more);
    if (kind == TopBarState::HardMoney) return Money::hardMoney->AddFlying(more);
    *flyingEnergy += more;
    // With 5 units owned and 3 still flying the display gets 2. The floor of 0 covers units spent
    // before their icons land.
    EnergyView::arriving(std::max(GameEnergy::Count() - *flyingEnergy, 0));
}

// They may outlive it.
bool HasGameEnded(TopBarState kind) {
    return kind == TopBarState::SoftMoney ? !Money::softMoney : kind == TopBarState::HardMoney ? !Money::hardMoney : !flyingEnergy;
}

const engine::Ref<engine::Object>& IconOf(TopBarState kind) {
    const shell::PrefabsContainer& prefabs = *ApplicationController::run.prefabs;
    return kind == TopBarState::SoftMoney ? prefabs.zubo : kind == TopBarState::HardMoney ? prefabs.gem : prefabs.energy;
}

// Lives as long as its icons: those that a change of scenes takes away count as arrived. Of several that are given at once,
// each counts up its own share.
struct Collection {
    TopBarState kind;
    int stillFlying;

    Collection(TopBarState kind, int amount) : kind(kind), stillFlying(amount) { AddFlying(kind, amount); }
    ~Collection() { Land(stillFlying); }
    // A copy would take the same share off the counter twice.
    Collection(const Collection&) = delete;
    Collection& operator=(const Collection&) = delete;

    void Land(int part) {
        stillFlying -= part;
        // Icons without a share land silently, and so does the destructor when nothing is left.
        if (part > 0 && !HasGameEnded(kind)) AddFlying(kind, -part);
    }
};

}

void ShowCollected(TopBarState kind, int amount, int icons, const std::function<void()>& onEach) {
    TopBarView* const bar = TopBarView::Current();
    // Without a bar no icon is made, so onEach is not called either.
    if (!bar) return;
    if (!Has(bar->currentState(), kind)) bar->SetTempState(kind, true);
    else if (kind == TopBarState::SoftMoney) bar->SetTempState(bar->currentState(), false);
    else bar->SetState(bar->currentState(), false);

    constexpr int mostIcons = 1000;  // those of 110,000 coins; a server may send any amount
    const auto collection = std::make_shared<Collection>(kind, amount);
    for (const int part : SoftMoney::CreateZubos(std::min(icons, mostIcons), amount)) {
        auto* const icon = shell::MakeFrom<MoveMoneyToTopBar>(IconOf(kind), TopBarCanvas::Current());
        // What was not handed to an icon lands when the last holder of the collection goes.
        if (!icon) return;
        // The captured pointer keeps the collection alive until its last icon is gone.
        icon->SetOnDestroy([collection, part, onEach] {
            collection->Land(part);
            if (onEach) onEach();
        });
        icon->Show();
    }
}

}
