/*
 * Drives WindowsService with small windows that note their hooks, so that an expected order can be
 * compared as a list of strings. WindowsWorld registers the templates, adds a root canvas and
 * subscribes to the events; hooks and listeners write to the same list, which shows how the two
 * interleave. Rows and pages, further down, do without the service and are connected by hand. The
 * list and the names of failing hooks are static, so they outlast a case and have to be reset.
 */
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/objects/lifecycle.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"
#include "utilities/windows/canvas_windows_root.h"
#include "utilities/windows/windows_data_base.h"

using namespace engine;
using namespace utilities::windows;

namespace {

// WindowsWorld empties it at its start; a case without that world has to do so itself.
std::vector<std::string> calls;

// Notes its hooks, and can fail in one of them.
template<int Priority, char Name>
struct TestWindow : WindowBehavior,
                    framework::IInit,
                    framework::IApplyResolving,
                    framework::IBeginPlay,
                    framework::IUpdateConnection {
    // One for each instantiation, so A::failing leaves B alone. Whoever sets it clears it again,
    // or later cases would fail in that hook too.
    inline static std::string failing;

    int priority() const override { return Priority; }
    std::string GetKey() const override { return {Name}; }
    void Note(const std::string& call) {
        // Noted before the throw, so a hook that fails still appears in the list.
        calls.push_back(std::string{Name} + " " + call);
        if (call == failing) throw std::runtime_error("on purpose");
    }
    void Initialize() override { Note("Initialize"); }
    void Init() override { Note("Init"); }
    void ApplyResolving() override { Note("ApplyResolving"); }
    void BeginPlay() override { Note("BeginPlay"); }
    void UpdateConnection() override { Note("UpdateConnection"); }
    void Show() override { Note("Show"); }
    void Hide() override { Note("Hide"); }
};
using A = TestWindow<0, 'A'>;
using B = TestWindow<0, 'B'>;
using C = TestWindow<-1, 'C'>;

// Isn't kept for the next time.
struct D : WindowBehavior {
    std::string GetKey() const override { return "D"; }
    // The window ends inside its own Hide, and the service still has to hand it to onHide
    // afterwards.
    void Hide() override { engine::Destroy(&object); }
};

// Goes by the name of its class.
struct Question : WindowBehavior {};

struct WindowsWorld : TestWorld {
    WindowsWorld() {
        calls.clear();
        auto base = std::make_unique<WindowsDataBase>();
        base->all = {Template<A>(), Template<B>(), Template<C>(), Template<D>(), Template<Question>()};
        Resources::Add("WindowsDataBase", std::move(base));
        WindowsService::AddRoot(Object::Create("windows").Add<Canvas>());
        WindowsService::onShow().AddListener(Listener("onShow"), pool);
        WindowsService::onHide().AddListener(Listener("onHide"), pool);
        WindowsService::onUpdateVisible().AddListener(Listener("onUpdateVisible"), pool);
    }
    template<class T>
    static Ref<WindowBehavior> Template() {
        Object& made = Lifecycle::Build("window", nullptr);
        Component& window = Lifecycle::BuildComponent(made, TypeOf<T>());
        Lifecycle::MakeTemplate(made);
        return static_cast<T*>(&window);
    }
    static framework::reactive::ActionListener<> Listener(const char* name) {
        return framework::reactive::ActionListener<>([name] { calls.push_back(name); });
    }
    // Keys from the bottom to the top: in "CBA", A lies on top and is what Hide takes first.
    static std::string Standing() {
        std::string names;
        for (const Ref<WindowBehavior>& window : WindowsService::ForeachVisible()) names += window->GetKey();
        return names;
    }
    framework::UnloadPool pool;
};

}

