/*
 * Checks how assets, templates and mistakes in data come out of the loader, with small component
 * and asset types declared here and a data folder kept for these tests. A case builds a
 * ResourceWorld, which registers the types under the names used in the data and sets the creation
 * counter back to zero. It then loads by path and compares fields, references, copies and creation
 * calls. Where a lookup is meant to be silent, the log has to be empty at the end. The expected
 * numbers come from the data files, so both must be changed together.
 */
#include "engine/application/validation.h"
#include "engine/data/resources.h"
#include "tests/support/data_folder.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

// Counts the OnCreated calls of Light for the whole program. ResourceWorld sets it to 0, or the
// calls of one case would be counted in the next.
int created = 0;

struct Light : Component {
    float brightness = 1;
    Ref<Object> bulb;
    Ref<Object> target;
    Ref<Light> lamp;
    static void Describe(Fields<Light>& fields) {
        fields("brightness", &Light::brightness);
        fields("bulb", &Light::bulb);
        fields("target", &Light::target);
        fields("lamp", &Light::lamp);
    }
    void OnCreated() override { ++created; }
};

struct Price {
    int coins = 0;
    int gems = 0;
    static void Describe(Fields<Price>& fields) {
        fields("coins", &Price::coins).Required();
        fields("gems", &Price::gems);
    }
};
struct Settings : Asset {
    int limit = 1;
    // Doesn't own what it points to, and may point back at its own asset, as the one loaded from
    // "Settings" does.
    Settings* next = nullptr;
    std::map<std::string, Price> prices;
    static void Describe(Fields<Settings>& fields) {
        fields("limit", &Settings::limit);
        fields("next", &Settings::next);
        fields("prices", &Settings::prices);
    }
    // Settings and Sale both load with limit 4 and are reported by the validation; Endless has 7
    // and passes this check.
    void Validate(std::vector<std::string>& problems) const override {
        if (limit % 2 == 0) problems.emplace_back("the limit is even");
    }
};
struct Rewards : Asset {
    // No file lies at this path in the test data, which gives the validation its last expected
    // problem.
    static constexpr const char* resource = "Rewards/Daily";
};

// The text is left out of Describe, so it can't come from data: what stands in it was put there by
// OnCreated. That appends instead of assigning, so a second call would show as "x5x5".
struct Card : Component {
    int count = 0;
    std::string text;
    static void Describe(Fields<Card>& fields) { fields("count", &Card::count); }
    void OnCreated() override { text += fmt::format("x{}", count); }
};

struct ResourceWorld : TestWorld {
    ResourceWorld() {
        ComponentTypes::Add<Card>("Card");
        ComponentTypes::Add<Light>("Light");
        AssetTypes::Add<Settings>("Settings");
        AssetTypes::Add<Rewards>("Rewards");
        created = 0;
    }

private:
    // As a member it is made after TestWorld and before the types are registered, and it goes
    // before TestWorld does.
    DataFolder folder{"tests/engine/data/data"};
};

}

TEST_CASE("An asset is loaded once and shared; what is missing or of another class gives none, without an error") {
    ResourceWorld world;
    Settings* const settings = Resources::Load<Settings>("Settings");
    REQUIRE(settings);
    CHECK(settings->limit == 4);
    // The asset refers to itself by path, and gets the very object that is being loaded, not a
    // second one.
    CHECK(settings->next == settings);
    settings->limit = 5;
    // Asking for the base class finds the same object; asking for a class that it doesn't have, as
    // below, gives null.
    CHECK(Resources::Load<Asset>("Settings") == settings);
    CHECK(settings->Name() == "Settings");
    CHECK(Resources::Load<Rewards>("Settings") == nullptr);
    CHECK(Resources::Load<Object>("Settings") == nullptr);
    CHECK(Resources::Load<Settings>("props/lamp") == nullptr);
    // Paths are compared with their case: "Settings" exists, "settings" doesn't.
    CHECK(Resources::Load<Settings>("settings") == nullptr);
    CHECK(world.log.empty());
}

TEST_CASE("An asset that begins as another writes only what differs") {
    ResourceWorld world;
    const Settings& sale = *Resources::Load<Settings>("Sale");
    CHECK(sale.limit == 4);
    CHECK(sale.next == nullptr);
    CHECK(sale.prices.at("hat").coins == 5);
    CHECK(sale.prices.at("hat").gems == 2);
    CHECK(sale.prices.at("boots").coins == 8);
    CHECK(sale.prices.at("scarf").coins == 1);
    // The hat costs 5 in Sale and still 10 here, so filling an asset that begins as another must
    // not write into the other's map.
    CHECK(Resources::Load<Settings>("Settings")->prices.at("hat").coins == 10);
    CHECK(world.log.empty());

    // The asset that Endless wants to begin as can't be had, yet it loads with the limit written
    // in its own file. One line is logged for it, and either level will do.
    CHECK(Resources::Load<Settings>("Endless")->limit == 7);
    CHECK(world.Logged(LogLevel::Warning) + world.Logged(LogLevel::Error) == 1);
}

