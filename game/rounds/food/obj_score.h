#pragma once

#include <memory>
#include <vector>

#include "engine/data/bound_operations.h"
#include "engine/data/hears_reading.h"
#include "engine/data/record_types.h"
#include "engine/flow/routine.h"
#include "game/progress/object_type.h"
#include "game/rounds/eatable.h"
#include "game/rounds/food/food_model.h"
#include "game/rounds/food/food_physics.h"
#include "game/rounds/food/magnet_pull.h"
#include "game/rounds/resettable.h"

namespace engine {
class Model;
}

namespace game::rounds {

class ObjScoreSoundPlayer;
class PathMovement;

// What a mode attaches to single objects of its scenes. Each mode has its own kinds.
class FoodParameter {
public:
    virtual ~FoodParameter() = default;
};

// Something that holes swallow: a flower, a car, a barn. Its footprint decides its level, physics whether it falls in.
class ObjScore : public engine::Component, public IEatable, public IResettableFood, public engine::HearsReading {
public:
    static void Describe(engine::Fields<ObjScore>& fields);

    // Every object of the level wakes before the first one starts.
    void AwakeActor();
    void StartActor();

    // It is eaten, and tells its level. What else comes of it is the eater's matter.
    int EatFoodMath(engine::Vec3 eaterPosition, bool eaterIsPlayer);

    // The mode's answers to an eaten object. Seconds.
    void RespawnFood(float minRespawnTime, float maxRespawnTime);
    void RespawnFoodPhysics(float minRespawnTime, float maxRespawnTime);
    void DisableObject();

    // Pulled towards the player, until "StopMagneto" or out of reach.
    void Magneto(float radius, float speed);
    void StopMagneto();
    bool isPulled() const { return _magnet.IsRunning(); }

    void UpdatePosition(engine::Vec3 position);
    engine::Vec3 getPosition() const { return _actualPosition; }
    bool IsTree() const { return object.name.find("tree-") != std::string::npos; }
    PathMovement* path() const { return _thisPathMovement; }  // null for what stays where it is

    template<class T>
    T* TryGetParameter() const {
        for (const auto& parameter : _foodParameters) {
            if (T* found = dynamic_cast<T*>(parameter.get())) return found;
        }
        return nullptr;
    }
    void AddParameter(std::unique_ptr<FoodParameter> parameter) { _foodParameters.push_back(std::move(parameter)); }

    void AddTempObject(engine::Object& made);  // what comes of it, such as shells: ends with the round

    engine::Object& getGameObject() override { return object; }
    int resetPriority() const override { return 10; }
    int postResetPriority() const override { return 5; }
    void ResetActor() override;
    void PostResetActor() override;

    void OnRead() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;

    bool isActive = true;            // can be eaten
    bool isLeaning = false;          // into a rival's pit
    progress::ObjectType thisType;   // for tasks
    int foodLevel = 0;
    float size = 0;                  // the longer side of the footprint, in world units

    engine::Event<> onEatAction;
    engine::Event<> onEatPlayerAction;
    engine::Event<> onRestoreAciton;

    FoodPhysics physics{*this};

private:
    void JoinRound();
    void SetLevel();
    void RecordStart();
    void ResetToStartPosition();
    void EnableObject();
    void ShowModels(bool isShown);
    bool HangsOverPit() const;
    engine::Routine HideUntilPlay();
    engine::Routine Eaten(engine::Vec3 eaterPosition, bool eaterIsPlayer);
    engine::Routine HideAndRespawn(float delay);

    engine::BoundOperations _onRestoreActions;
    engine::BoundOperations _onEatActions;
    std::vector<std::unique_ptr<FoodParameter>> _foodParameters;

    MagnetPull _magnet{*this};
    PathMovement* _thisPathMovement = nullptr;  // vehicles, people who run: once eaten, they stay away
    ObjScoreSoundPlayer* _thisObjScoreSoundPlayer = nullptr;
    std::vector<engine::Ref<engine::Model>> _meshRenderer;

    engine::Quat _startRotation{1, 0, 0, 0};
    engine::Vec3 _startPos{0};
    engine::Vec3 _startScale{1};
    engine::Vec3 _actualPosition{0};  // for readers on other threads, through a snapshot
    std::vector<engine::Ref<engine::Object>> _tempObjects;
};

}