TEST_CASE("Windows stand by priority, the last shown on top, each once") {
    WindowsWorld world;
    // Gives A, then AB, then CAB, as the priority of -1 puts C below the others, then CBA, as the
    // second show of A lifts the one already there.
    for (const char* key : {"A", "B", "C", "A"}) WindowsService::ShowWindow({.key = key});
    CHECK(world.Standing() == "CBA");
    CHECK(WindowsService::ForeachVisible()[2]->object.Index() == 2);
    CHECK(WindowsService::Hide()->GetKey() == "A");
    CHECK(world.Standing() == "CB");
    CHECK(WindowsService::ShowWindow({.key = "unknown"}) == nullptr);
}

TEST_CASE("The first show makes a window, later ones refresh it; events come in their order") {
    WindowsWorld world;
    const auto show = [] { return WindowsService::ShowWindow({.key = "A"}); };
    show();
    // What sets the window up comes before Show, and the events come last, so their listeners meet
    // a window that is ready.
    CHECK(calls == std::vector<std::string>{"A Initialize", "A Init", "A ApplyResolving", "A BeginPlay", "A Show", "onShow", "onUpdateVisible"});
    calls.clear();
    WindowsService::Hide();
    CHECK(calls == std::vector<std::string>{"onUpdateVisible", "A Hide", "onHide"});
    calls.clear();
    const Ref<WindowBehavior> first = show();
    // The hidden window was kept, so UpdateConnection takes the place of the four hooks that set
    // it up.
    CHECK(calls == std::vector<std::string>{"A UpdateConnection", "A Show", "onShow", "onUpdateVisible"});

    // Its scene ends, and the next one has a window of its own.
    Scenes::Replace("next", 1);
    CHECK(WindowsService::visibleCount() == 0);
    WindowsService::AddRoot(Object::Create("windows").Add<Canvas>());
    CHECK(show() != nullptr);
    // A Ref turns false once its object has ended: the old window went with its scene and isn't
    // the one shown now.
    CHECK_FALSE(first);
}

TEST_CASE("What opens while all windows close stays open") {
    WindowsWorld world;
    for (const char* key : {"A", "B"}) WindowsService::ShowWindow({.key = key});
    std::string standing;
    WindowsService::onHide().AddListener(framework::reactive::ActionListener<>([&] {
        standing += world.Standing() + " ";
        // True after the first event alone, so C opens once. HideAll leaves both windows standing
        // while its events run, so the second event sees CAB. C wasn't among those it set out to
        // close, and stays.
        if (standing == "AB ") WindowsService::ShowWindow({.key = "C"});
    }), world.pool);
    WindowsService::HideAll();
    CHECK(standing == "AB CAB ");
    CHECK(world.Standing() == "C");
    CHECK(WindowsService::Hide() != nullptr);
    CHECK(WindowsService::visibleCount() == 0);
}

TEST_CASE("Who listens learns which window was hidden, also when it ended with that") {
    WindowsWorld world;
    std::string hidden;
    // GetKey is called on a window that D::Hide has already given to Destroy, so the object must
    // outlast the event.
    WindowsService::onHide().AddListener([&](WindowBehavior* window) { hidden += window->GetKey(); }, world.pool);
    WindowsService::ShowWindow({.key = "D"});
    CHECK(WindowsService::Hide() != nullptr);
    WindowsService::ShowWindow({.key = "D"});
    WindowsService::HideAll();
    CHECK(hidden == "DD");
}

TEST_CASE("A window that fails is shown as far as it came, or not at all when its caller brought what it needs") {
    WindowsWorld world;
    A::failing = "ApplyResolving";
    // Without dependencies from the caller, the failure is logged and the window is returned all
    // the same.
    CHECK(WindowsService::ShowWindow({.key = "A"}) != nullptr);
    CHECK(world.log.size() == 1);
    CHECK(world.log[0].text.find("Invalid ApplyResolving operation - ") != std::string::npos);
    A::failing.clear();

    B::failing = "Init";
    const int objects = Lifecycle::LivingObjects();
    // Bringing dependencies, even an empty list, sends the exception on to the caller, and what
    // was built until then is taken away. The count was taken after A, which stays.
    CHECK_THROWS(WindowsService::ShowWindow({.key = "B", .dependencies = std::vector<framework::Dependency>{}}));
    CHECK(Lifecycle::LivingObjects() == objects);
    B::failing.clear();
}

