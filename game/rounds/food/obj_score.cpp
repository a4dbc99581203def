#include "game/rounds/food/obj_score.h"

#include "engine/drawing/model.h"
#include "engine/drawing/particles.h"
#include "engine/events/event_bus.h"
#include "engine/maths/random.h"
#include "engine/objects/layers.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/physics/swallowing.h"
#include "engine/tweens/transform_tweens.h"
#include "game/boosters/active_boosters.h"
#include "game/boosters/boosters_controller.h"
#include "game/rounds/display/collect_additional_zubos.h"
#include "game/rounds/food/obj_score_sound_player.h"
#include "game/rounds/food/tumble.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/difficulty.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/mode_parameters.h"
#include "game/rounds/scenery/path_movement.h"
#include "game/rounds/skin_ability.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/sound/feedback.h"
#include "game/skins/skins_data_base.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using engine::Vec3;
using shell::ApplicationController;
using shell::GameEvents;

namespace {

// Colour words are names of the palette, too, but for these.
std::string PaintFor(progress::ObjectType::ObjectColor color) {
    using enum progress::ObjectType::ObjectColor;
    if (color == None) return "wood";
    if (color == gray) return "grey";
    if (color == black) return "ink";
    for (const auto& [name, each] : progress::NamesOf(color)) {
        if (each == color) return std::string(name);
    }
    return {};
}

}

void ObjScore::Describe(engine::Fields<ObjScore>& fields) {
    fields("kind", &ObjScore::thisType);
    fields("onRestoreActions", &ObjScore::_onRestoreActions);
    fields("onEatActions", &ObjScore::_onEatActions);
    fields("foodParameters", &ObjScore::_foodParameters);
}

// What isn't written follows from what is: the box from the model, the mass from the box. A template has both before a map
// looks for room for it.
void ObjScore::OnRead() {
    engine::Model* const model = object.Get<engine::Model>();
    engine::BoxCollider* box = object.Get<engine::BoxCollider>();
    if (!box) {
        box = &object.Add<engine::BoxCollider>();
        if (model) box->SetSize(glm::round(engine::Models::SizeOf(model->model) * 10.0f) / 10.0f);
    } else if (model && model->model.empty()) {
        model->SetModel(engine::Models::BoxOf(box->Size(), PaintFor(thisType.baseColor)));
    }
    const Vec3 size = box->Size();
    if (box->Center() == Vec3(0)) box->SetCenter({0, size.y / 2, 0});
    if (!object.Get<engine::Body>()) {
        const float mass = std::round(5 * std::pow(size.x * size.y * size.z, 2.0f / 3)) / 10;
        object.Add<engine::Body>().SetMass(std::max(mass, 0.5f));
    }
    // The camera looks through what may hide the player's hole. A haystack hides a small one.
    const float width = std::max(size.x, size.z);
    const bool isHigh = thisType.baseGroup == progress::ObjectType::ObjectGroup::buildings ||
                        thisType.baseType == progress::ObjectType::BaseTypeEnum::trees || width >= 15 ||
                        (size.y > 5.5f && width > 6.4f);
    if (isHigh) object.layer = engine::Layers::Find("IgnorePhisics");
}

void ObjScore::OnCreated() {
    _thisRigidbody = object.Get<engine::Body>();
    _thisCollider = object.Get<engine::BoxCollider>();
    _thisPathMovement = object.Get<PathMovement>();
    _thisObjScoreSoundPlayer = object.Get<ObjScoreSoundPlayer>();
    const std::vector<engine::Model*> models = object.GetAllBelow<engine::Model>(true);
    _meshRenderer.assign(models.begin(), models.end());
    _startColliderSize = _thisCollider->Size();
}

void ObjScore::OnEnabled() {
    if (_thisPathMovement) _thisPathMovement->OnEnableActor();
}

void ObjScore::OnStarted() { _thisRigidbody->SetKinematic(true); }

void ObjScore::AwakeActor() {
    RecordStart();
    if (_thisPathMovement) _thisPathMovement->AwakeActor();
    if (_thisObjScoreSoundPlayer) {
        _thisObjScoreSoundPlayer->Initialize();
        _thisObjScoreSoundPlayer->EnableSound();
    }
}

