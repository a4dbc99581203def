/*
 * Pins down what UnloadPool and TryUnload do with their entries: the order, repeated calls,
 * entries that come in the middle, and one that throws. Leaver adds its letter to a shared string,
 * which so tells who left and when.
 */
#include "framework/reactive/unload.h"

#include <stdexcept>
#include <string>

#include "tests/support/world.h"

using namespace framework::reactive;

namespace {

struct Leaver : virtual IUnload {
    Leaver(std::string& left, char name) : left(left), name(name) {}
    void Unload() override {
        if (name == '!') throw std::runtime_error("cannot leave");
        left += name;
    }
    std::string& left;
    char name;
};

}

TEST_CASE("A pool unloads its entries in order, and again at every call") {
    std::string left;
    UnloadPool pool;
    const auto a = pool.Add(std::make_shared<Leaver>(left, 'a'));
    pool.Add([&] {
        left += 'b';
        // What is added during Unload waits for the next call. The first gives "aba", the second
        // "aba" and the c from the first; the c added by the second is cleared unheard.
        pool.Add(std::make_shared<Leaver>(left, 'c'));
    });
    pool.Add(a);

    pool.Unload();
    CHECK(left == "aba");
    CHECK(pool.IsUnloaded());
    pool.Unload();
    CHECK(left == "abaabac");

    pool.Clear();
    CHECK_FALSE(pool.IsUnloaded());
    pool.Unload();
    CHECK(left == "abaabac");
}

TEST_CASE("An entry that cannot leave") {
    TestWorld world;
    std::string left;
    std::vector<std::shared_ptr<Leaver>> leavers;
    for (const char name : {'a', '!', 'c'}) leavers.push_back(std::make_shared<Leaver>(left, name));

    SUBCASE("ends a pool's call, and the caller hears of it") {
        UnloadPool pool;
        for (const auto& each : leavers) pool.Add(each);
        CHECK_THROWS_AS(pool.Unload(), std::runtime_error);
        CHECK(left == "a");
        CHECK_FALSE(pool.IsUnloaded());
        // Goes on behind the entry that threw: a isn't unloaded again, and c gets its turn.
        pool.UnloadRest();
        CHECK(left == "ac");
    }
    SUBCASE("is logged when elements are unloaded one by one") {
        // Here each fault is caught by itself, so c leaves although '!' before it threw.
        TryUnload(leavers);
        CHECK(left == "ac");
        REQUIRE(world.log.size() == 1);
        CHECK(world.log[0].text.starts_with("Unload.Exception - Leaver"));
    }
}