TEST_CASE("A template is a full object without calls; what is changed on it shows in its copies") {
    ResourceWorld world;
    Object* const lamp = Resources::Load<Object>("props/lamp");
    REQUIRE(lamp);
    CHECK(Resources::Load<Light>("props/lamp") == lamp->Get<Light>());
    CHECK(lamp->transform.Position() == Vec3(5, 0, 0));
    lamp->Get<Light>()->brightness = 6;
    // Switching a template off and on again must not wake it: no OnCreated runs, it still counts
    // as inactive, and a search by name doesn't find it.
    lamp->SetActive(false);
    lamp->SetActive(true);
    world.Frames(1);
    CHECK(created == 0);
    CHECK_FALSE(lamp->IsActive());
    CHECK(FindObject("Lamp") == nullptr);

    Object& copy = Instantiate(*lamp);
    // All three calls come from the copy, since the counter was still 0 after the template had
    // been loaded, changed and switched.
    CHECK(created == 3);
    CHECK(copy.name == "Lamp(Clone)");
    CHECK(lamp->name == "Lamp");
    CHECK(copy.Get<Light>()->brightness == 6);
    // A reference to an object inside the template leads to the matching object inside the copy,
    // not back into the template.
    CHECK(copy.Get<Light>()->bulb == copy.Find("Bulb"));
}

TEST_CASE("A copy in a hidden window is filled first, and created once when the window shows") {
    ResourceWorld world;
    Object& window = Object::Create("Window");
    window.SetActive(false);
    Card& card = Instantiate(*Resources::Load<Card>("props/card"), &window);
    CHECK(card.count == 2);
    // OnCreated waits while the window is off, so it reads this 5 and not the 2 from the data.
    // Showing the window a second time must not call it again.
    card.count = 5;
    world.Frames(1);
    CHECK(card.text.empty());
    window.SetActive(true);
    window.SetActive(false);
    window.SetActive(true);
    CHECK(card.text == "x5");
}

TEST_CASE("A template placed in data takes what is written with it on top") {
    ResourceWorld world;
    Object* const street = Resources::Load<Object>("props/street");
    REQUIRE(street);
    // A reference may lead to the object that holds it, or, as in the next check, to a component
    // of another template. That one is the shared template itself, not a copy.
    CHECK(street->Get<Light>()->target == street);
    CHECK(street->Get<Light>()->lamp == Resources::Load<Light>("props/lamp"));

    // Lists the brightness of every Light on one object in the order of its components, so a
    // component added by mistake shows as well as a wrong value.
    const auto brightness = [](const Object* lamp) {
        std::vector<float> all;
        for (const Light* light : lamp->GetAll<Light>()) all.push_back(light->brightness);
        return all;
    };
    const Object* const left = street->Find("Left");
    const Object* const right = street->Find("Right");
    REQUIRE(left);
    REQUIRE(right);
    // Left keeps the place that the lamp template has; Right has its own written with it.
    CHECK(left->transform.LocalPosition() == Vec3(5, 0, 0));
    CHECK(right->transform.LocalPosition() == Vec3(0, 0, 2));
    CHECK(right->tag == "obj");
    CHECK(brightness(left) == std::vector<float>{3, 4});
    // The 9 replaces the 4 of the second Light. The list still has two entries, so what is written
    // on top changes a component that is there instead of adding a third.
    CHECK(brightness(right) == std::vector<float>{3, 9});
    CHECK(left->Get<Light>()->bulb == left->Find("Bulb"));
    CHECK(right->Get<Light>()->bulb == right->Find("Bulb"));
    CHECK(left->Find("Bulb")->IsActiveSelf());
    CHECK_FALSE(right->Find("Bulb")->IsActiveSelf());
    CHECK(right->ChildCount() == 2);
    CHECK(world.log.empty());
}

TEST_CASE("A line of a list is a template: the pattern's parts that the line says something about, and what stands inside it") {
    ResourceWorld world;
    const Object* const bright = Resources::Load<Object>("props/bright");
    REQUIRE(bright);
    CHECK(bright->name == "bright");
    CHECK(bright->tag == "obj");
    CHECK(bright->Get<Light>()->brightness == 7);
    // The pattern can give both a Light and a Card. The line for "bright" speaks of the Light and
    // gets no Card; "counted" below is the reverse.
    CHECK(bright->Get<Card>() == nullptr);
    const Object* const counted = Resources::Load<Object>("props/counted");
    REQUIRE(counted);
    CHECK(counted->Get<Light>() == nullptr);
    CHECK(counted->Get<Card>()->count == 2);
    CHECK(counted->Find("Hook"));
    CHECK(Resources::Load<Object>("props/dark") == nullptr);
    CHECK(world.log.empty());
}

TEST_CASE("The validation finds every mistake in the data folder") {
    ResourceWorld world;
    const std::vector<std::string> problems = ValidateData();
    // The vectors are compared as they stand, so the order counts, too: first what loading
    // reports, then what Validate says of the loaded assets, then listed scenes and resource paths
    // without a file.
    const std::vector<std::string> expected = {
        "data/resources/Endless.xml:1: there is no Settings like Endless; what isn't written here has its default",
        "data/resources/props/snake.xml:1: template \"props/snake\" would contain itself; the object is left out",
        "data/resources/props/things.xml:5: a <lantern> has no size; it is left out",
        "data/resources/props/things.xml:5: brightness is \"dim\", not a number; the default stays",
        "data/resources/props/things.xml:6: data/patterns.xml has no <candle>; the template counts as missing",
        "data/scenes/Plaza.xml:1: Light has no field brightnes; it is left out",
        "data/resources/Sale.xml:1: the limit is even",
        "data/resources/Settings.xml:1: the limit is even",
        "data/scenes/Lost.xml: Not found, but data/scenes.xml lists it",
        "data/resources/Rewards/Daily.xml: Not found in Resources!",
    };
    CHECK(problems == expected);
}