void ObjScore::StartActor() {
    isActive = true;
    if (_thisPathMovement) _thisPathMovement->StartActor();
    JoinRound();
}

void ObjScore::RecordStart() {
    _startRotation = transform.Rotation();
    _startPos = _actualPosition = transform.Position();
    _startScale = transform.LocalScale();
}

void ObjScore::JoinRound() {
    SetLevel();
    LocalInformation::round.foodModels.push_back({this, foodLevel, true});
    LocalInformation::round.totalLocationScores += ApplicationController::run.gameController->scoreEatFood.at(foodLevel);
}

void ObjScore::SetLevel() {
    const Vec3 scale = transform.LocalScale(), box = _thisCollider->Size();
    size = std::max(scale.x * box.x, scale.z * box.z);
    _isTree = object.name.find("tree-") != std::string::npos;
    if (_isTree) size *= 2;

    const GameController& location = *ApplicationController::run.gameController;
    const std::vector<float>& limits = location.levelsLimits;
    const auto next = std::ranges::upper_bound(limits, size);
    if (next != limits.begin()) foodLevel = static_cast<int>(next - limits.begin()) - 1;
    const int highest = location.modeParameters->maxPlayerLevel;
    if (foodLevel > highest) foodLevel = highest - 1;  // giants are there to reach the last level with
}

int ObjScore::EatFoodMath(Vec3 eaterPosition, bool eaterIsPlayer) {
    if (eaterIsPlayer) {
        TryCreateZubo();
        RandomBooster();
        ++LocalInformation::round.collectedObjectsPerLastSecondAmount;
        if (!ApplicationController::run.isDzen) {
            ApplicationController::run.gameController->modeHandler->RefreshProgressTasks(&thisType, false, false);
        }
    }
    isActive = false;
    StartRoutine(Eaten(eaterPosition, eaterIsPlayer));
    _onEatActions.Run();
    onEatAction();
    if (eaterIsPlayer) onEatPlayerAction();
    return foodLevel;
}

// The reward booster gathers several coins for one pick-up.
void ObjScore::TryCreateZubo() {
    const auto& rewardUp = boosters::ActiveBoosters::now.rewardUp;
    const skins::SkinsDataBase& skins = *ApplicationController::run.skinsData;
    const float chance = rewardUp.isActive ? rewardUp.multiplier / skins.rewardWithBoosterCoefficient
                                           : boosters::BoostersController::RewardKoef() / skins.rewardWithoutBoosterCoefficient;
    if (!engine::Random::Chance(chance)) return;
    if (rewardUp.isActive) {
        const int gathered = ++LocalInformation::round.tempAdditionalZubos;
        if (static_cast<float>(gathered) < rewardUp.multiplier) return;
    }
    CreateAdditionalZubo();
}

// Each one that was found makes the next one rarer. A skin may find more.
void ObjScore::RandomBooster() {
    constexpr int most = 3;
    RoundInformation& round = LocalInformation::round;
    const auto drop = [&](int& count) {
        ++count;
        GetBooster(round.additionalBoostersCount + round.additionalBoostersAbilityCount > most);
    };
    const int oneIn = round.totalLocationScores / 7 * (2 * round.additionalBoostersCount + 1);
    if (round.additionalBoostersCount < most && engine::Random::Int(0, std::max(oneIn, 1)) == 0) drop(round.additionalBoostersCount);
    auto* const ability = TryGetAbility<skins::IFindBoosterSkinAbility>();
    if (ability && ability->IsGotBooster(round.additionalBoostersAbilityCount)) drop(round.additionalBoostersAbilityCount);
}

// A round's boosters are all of one type, and the player has them at once.
void ObjScore::GetBooster(bool isByAbility) {
    RoundInformation& round = LocalInformation::round;
    if (!round.foundBooster) {
        std::vector<shell::BoosterType> types = GameDifficulty::GetCurrentGlobalParameters().targetActionBoosters;
        std::erase_if(types, [](shell::BoosterType type) { return !boosters::BoostersController::IsBoosterOpened(type); });
        if (types.empty()) return;
        round.foundBooster = engine::Random::Pick(types);
    }
    boosters::BoostersController::AddBooster(*round.foundBooster);
    services::AnalyticsTutorial::Send("Action_randomBooster_tutorial", "Use", utilities::types::EnumName(*round.foundBooster).ToString());
    engine::EventBus::Broadcast(GameEvents::UpdateBoostersCount);
    shell::Feedback::DoVibration(ApplicationController::run.settingsContainer->vibration.additionalBooster);
    if (auto* const panel = CollectAdditionalZubos::Current()) panel->AddBooster(*round.foundBooster, isByAbility);
}

