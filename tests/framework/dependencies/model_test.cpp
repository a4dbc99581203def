/*
 * Parts are filed on models under a class, and binders make and fill models when a context starts.
 * The first test uses a model's own events, the second the project-wide ones in
 * ProjectContext::components, which are chosen by the pair of model class and part class. The
 * third starts a context in which one binder makes a Player, another changes it and a third
 * declines, while an added component brings its own controller, binder and parameters. Listeners
 * are tied to an UnloadPool and end with it.
 */
#include "framework/dependencies/model.h"

#include "framework/boot/nimb_mvc_parameters.h"
#include "framework/boot/project_components.h"
#include "framework/dependencies/actor_binder.h"
#include "framework/dependencies/binder_system.h"
#include "tests/framework/support/project_world.h"

using namespace framework;

namespace {

struct Part : ModelComponent {};
struct Shield : Part {};
struct Wings : ModelComponent {};
struct Hole : Model {};
struct Rival : Model {};
namespace other {
// Shares its short name with the Hole above but is another type, which the check for mismatched
// listeners needs.
struct Hole : Model {};
}

struct PlainContext : SceneContext<ViewsEmptyContext> {};

}

TEST_CASE("A model's parts come and go, at most one of each class") {
    ProjectWorld world;
    UnloadPool unload;
    const auto hole = std::make_shared<Hole>();
    hole->OnAdd().AddListener([] { ProjectWorld::Write("added"); }, unload);
    // Hears removals of what is filed under Part only, so the Wings that go later leave no line.
    hole->OnRemove().AddListenerValue<std::shared_ptr<Part>>(
        reactive::ActionListener<>([] { ProjectWorld::Write("part removed"); }), unload);

    const auto shield = std::make_shared<Shield>();
    // The Shield is filed under Part, the class named here, so the place for Part is taken and the
    // plain Part that follows is refused.
    CHECK(hole->AddComponent<Part>(shield));
    CHECK_FALSE(hole->AddComponent(std::make_shared<Part>()));
    CHECK(hole->AddComponent(std::make_shared<Wings>()));
    CHECK(hole->TryGetComponent<Part>() == shield);
    // One object has to fit both classes: the Shield is a Part and a Shield, but nothing is both a
    // Part and Wings.
    CHECK(hole->ForEach<Part, Shield>().size() == 1);
    CHECK(hole->ForEach<Part, Wings>().empty());
    // This question goes by what the object is, not by the class it is filed under. Asked with an
    // object, it means that very one, so a fresh Shield is not found.
    CHECK(hole->IsHaveComponent<Shield>());
    CHECK(hole->IsHaveComponent(*shield));
    CHECK_FALSE(hole->IsHaveComponent(Shield()));

    CHECK_FALSE(hole->RemoveComponent(*shield));  // it is filed under the class that it was given as
    CHECK(hole->RemoveComponent<Part>());
    // Neither of these is the Wings that was added: removal goes by class, and the second one,
    // finding nothing left, does no harm.
    hole->RemoveComponents(std::vector{std::make_shared<Wings>(), std::make_shared<Wings>()});
    CHECK_FALSE(hole->HasComponents());
    CHECK(world.Read() == "added\nadded\npart removed\n");
}

TEST_CASE("Parts of one class on models of another are told across the project") {
    ProjectWorld world;
    UnloadPool unload;
    const auto tell = [](const char* what) {
        return reactive::ActionListener<Hole*, Shield*>([what](Hole*, Shield*) { ProjectWorld::Write(what); });
    };
    ProjectComponents& components = ProjectContext::components;
    components.AddOnAddListener<Hole, Shield>(tell("added"), unload);
    components.AddOnRemoveListener<Hole, Shield>(tell("removed"), unload);
    // Kept in a variable because taking a listener off needs the same one that was added, and tell
    // makes a new one per call.
    const auto brief = tell("nobody listens");
    components.AddOnAddListener<Hole, Shield>(brief);
    components.RemoveOnAddListener<Hole, Shield>(brief);
    components.AddOnRemoveListener<Hole, Shield>(brief);
    components.RemoveOnRemoveListener<Hole, Shield>(brief);

    const auto hole = std::make_shared<Hole>();
    const auto rival = std::make_shared<Rival>();
    hole->AddComponent(std::make_shared<Shield>());  // without a context nobody hears
    hole->RemoveComponent<Shield>();
    // From here on a context exists, and changes to parts are told.
    ProjectWorld::Place<PlainContext>("Test");
    hole->AddComponent(std::make_shared<Shield>());
    hole->AddComponent(std::make_shared<Wings>());
    // A Shield on a Rival is another pair than Hole and Shield, so it is counted below but not
    // told.
    rival->AddComponent(std::make_shared<Shield>());
    CHECK(components.ForEach<Shield>().size() == 2);
    hole->RemoveComponent<Shield>();
    CHECK(world.Read() == "added\nremoved\n");

    const reactive::ActionListener<other::Hole*, Shield*> namesake([](other::Hole*, Shield*) {});
    components.AddOnAddListener<other::Hole, Shield>(namesake, unload);
    // The mismatched listener is answered with one log entry and no exception, so a caller learns
    // of it only from the log.
    REQUIRE(world.log.size() == 1);
    CHECK(world.log[0].text.starts_with("ProjectComponents.AddOnAddListener<"));
    CHECK(world.log[0].text.ends_with("> - Invalid listeners!"));

    unload.Unload();
    // A context still exists and the pair fits, so the silence that follows comes from the
    // unloaded pool alone.
    hole->AddComponent(std::make_shared<Shield>());
    CHECK(world.Read() == "");
}

