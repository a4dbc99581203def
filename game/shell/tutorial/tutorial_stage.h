#pragma once

#include <memory>

#include "engine/data/record_types.h"

namespace game::shell {

class TutorialController;
struct TutorialData;

class ITutorialStageEnterAction {
public:
    virtual ~ITutorialStageEnterAction() = default;
    virtual void Enter(TutorialController& controller) = 0;
};

class ITutorialStageOnCompletedAction {
public:
    virtual ~ITutorialStageOnCompletedAction() = default;
    virtual void OnCompleted(TutorialController& controller) = 0;
};

class ITutorialStageCompleteCondition {
public:
    virtual ~ITutorialStageCompleteCondition() = default;
    virtual void Initialize(TutorialData&) {}  // the stage has begun
    virtual bool IsComplete() = 0;             // asked once a frame, until it says yes
    virtual void OnMainObjectsInitialized() {}  // a round has put its holes on the map
};

// One step of the tutorial: what it sets up, what ends it, and what it leaves. All three may be missing.
struct TutorialStage {
    std::shared_ptr<ITutorialStageEnterAction> enterAction;
    std::shared_ptr<ITutorialStageCompleteCondition> completeCondition;
    std::shared_ptr<ITutorialStageOnCompletedAction> onCompletedAction;
    bool isCheckPoint = false;  // the next start of the game begins here

    static void Describe(engine::Fields<TutorialStage>& fields) {
        fields("enterAction", &TutorialStage::enterAction);
        fields("completeCondition", &TutorialStage::completeCondition);
        fields("onCompletedAction", &TutorialStage::onCompletedAction);
        fields("isCheckPoint", &TutorialStage::isCheckPoint);
    }
};

}