namespace {

// A row of a window. Its entries are connected to it.
struct Row : WindowComponentBehaviour, framework::IInit, framework::IApplyResolving, framework::IUpdateConnection, virtual framework::IUnload {
    using WindowComponentBehaviour::Disconnect;
    using WindowContext::Connect;
    using WindowContext::ForEachConnections;
    void Init() override { calls.push_back(object.name + " Init"); }
    void ApplyResolving() override {
        // Notes whether a Label can be found in the project context, which shows that the
        // dependencies given to Connect have arrived there.
        if (framework::ProjectContext::data.Get<Label>()) calls.push_back(object.name + " labelled");
    }
    void UpdateConnection() override { calls.push_back(object.name + " updates"); }
    void Unload() override { calls.push_back(object.name + " Unload"); }

    struct Label : virtual framework::IDependency {};
};
// Has no hooks of its own, so connecting or updating it leaves no trace in the list.
struct Plain : WindowComponentBehaviour {};

struct Page : WindowBehavior {
    using WindowContext::Connect;
    using WindowContext::Disconnect;
    using WindowContext::ForEachConnections;
};

}

TEST_CASE("A window's parts come and go with all that is connected to them") {
    TestWorld world;
    // The rows look into ProjectContext when they are connected, so it is created first and
    // released at the end.
    framework::ProjectContext::CreateContext();
    calls.clear();
    // Empties the list while reading it, so a check sees just what came since the last one.
    const auto taken = [] { return std::exchange(calls, {}); };
    using Calls = std::vector<std::string>;
    Page& page = Object::Create("page").Add<Page>();
    Row &first = Object::Create("first").Add<Row>(), &second = Object::Create("second").Add<Row>();
    Row& entry = Object::Create("entry").Add<Row>();
    Plain& plain = Object::Create("plain").Add<Plain>();
    const std::vector<Ref<Row>> rows{&first, &second};

    page.Connect(rows, {std::make_shared<Row::Label>()});
    page.Connect(first);  // it is already
    page.Connect(plain);
    CHECK(taken() == Calls{"first Init", "first labelled", "second Init", "second labelled"});
    page.Reconnect(second, {});  // an empty list takes the place of the last one
    CHECK(taken() == Calls{"second Unload", "second Init"});
    first.Connect(entry);
    page.UpdateConnections<Plain>();
    // Goes to the page's own parts and not down to entry, which is connected to first. The call
    // for Plain before it adds nothing to the list.
    page.UpdateConnections();
    CHECK(taken() == Calls{"entry Init", "first updates", "second updates"});

    SUBCASE("anew") {
        // doctest runs the case from its start for each subcase, so the steps above come first
        // here and below. One row is unloaded and set up again before the next has its turn, and
        // entry isn't connected anew.
        page.Reconnect(rows);
        CHECK(taken() == Calls{"first Unload", "entry Unload", "first Init", "second Unload", "second Init"});
        CHECK(first.ForEachConnections().empty());
    }
    SUBCASE("by themselves, once") {
        CHECK(first.Disconnect());
        // Succeeds again, but Unload doesn't run a second time. The page no longer knows the row
        // and answers false; of its three parts, second and plain remain.
        CHECK(first.Disconnect());
        CHECK_FALSE(page.Disconnect(first));
        CHECK(taken() == Calls{"first Unload", "entry Unload"});
        CHECK(first.Root() == nullptr);
        CHECK(page.ForEachConnections().size() == 2);
    }
    SUBCASE("or with the window") {
        // The rows are objects of their own, not children of the page: the connections alone carry
        // its end on to them, and through first to entry.
        Destroy(&page.object);
        CHECK(taken() == Calls{"first Unload", "entry Unload", "second Unload"});
        CHECK(entry.State() == ConnectState::Disconnected);
    }
    framework::ProjectContext::Release();
}