void ObjScore::CreateAdditionalZubo() { ApplicationController::run.gameController->modeHandler->OnCreateAdditionalZubo(); }

engine::Routine ObjScore::Eaten(Vec3 eaterPosition, bool eaterIsPlayer) {
    object.tag = "Untagged";
    _thisCollider->SetEnabled(false);
    if (FoodModel* const model = TryGet(LocalInformation::round.foodModels, *this)) {
        model->isLive = false;
        ++LocalInformation::round.deadFood;
    }
    SetActivePhysics(false);
    if (_thisPathMovement) _thisPathMovement->StopMovement();
    // Afterwards it is hidden: by then the roof of a tower has to be below the ground, too.
    constexpr float fallTime = 0.5f;
    const float height = _thisCollider->Size().y * transform.LocalScale().y;
    const float fallSpeed = std::max<float>(eaterIsPlayer ? 90 : 50, 1.05f * height / fallTime);
    const float spinSpeed = eaterIsPlayer ? 0 : 250;
    engine::RoutineHandle fall = StartRoutine(Fall(eaterPosition, fallSpeed, spinSpeed));
    co_await engine::Seconds(fallTime);
    fall.Stop();
    if (_thisObjScoreSoundPlayer) _thisObjScoreSoundPlayer->DisableSound();
    ApplicationController::run.gameController->modeHandler->OnEatFoodMath(*this);
}

// Units and degrees a second. Trees never spin.
engine::Routine ObjScore::Fall(Vec3 eaterPosition, float fallSpeed, float spinSpeed) {
    const Vec3 axis = engine::Normalized(TumbleAxis(transform, eaterPosition));
    const bool spins = spinSpeed > 0 && !_isTree && axis != Vec3(0);
    while (true) {
        co_await engine::NextPhysicsStep();
        const float seconds = engine::Time::FrameTime();
        transform.Translate(-engine::up * fallSpeed * seconds);
        if (spins) transform.SetLocalRotation(transform.LocalRotation() * glm::angleAxis(glm::radians(spinSpeed * seconds), axis));
    }
}

void ObjScore::RespawnFood(float minRespawnTime, float maxRespawnTime) {
    const float delay = shell::UserStatsPrefs::IsFirstGame() ? shell::UserStatsPrefs::FirstGameFoodRandRespawnTime()
                                                             : engine::Random::Float(minRespawnTime, maxRespawnTime);
    StartRoutine(HideAndRespawn(delay));
}

void ObjScore::RespawnFoodPhysics(float minRespawnTime, float maxRespawnTime) {
    SetActivePhysics(true);
    RespawnFood(minRespawnTime, maxRespawnTime);
}

engine::Routine ObjScore::HideAndRespawn(float delay) {
    for (const engine::Ref<engine::Model>& model : _meshRenderer) {
        if (model) model->SetEnabled(false);
    }
    if (_thisPathMovement) co_return;
    co_await engine::Seconds(delay);
    ResetToStartPosition();
    if (FoodModel* const model = TryGet(LocalInformation::round.foodModels, *this)) model->isLive = true;
    EnableObject();
}

void ObjScore::DisableObject() {
    StopAllRoutines();
    object.SetActive(false);
}

void ObjScore::ResetToStartPosition() {
    constexpr float smallestToGrow = 2;
    transform.SetPositionAndRotation(_startPos, _startRotation);
    _actualPosition = _startPos;
    if (size >= smallestToGrow) engine::ScaleTo(transform, _startScale, 0.2f).FromNow(0).With(engine::Ease::BackOut);
    _thisCollider->SetEnabled(true);
    object.tag = "obj";
}