namespace {

struct Player : Actor<View> {
    std::string name;
};
struct Face : View {};

struct PlayerBind : ActorBinder<Player> {
    using ActorBinder::ActorBinder;
    void Bind(Player& player) override { player.name = player.GetView()->object.name; }
};
// Changes a Player that another binder has made, and makes none itself.
struct PraiseBind : BinderMod<Player> {
    void Bind(Player& player) override {
        player.name += " the Great";
        // The pool is the one given by whoever runs the binder, so this waits until the context is
        // destroyed.
        unload->Add([] { ProjectWorld::Write("forgotten"); });
    }
};
struct DeclinedBind : BinderMod<Player>, IBindConditions {
    // A refusal here skips Bind; otherwise the name would end up as nobody.
    bool IsNeedBinding() override { return false; }
    void Bind(Player& player) override { player.name = "nobody"; }
};
struct PlayersBind : BinderSystem {
    void Bind() override {
        // The order counts: PraiseBind appends to the name that PlayerBind assigns, so the other
        // way round the praise would be overwritten.
        Add(PlayerBind(ProjectContext::scene->Views().generated[0].Get()));
        Add(WithUnload(PraiseBind(), tooEarly));
        Add(DeclinedBind());
    }
    UnloadPool tooEarly;  // whoever runs a binder gives it another one
};

struct PlayersContext : SceneContext<ViewsEmptyContext> {
    struct Models : ModelsContext {
        void Bind() override { Add(PlayersBind()); }
    };
    std::shared_ptr<ModelsContext> CreateModels() override { return std::make_shared<Models>(); }
};

struct Extra : ContextComponent {
    struct Announcer : virtual IController, IInit {
        // Controllers get Init after all binders have run, so the name is already the finished
        // \"Ada the Great\".
        void Init() override { ProjectWorld::Write(ProjectContext::data.Get<Player>()->name); }
    };
    struct HoleBind : Binder<Hole> {
        // There is nothing to fill, but having a binder is enough for a Hole to be made and
        // stored.
        void Bind(Hole&) override {}
    };
    void CreateControllers() override { Add<Announcer>(); }
    void CreateBinders() override { AddBinder(HoleBind()); }
    void CreateParameters() override { Load(&settings); }
    // Static because its address is handed to the context, so it must not end with it.
    inline static NimbMVCParameters settings;
};

}

TEST_CASE("Binders work in groups, change each other's models, and come with added components") {
    ProjectWorld world;
    engine::Object& object = engine::Object::Create("Players");
    // While the object is inactive the context does not start, which leaves time to set its views
    // and components. SetActive(true) then runs the whole start.
    object.SetActive(false);
    PlayersContext& context = object.Add<PlayersContext>();
    context.views.generated = {&engine::Object::Create("Ada").Add<Face>()};
    context.components = {&engine::Object::Create("Extra").Add<Extra>()};
    object.SetActive(true);
    CHECK(world.Read() == "Ada the Great\n");
    CHECK(ProjectContext::data.Get<Hole>());
    CHECK(ProjectContext::data.Get<NimbMVCParameters>("Players"));
    engine::Destroy(&object);
    CHECK(world.Read() == "forgotten\n");
    CHECK(world.log.empty());
}