TEST_CASE("Windows open on the root that came last, and go on there when it has left") {
    WindowsWorld world;
    Canvas* const first = WindowsService::root();
    const auto parentOf = [](const char* key) { return WindowsService::ShowWindow({.key = key})->object.Parent(); };
    CHECK(parentOf("A") == &first->object);
    Canvas &second = Object::Create("second").Add<Canvas>(), &third = Object::Create("third").Add<Canvas>();
    // With true, the window that is open moves along, so A now lies under second. Removing that
    // root later doesn't move it back.
    WindowsService::AddRoot(second, true);
    CHECK(second.object.ChildCount() == 1);
    WindowsService::RemoveRoot(second);
    CHECK(WindowsService::root() == first);
    CHECK(second.object.ChildCount() == 1);
    WindowsService::AddRoot(third);
    CHECK(parentOf("B") == &third.object);
    WindowsService::RemoveRoot(*first);  // the one before
    WindowsService::RemoveRoot(third);  // there is no other
    CHECK(WindowsService::root() == &third);
}

TEST_CASE("A listener that fails costs itself alone: its window can be closed") {
    WindowsWorld world;
    const framework::reactive::ActionListener<> failing([] { throw std::runtime_error("on purpose"); });
    WindowsService::onShow().AddListener(failing, world.pool);
    WindowsService::onUpdateVisible().AddListener(failing, world.pool);
    WindowsService::onHide().AddListener(world.Listener("last"), world.pool);
    CHECK(WindowsService::ShowWindow({.key = "A"}) != nullptr);
    CHECK(WindowsService::visibleCount() == 1);
    calls.clear();
    CHECK(WindowsService::Hide() != nullptr);
    CHECK(WindowsService::visibleCount() == 0);
    CHECK(calls == std::vector<std::string>{"onUpdateVisible", "A Hide", "onHide", "last"});
    // Three failures: onShow once, onUpdateVisible at the show and again at the hide.
    CHECK(world.log.size() == 3);
}

TEST_CASE("Buttons open a window by its class, and close the top one") {
    WindowsWorld world;
    Object& button = Object::Create("button");
    button.Add<WindowButtonShow<Question>>().Show();
    Question* const shown = WindowsService::TryGetVisible<Question>();
    REQUIRE(shown);
    CHECK(WindowsService::TryGetTop<Question>() == shown);
    CHECK_FALSE(WindowsService::TryGetVisible<A>());
    button.Add<WindowButtonHide>().Hide();
    CHECK_FALSE(shown->IsVisible());

    CHECK(WindowsService::Show<Question>() == shown);
    CHECK(WindowsService::Hide<Question>() == shown);
    CHECK(WindowsService::Destroy<Question>());  // it is forgotten, so another one comes
    CHECK(WindowsService::Show<Question>() != shown);
}

TEST_CASE("A button opens the window that data names") {
    WindowsWorld world;
    RegisterWindows();
    // Places a button for the key, counts what its validation objects to and then fires it, so one
    // call covers both the check of the data and the click.
    const auto validated = [](const char* key) {
        const Object& made = PlaceAuthored(fmt::format(R"(<object name="button"> <Button/> <WindowButton shows="{}"/> </object>)", key));
        std::vector<std::string> problems;
        made.Get<WindowButton>()->Validate(problems);
        made.Get<Button>()->Fire();
        return problems.size();
    };
    CHECK(validated("B") == 0);
    CHECK(world.Standing() == "B");
    // An unknown key costs one problem at validation, and the click opens nothing.
    CHECK(validated("Skings") == 1);
    CHECK(world.Standing() == "B");
}
