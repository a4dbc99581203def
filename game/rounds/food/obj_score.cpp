/*
 * Carries an edible thing through a round. AwakeActor records its start pose; StartActor measures
 * it, derives a level from the size and adds a record to the round's list. When a hole swallows
 * it, EatFoodMath hands back the level while the Eaten routine marks the record dead, lets the
 * thing fall for half a second and passes it to the round's rules. A respawn hides the models,
 * waits, restores the recorded pose and makes the record live again. For another round ResetActor
 * clears up first, and PostResetActor then lets the thing join anew.
 */
#include "game/rounds/food/obj_score.h"

#include <algorithm>

#include "engine/drawing/model.h"
#include "engine/drawing/particles.h"
#include "engine/events/event_bus.h"
#include "engine/maths/random.h"
#include "engine/objects/layers.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/physics/opening.h"
#include "engine/sound/audio_source.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/food/obj_score_sound_player.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/mode_parameters.h"
#include "game/rounds/scenery/path_movement.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/user_stats_prefs.h"

namespace game::rounds {

using engine::Vec3;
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
        // Rounded to tenths, so a model 1.26 wide gets a box of 1.3.
        if (model) box->SetSize(glm::round(engine::Models::SizeOf(model->model) * 10.0f) / 10.0f);
    } else if (model && model->model.empty()) {
        model->SetModel(engine::Models::BoxOf(box->Size(), PaintFor(thisType.baseColor)));
    }
    if (object.GetBelow<engine::AudioSource>(true)) object.GetOrAdd<ObjScoreSoundPlayer>();
    const Vec3 size = box->Size();
    // A centre of zero counts as not written. The box is raised by half its height, so that it
    // stands on the object's origin.
    if (box->Center() == Vec3(0)) box->SetCenter({0, size.y / 2, 0});
    if (!object.Get<engine::Body>()) {
        // The mass grows like a surface, not like the volume: a box of 2 by 2 by 2 has 8^(2/3) = 4
        // and weighs 2. With a volume below 1 the minimum of 0.5 takes over.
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
    // OnRead has added a box and a body where they were missing, so both can be looked up here.
    physics.Begin();
    _thisPathMovement = object.Get<PathMovement>();
    _thisObjScoreSoundPlayer = object.Get<ObjScoreSoundPlayer>();
    const std::vector<engine::Model*> models = object.GetAllBelow<engine::Model>(true);
    _meshRenderer.assign(models.begin(), models.end());
}

void ObjScore::OnEnabled() {
    if (_thisPathMovement) _thisPathMovement->OnEnableActor();
}

void ObjScore::OnStarted() { physics.SetActivePhysics(false); }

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
    // Only after JoinRound, because the test needs the size that SetLevel measures.
    if (HangsOverPit()) StartRoutine(HideUntilPlay());
}

void ObjScore::RecordStart() {
    _startRotation = transform.Rotation();
    _startPos = _actualPosition = transform.Position();
    _startScale = transform.LocalScale();
}

void ObjScore::JoinRound() {
    SetLevel();
    // An earlier record isn't looked for, so the round's list has to be emptied before a thing
    // joins again. With two records TryGet would find just the first.
    LocalInformation::round.foodModels.push_back({this, foodLevel, true});
    // A level without an entry in the score table makes at() throw.
    LocalInformation::round.totalLocationScores += LocalInformation::round.place->scoreEatFood.at(foodLevel);
}

void ObjScore::SetLevel() {
    const Vec3 scale = transform.LocalScale(), box = physics.Size();
    size = std::max(scale.x * box.x, scale.z * box.z);
    if (IsTree()) size *= 2;  // the crown is wider than the box, which is as wide as the trunk

    const GameController& location = *LocalInformation::round.place;
    const std::vector<float>& limits = location.levelsLimits;
    // The level is the index of the last limit that isn't above the size. With limits 1, 2 and 4 a
    // size of 3 gives level 1, and so does exactly 2. Below the first limit foodLevel keeps the
    // value it had.
    const auto next = std::ranges::upper_bound(limits, size);
    if (next != limits.begin()) foodLevel = static_cast<int>(next - limits.begin()) - 1;
    const int highest = LocalInformation::round.parameters->maxPlayerLevel;
    // With a highest level of 10 a thing of level 10 stays there, while 11 and above become 9.
    if (foodLevel > highest) foodLevel = highest - 1;  // giants are there to reach the last level with
}

// The level is returned without waiting for the fall. The actions for being eaten run for whoever
// ate it, onEatPlayerAction only for the player.
int ObjScore::EatFoodMath(Vec3 eaterPosition, bool eaterIsPlayer) {
    isActive = false;
    StartRoutine(Eaten(eaterPosition, eaterIsPlayer));
    _onEatActions.Run();
    onEatAction();
    if (eaterIsPlayer) onEatPlayerAction();
    return foodLevel;
}

