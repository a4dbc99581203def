#pragma once

#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rounds/resettable.h"
#include "game/shell/names/booster_type.h"

namespace game::rounds {
class ObjScore;
}

namespace game::powers {

class ActivateBoosterButton;
class ActivateSuperBoosterButton;

// Where the buttons of the boosters stand that the player has taken along, and where now and then a stronger one peeks in.
// Each round makes them anew.
class CreateBoosters : public engine::Component, public rounds::IResettableActor {
public:
    static void Describe(engine::Fields<CreateBoosters>& fields);

    // The next one in its order that the player may still have.
    void CreateSuperBoosterFromOrder();
    static bool IsSuperBoosterAvailable(shell::BoosterType type);  // it was taken less often than the settings allow

    int resetPriority() const override { return -5; }
    int postResetPriority() const override { return 25; }
    void ResetActor() override { DestroyBoosterViews(); }
    void PostResetActor() override { InitBoosters(); }

    void OnStarted() override;
    void OnCanvasChanged() override { SetBoostersPosition(); }

private:
    void InitBoosters();
    void SetBoostersPosition();  // authored on the left, mirrored for who wants them on the right
    void ShowBoosters();         // with the first tap, at the latest
    void DestroyBoosterViews();  // what is at work ends with them

    void OnAteFood(rounds::ObjScore*) { CreateSuperBoosterFromOrder(); }
    bool IsNeedSuperBooster() const;
    // Null: its numbers can't be used.
    ActivateSuperBoosterButton* MakeSuperButton(shell::BoosterType type, const engine::Ref<engine::Object>& parent);
    engine::Routine StartBonusMagnet();

    engine::Ref<engine::Object> _offersParent;
    engine::Ref<engine::Object> _bonusParent;
    std::vector<engine::Ref<ActivateBoosterButton>> _boostersButtons;
    std::vector<engine::Ref<ActivateSuperBoosterButton>> _superBoostersButtons;
    int _superBoostersShowedCount = 0;  // place in the order
    bool _isPlaying = false;
};

}
