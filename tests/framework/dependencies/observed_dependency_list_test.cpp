/*
 * Pools and observed lists of dependencies are joined, walked and changed, at once and over
 * several frames. An observed list tells additions first to listeners without arguments and then
 * to those who take the item. Plain calls go from the first listener to the last, awaited ones
 * from the last to the first with frames in between. Much can happen in those frames, so the tests
 * add listeners, cancel, or destroy the list while a task waits.
 */
#include "framework/dependencies/observed_dependency_list.h"

#include "tests/framework/support/project_world.h"

using namespace framework;

TEST_CASE("A loop over a pool sees what takes an element's place meanwhile, and nothing that is added") {
    struct Hole : virtual IDependency {};
    const auto first = std::make_shared<Hole>(), second = std::make_shared<Hole>(), late = std::make_shared<Hole>();
    DependencyPool<Hole> pool(DependencyPool<Hole>::Objects{first, second});
    DependencyPool<Hole>::Objects seen;
    // The length is fixed when the loop starts, but elements are fetched by place. The first pass
    // puts late at place 1, the second reads it there, and what AddRange appended is not reached.
    for (const auto& hole : pool) {
        seen.push_back(hole);
        pool[1] = late;
        pool.AddRange({second});
    }
    CHECK(seen == DependencyPool<Hole>::Objects{first, late});
}

TEST_CASE("Pools and lists can be made of others, and then keep their own places") {
    struct Hole : virtual IDependency {};
    const auto x = std::make_shared<Hole>(), y = std::make_shared<Hole>();
    DependencyPool<Hole> first(DependencyPool<Hole>::Objects{x}), second(first);
    // Making second from first copied the places, so this assignment must not show in first.
    second[0] = y;
    CHECK(first[0] == x);
    const DependencyPool<Hole> both{&first, &second};
    CHECK(both.Length() == 2);
    CHECK(both.ToString() == "DependencyPool<Hole>");
    ObservedDependencyList<Hole> list{&both, &first};
    // both gives x and y, then first gives x again: duplicates are kept, and the order is that of
    // the sources.
    CHECK(list.Count() == 3);
    CHECK(list[1] == y);
    CHECK(list.Contains(*y));

    // One place for all who walk it by hand.
    CHECK(list.MoveNext());
    CHECK(list.Current() == x);
    list.Reset();
    // After Reset the place is before the first element, where nothing can be read until MoveNext
    // is called.
    CHECK_THROWS_AS(list.Current(), std::out_of_range);
}

TEST_CASE("A binder fills a list, and says what it makes before it does") {
    struct Spot : virtual IDependency {
        int index = -1;
    };
    struct SpotsBind : ObservedDependencyListBinder<Spot> {
        using ObservedDependencyListBinder::ObservedDependencyListBinder;
        void Bind(ObservedDependencyList<Spot>& spots) override {
            // Added before the list is filled, or the three spots would go untold. It holds this
            // for the key, so the binder has to live while the list tells.
            spots.onAdd.AddListener(reactive::ActionListener<std::shared_ptr<Spot>>([this](const std::shared_ptr<Spot>& spot) {
                ProjectWorld::Write(key + std::to_string(spot->index));
            }));
            // The index is set before onAdd is told; otherwise the diary would show -1.
            AddCount(spots, 3, [](const std::shared_ptr<Spot>& spot, int index) { spot->index = index; });
        }
    };
    ProjectWorld world;
    SpotsBind bind("spot ");
    // The type is known before any list has been made.
    CHECK(bind.GetBindType() == typeid(ObservedDependencyList<Spot>));
    CHECK(bind.Make()->Count() == 3);
    CHECK(world.Read() == "spot 0\nspot 1\nspot 2\n");
}

