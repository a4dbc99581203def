#pragma once

#include "game/rounds/display/win_form.h"

namespace game::rounds {
class PvpPointsBarController;
}

namespace game::older {

// The end of a round for two: who has won, and by how much. Today these rounds end as all others do.
class WinFormPvpController final : public rounds::WinFormController {
public:
    static void Describe(engine::Fields<WinFormPvpController>& fields);
    void OnEnabled() override;

private:
    engine::Ref<rounds::PvpPointsBarController> pointsBar;
};

}