engine::Routine ObjScore::Eaten(Vec3 eaterPosition, bool eaterIsPlayer) {
    // Without its box nothing touches the thing on its way down. ResetToStartPosition gives back
    // both the tag and the box.
    object.tag = "Untagged";
    physics.SetSolid(false);
    if (FoodModel* const model = TryGet(LocalInformation::round.foodModels, *this)) {
        // From now on the end of a magnet pull doesn't start the path again either.
        model->isLive = false;
        ++LocalInformation::round.deadFood;
    }
    // A kinematic body leaves the movement to Fall alone; loose, it would be moved by the physics,
    // too.
    physics.SetActivePhysics(false);
    if (_thisPathMovement) _thisPathMovement->StopMovement();
    // Afterwards it is hidden: by then the roof of a tower has to be below the ground, too.
    constexpr float fallTime = 0.5f;
    const float height = physics.Size().y * transform.LocalScale().y;
    // At 90 units a second a thing sinks 45 in the half second. One 60 high needs more: 1.05 * 60
    // / 0.5 = 126, which takes it down 63.
    const float fallSpeed = std::max<float>(eaterIsPlayer ? 90 : 50, 1.05f * height / fallTime);
    const float spinSpeed = eaterIsPlayer ? 0 : 250;
    engine::RoutineHandle fall = StartRoutine(physics.Fall(eaterPosition, fallSpeed, spinSpeed));
    co_await engine::Seconds(fallTime);
    // Fall has no end of its own and would go on sinking the thing after a respawn.
    fall.Stop();
    if (_thisObjScoreSoundPlayer) _thisObjScoreSoundPlayer->DisableSound();
    LocalInformation::round.rules->OnEatFoodMath(*this);
}

void ObjScore::RespawnFood(float minRespawnTime, float maxRespawnTime) {
    const float delay = shell::UserStatsPrefs::IsFirstGame() ? shell::UserStatsPrefs::FirstGameFoodRandRespawnTime()
                                                             : engine::Random::Float(minRespawnTime, maxRespawnTime);
    StartRoutine(HideAndRespawn(delay));
}

void ObjScore::RespawnFoodPhysics(float minRespawnTime, float maxRespawnTime) {
    physics.SetActivePhysics(true);
    RespawnFood(minRespawnTime, maxRespawnTime);
}

void ObjScore::ShowModels(bool isShown) {
    // The object itself stays active, because the routines that show it again run on it. A model
    // may have been destroyed since OnCreated, hence the test.
    for (const engine::Ref<engine::Model>& model : _meshRenderer) {
        if (model) model->SetEnabled(isShown);
    }
}

// Rivals also begin where things stand. What fits in falls as soon as time goes on.
bool ObjScore::HangsOverPit() const {
    return std::ranges::any_of(engine::Opening::All(), [&](const engine::Opening* pit) {
        // The height is left out, so only the distance on the ground counts. A pit of radius 1.5
        // takes a thing 2.5 wide whose origin is less than 1.5 from its centre, but not one 3
        // wide.
        const Vec3 way = (pit->transform.Position() - transform.Position()) * Vec3(1, 0, 1);
        return size < 2 * pit->Radius() && glm::length(way) < pit->Radius();
    });
}

engine::Routine ObjScore::HideUntilPlay() {
    ShowModels(false);
    co_await engine::Until([] { return !LocalInformation::display.IsWaitingForTap(); });
    ShowModels(true);
}

engine::Routine ObjScore::HideAndRespawn(float delay) {
    ShowModels(false);
    // A thing with a path doesn't come back from here: it stays hidden and its record stays dead.
    if (_thisPathMovement) co_return;
    co_await engine::Seconds(delay);
    ResetToStartPosition();
    // Live before EnableObject, whose restore actions then already find the thing on the map.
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
    // Below a size of 2 a thing is simply there again; larger ones grow from nothing to their
    // start scale.
    if (size >= smallestToGrow) engine::ScaleTo(transform, _startScale, 0.2f).FromNow(0).With(engine::Ease::BackOut);
    physics.SetSolid(true);
    object.tag = "obj";
}

void ObjScore::EnableObject() {
    isActive = true;
    ShowModels(true);
    if (_thisPathMovement) _thisPathMovement->StartMovement();
    _onRestoreActions.Run();
    onRestoreAciton();
    if (_thisObjScoreSoundPlayer) _thisObjScoreSoundPlayer->EnableSound();
    // Undoes DisableCollision. A box left as a trigger would hold nothing and rest on nothing.
    physics.EnableCollision();
}

void ObjScore::UpdatePosition(Vec3 position) {
    transform.SetPosition(position);
    _actualPosition = position;
}

void ObjScore::Magneto(float radius, float speed) {
    // While a pull is running, a new radius or speed is ignored, and the event gets no second
    // subscription.
    if (_magnet.IsRunning()) return;
    _magnet.Magneto(radius, speed);
    engine::EventBus::Add(GameEvents::StopMagneto, this, &ObjScore::StopMagneto);
}

void ObjScore::StopMagneto() {
    _magnet.StopMagneto();
    engine::EventBus::Remove(GameEvents::StopMagneto, this, &ObjScore::StopMagneto);
}

void ObjScore::AddTempObject(engine::Object& made) {
    // References to objects that are gone already are dropped here, so the list doesn't grow
    // through a long round. ResetActor destroys those that are left.
    std::erase(_tempObjects, nullptr);
    _tempObjects.push_back(&made);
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
    isLeaning = false;
    // Recorded anew, so if the thing has been moved since ResetActor, later respawns use the new
    // place.
    RecordStart();
    // This has to come before JoinRound: it restores a box that the magnet has slimmed, which
    // would otherwise be measured too narrow and could give too low a level.
    physics.SetActivePhysics(false);
    physics.SetSolid(true);
    object.tag = "obj";
    JoinRound();
    EnableObject();
    // EnableObject has just shown the models, so hiding them any earlier would be undone.
    if (HangsOverPit()) StartRoutine(HideUntilPlay());
    for (engine::Particles* particles : object.GetAllBelow<engine::Particles>(true)) particles->Play();
}

}
