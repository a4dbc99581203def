/*
 * Fills the project's data under the names of contexts and checks which object a lookup finds. Get
 * goes by the class an object was offered as, while GetReference and ForEachReference also find it
 * by a base class.
 */
#include "framework/boot/project_data.h"

#include "tests/framework/support/project_world.h"

using namespace framework;

namespace {

struct Named : virtual IDependency {
    explicit Named(int number = 0) : number(number) {}
    int number;
};
struct Rose : Named { using Named::Named; };
struct Tulip : Named { using Named::Named; };

template<class T>
std::shared_ptr<T> Make(int number) { return std::make_shared<T>(number); }

}

TEST_CASE("What is offered is found by its exact class, nearest first") {
    ProjectWorld world;
    ProjectData& data = ProjectContext::data;
    data.Add("Boot", {Make<Rose>(1)});
    data.Add("Level", {Make<Rose>(2), Make<Tulip>(3)});
    CHECK(data.Get<Rose>()->number == 1);
    CHECK(data.Get<Rose>("Level")->number == 2);
    CHECK_FALSE(data.Get<Rose>(""));  // a context on an object without a name has nothing to do with the others
    CHECK_FALSE(data.Get<Named>());
    CHECK(data.GetReference<Named>()->number == 1);
    CHECK(data.ForEachReference<Named>().size() == 3);
    // An absent dependency does no harm by being asked for; using the result is what throws, and
    // the message names the class.
    CHECK_THROWS_WITH_AS(data.Get<Tulip>("Boot")->number = 0, "The Tulip was never set or is destroyed", engine::MissingObject);

    SUBCASE("The temporary container comes ahead of all, whatever the key") {
        data.SetTemporary(DependencyContainer({Make<Rose>(4)}));
        CHECK(data.Get<Rose>("Level")->number == 4);
    }
    SUBCASE("A context that comes later takes the place of one that has gone") {
        data.Remove("Boot");
        CHECK(data.Get<Rose>()->number == 2);
        // Map takes the place that Boot had, ahead of Level, so its 5 is found and not the 2.
        data.Add("Map", {Make<Rose>(5)});
        CHECK(data.Get<Rose>()->number == 5);
    }
    SUBCASE("Two of one class are refused at first, and later the last counts") {
        // The refusal covers the whole list: afterwards not even the first rose is found under
        // New. Boot exists already, so there the same pair is accepted and the 7 wins.
        CHECK_THROWS_AS(data.Add("New", {Make<Rose>(6), Make<Rose>(7)}), std::invalid_argument);
        CHECK_FALSE(data.ForEachReference<Named>("New").size());
        data.Add("Boot", {Make<Rose>(6), Make<Rose>(7)});
        CHECK(data.Get<Rose>()->number == 7);
    }
    SUBCASE("Under other classes, and then not under its own") {
        const auto rose = Make<Rose>(8);
        // Offered as Named and IDependency, the rose is not found as a Rose. It is filed under two
        // classes but counted once.
        data.Add(std::vector{AsDependency<Named, IDependency>(rose)});
        CHECK(data.Get<Named>()->number == 8);
        CHECK(data.Get<Rose>(ProjectData::globalKey).Get() == nullptr);
        CHECK(data.ForEachReference<Named>(ProjectData::globalKey).size() == 1);
    }
}
