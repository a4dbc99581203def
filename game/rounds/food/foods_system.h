#pragma once

#include "engine/data/resources.h"
#include "engine/objects/object.h"
#include "framework/controllers/controller.h"

// Arrows at the edge of the screen, towards food out of sight. They are switched off: IsNeedArrows says no.
namespace game::rounds {

class MarkerArrow : public engine::Component {
public:
    enum class State : std::uint8_t { None = 0, Friendly = 1, Danger = 2 };

    static void Describe(engine::Fields<MarkerArrow>& fields);

    void SetState(State value);
    void SetVisible(bool value);
    void TurnTo(engine::Vec3 place);  // half of the way with each call

private:
    bool isVisible = true;
    State state = State::None;
    engine::Ref<engine::Object> arrow;
    engine::Ref<engine::Object> stateNone;  // one of the three is shown
    engine::Ref<engine::Object> stateFriendly;
    engine::Ref<engine::Object> stateDanger;
};

class FoodsParameters : public engine::Asset, public virtual framework::IDependency {
public:
    static constexpr const char* resource = "FoodsParameters";
    static FoodsParameters* LoadFromResources() { return engine::Resources::Load<FoodsParameters>(); }
    static void Describe(engine::Fields<FoodsParameters>& fields) {
        fields("marker", &FoodsParameters::marker).Required();
        fields("pull", &FoodsParameters::pull);
    }

    engine::Ref<engine::Object> marker;  // template
    engine::Vec3 pull{0};                // on each thing while it stands and falls by itself; units/s², on top of gravity
};

class FoodsSystem final : public virtual framework::IController, public framework::IBeginPlay {
public:
    void BeginPlay() override;
};

class MarkersController final : public virtual framework::IController, public framework::IBeginPlay {
public:
    explicit MarkersController(FoodsSystem& root) : _root(root) {}
    void BeginPlay() override;

private:
    static bool IsNeedArrows() { return false; }

    FoodsSystem& _root;
    framework::Link<FoodsParameters> _foodsParameters = framework::ProjectContext::data.Get<FoodsParameters>();
};

}