void ObjScore::EnableObject() {
    isActive = true;
    for (const engine::Ref<engine::Model>& model : _meshRenderer) {
        if (model) model->SetEnabled(true);
    }
    if (_thisPathMovement) _thisPathMovement->StartMovement();
    _onRestoreActions.Run();
    onRestoreAciton();
    if (_thisObjScoreSoundPlayer) _thisObjScoreSoundPlayer->EnableSound();
    _thisCollider->SetTrigger(false);
}

void ObjScore::SetActivePhysics(bool value) {
    if (!value && _thisCollider->Size() != _startColliderSize) _thisCollider->SetSize(_startColliderSize);
    _thisRigidbody->SetKinematic(!value);
    _thisRigidbody->SetPulled(value);
}

void ObjScore::EnablePhysics() {
    SetActivePhysics(true);
    if (!watch.IsRunning()) watch = StartRoutine(WatchHole());
}

engine::Routine ObjScore::WatchHole() {
    const auto isLoose = [this] {
        const engine::Ref<PlayerControl>& player = LocalInformation::player;
        return player && engine::NearVolume::IsLoose(player->object, object);
    };
    while (isLoose()) co_await engine::NextPhysicsStep();
    SetActivePhysics(false);
}

void ObjScore::DisableCollision() { _thisCollider->SetTrigger(true); }

void ObjScore::UpdatePosition(Vec3 position) {
    transform.SetPosition(position);
    _actualPosition = position;
}

void ObjScore::Magneto(float radius, float speed) {
    if (pull.IsRunning()) return;
    if (object.IsActive()) pull = StartRoutine(Pull(radius, speed));
    engine::EventBus::Add(GameEvents::StopMagneto, this, &ObjScore::StopMagneto);
}

engine::Routine ObjScore::Pull(float radius, float speed) {
    const auto isWithin = [this](float squaredDistance) {
        const engine::Ref<PlayerControl>& player = LocalInformation::player;
        if (!player) return false;
        const Vec3 way = player->transform.Position() - transform.Position();
        return glm::dot(way, way) < squaredDistance;
    };
    const float scale = LocalInformation::player ? LocalInformation::player->transform.WorldScale().x : 0;
    const float reach = scale * scale * radius;

    while (isWithin(reach / 2)) {
        MoveTowardsPlayer(speed);
        co_await engine::NextPhysicsStep();
    }
    // What would only just fit, slips through.
    const FoodModel* const model = TryGet(LocalInformation::round.foodModels, *this);
    const bool justFits = model && model->level == LocalInformation::round.playerLevel;
    if (justFits && LocalInformation::player) _thisCollider->SetSize(_startColliderSize * Vec3(0.65f, 1, 0.65f));
    while (isWithin(reach)) {
        MoveTowardsPlayer(speed);
        co_await engine::NextPhysicsStep();
    }
    StopMagneto();
}

void ObjScore::MoveTowardsPlayer(float speed) {
    if (_thisPathMovement) _thisPathMovement->StopMovement();
    const float step = engine::Time::FrameTime() * (static_cast<float>(LocalInformation::round.playerLevel) + speed);
    UpdatePosition(engine::MoveTowards(transform.Position(), LocalInformation::player->transform.Position(), step));
}

void ObjScore::StopMagneto() {
    pull.Stop();
    const FoodModel* const model = _thisPathMovement ? TryGet(LocalInformation::round.foodModels, *this) : nullptr;
    if (model && model->isLive) _thisPathMovement->StartMovement();
    engine::EventBus::Remove(GameEvents::StopMagneto, this, &ObjScore::StopMagneto);
}

void ObjScore::ResetActor() {
    StopAllRoutines();
    StopMagneto();
    transform.SetPositionAndRotation(_startPos, _startRotation);
    transform.SetLocalScale(_startScale);
    engine::Tweens::Complete(transform, false);
    for (const engine::Ref<engine::Object>& left : _tempObjects) engine::Destroy(left.Get());
    _tempObjects.clear();
    for (engine::Particles* particles : object.GetAllBelow<engine::Particles>(true)) particles->Clear();
}

void ObjScore::PostResetActor() {
    object.SetActive(true);
    isActive = true;
    RecordStart();
    SetActivePhysics(false);
    _thisCollider->SetEnabled(true);
    object.tag = "obj";
    JoinRound();
    EnableObject();
    for (engine::Particles* particles : object.GetAllBelow<engine::Particles>(true)) particles->Play();
}

}