TEST_CASE("An observed list tells changes in its two ways") {
    struct Hole : virtual IDependency {};
    using List = ObservedDependencyList<Hole>;
    ProjectWorld world;
    UnloadPool unload;
    const List::Item x = std::make_shared<Hole>(), y = std::make_shared<Hole>();
    List list;
    for (const std::string listener : {"A", "B"}) {
        // The listener's name is copied because the loop variable ends with its round, while x and
        // y live as long as the test.
        const auto write = [&, listener](const std::string& what, const List::Item& item) {
            ProjectWorld::Write(listener + what + (item == x ? "x" : "y"));
        };
        list.onAdd.AddListener([=] { ProjectWorld::Write(listener); }, unload);
        list.onAdd.AddListener([=](const List::Item& item) { write(" with ", item); }, unload);
        list.onRemove.AddListener([=, &list](const List::Item& item) {
            // The count is read at the moment of telling, which shows whether the item is still in
            // the list by then.
            write(" of " + std::to_string(list.Count()) + " without ", item);
        }, unload);
    }

    SUBCASE("at once") {
        list.Add(List::Items{x, y});
        // Listeners without arguments hear once for the whole batch. Those with an item hear per
        // item, and A and B both get x before y comes.
        CHECK(world.Read() == "A\nB\nA with x\nB with x\nA with y\nB with y\n");
        CHECK(list.Remove(x));
        // x has gone already: the answer is false and nobody is told.
        CHECK_FALSE(list.Remove(x));
        // Plain Remove tells before it takes the item out, hence 2 and not 1.
        CHECK(world.Read() == "A of 2 without x\nB of 2 without x\n");
    }
    SUBCASE("when one takes another's place, and when all go") {
        list.Add(x);
        world.Read();
        list.Set(0, y);
        // Setting a place counts as a removal followed by an addition, in that order.
        CHECK(world.Read() == "A of 1 without x\nB of 1 without x\nA\nB\nA with y\nB with y\n");
        CHECK_THROWS_AS(list.Set(1, x), std::out_of_range);
        list.onClear.AddListener([&] { ProjectWorld::Write("all " + std::to_string(list.Count())); }, unload);
        list.Clear();
        // Clear tells onClear while the items are still there, and onRemove hears nothing of it.
        CHECK(world.Read() == "all 1\n");
        CHECK(list.Count() == 0);
    }
    SUBCASE("several that go, to those who listened before the first went") {
        list.Add(List::Items{x, y});
        world.Read();
        // Adds another listener while the removal of y is being told. That one must stay silent
        // for x, because the listeners are settled for the whole batch.
        list.onRemove.AddListener([&] { list.onRemove.AddListener([] { ProjectWorld::Write("late"); }, unload); }, unload);
        // The second y is no longer in the list and is passed over.
        list.Remove(List::Items{y, y, x});
        CHECK(world.Read() == "A of 2 without y\nB of 2 without y\nA of 1 without x\nB of 1 without x\n");
        CHECK(list.Count() == 0);
    }
    SUBCASE("over several frames, from the last listener to the first") {
        const engine::Task<> adding = list.AddAsync({x, y}, {}, 0);
        // Both items are in at once; only the telling is spread over frames, and its first step,
        // B, falls within the call.
        CHECK(list.Count() == 2);
        CHECK(list.AddAsync({x}).IsDone());  // does nothing meanwhile
        CHECK(world.Read() == "B\n");
        world.Frames(4);
        CHECK(adding.IsDone());
        // Here a listener gets all items before the next listener has its turn, the reverse of the
        // plain Add.
        CHECK(world.Read() == "A\nB with x\nB with y\nA with x\nA with y\n");
        CHECK(list.Count() == 2);
        CHECK(list.RemoveAsync({x}).IsDone());
        // Awaited removal takes the item out first and tells afterwards, so the count is 1 where
        // the plain Remove shows 2.
        CHECK(world.Read() == "B of 1 without x\nA of 1 without x\n");
    }
    SUBCASE("and to a listener who comes before its kind's turn") {
        const engine::Task<> adding = list.AddAsync({x}, {}, 0);
        list.onAdd.AddListener([](const List::Item&) { ProjectWorld::Write("late"); }, unload);
        // A plain Add works even while the awaited one is under way; its lines are dropped by the
        // next read.
        list.Add(y);
        world.Read();
        world.Frames(5);
        CHECK(adding.IsDone());
        // Item listeners are looked up only when their turn comes, so late is included and, being
        // the newest, goes first.
        CHECK(world.Read() == "A\nlate\nB with x\nA with x\n");
    }
    SUBCASE("until nobody needs it any more") {
        engine::CancellationSource source;
        list.AddAsync({x}, source.Token(), 0);
        source.Cancel();
        world.Frames(2);
        CHECK(world.Read() == "B\n");
        // Cancelling stops the telling but leaves x in the list, and frees the list for the next
        // awaited addition: with y it holds two.
        CHECK(list.AddAsync({y}).IsDone());
        CHECK(list.Count() == 2);
    }
}

TEST_CASE("A list that changes under a loop ends it, and may itself end while it tells") {
    ProjectWorld world;
    struct Toy : virtual IDependency, IDisposable {
        void Dispose() override { ProjectWorld::Write("given back"); }
    };
    auto list = std::make_unique<ObservedDependencyList<Toy>>();
    list->Add({std::make_shared<Toy>(), std::make_shared<Toy>()});
    int seen = 0;
    const auto change = [&] {
        for (const std::shared_ptr<Toy>& toy : *list) {
            list->Remove(toy);
            for (int i = 0; i < 100; ++i) list->Add(std::make_shared<Toy>());
            // The toy has left the list and a hundred others have come in, yet the loop's
            // reference must still lead to a live object.
            seen += toy->GetType() == typeid(Toy);
        }
    };
    // The first pass runs to its end and the next step throws. Two toys less one plus a hundred
    // leaves 101.
    CHECK_THROWS_AS(change(), std::logic_error);
    CHECK(seen == 1);
    CHECK(list->Count() == 101);

    UnloadPool unload;
    list->onAdd.AddListener([] { ProjectWorld::Write("more"); }, unload);
    const engine::Task<> adding = list->AddAsync({std::make_shared<Toy>()}, {}, 0);
    // The list goes before a frame has run, and the task still has to come to its end.
    list = nullptr;
    world.Frames(2);
    CHECK(adding.IsDone());
    // Nothing has been read before this, so the text also shows that neither Remove nor the end of
    // the list disposes of a Toy.
    CHECK(world.Read() == "more\n");

    DependencyPool<Toy> pool(ObservedDependencyList<Toy>::Items{std::make_shared<Toy>()});
    // Disposing of the pool disposes of its elements too, and from then on the pool counts as
    // missing, so even asking its length throws.
    pool.Dispose();
    CHECK(world.Read() == "given back\n");
    CHECK_THROWS_AS(pool.Length(), engine::MissingObject);
}
