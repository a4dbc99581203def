/*
 * Checks how authored XML becomes the fields of components, records and assets. The sample types
 * list their fields in Describe; DataWorld registers them under the names that the data uses, and
 * the tests place objects in such a world and compare the values read. Most of them work on
 * Everything, which gathers many kinds of value in one component. Mistakes are checked by the
 * lines they leave in the world's log, whose wording is compared to the letter. Other tests cover
 * copies, events bound in data, curves, files cut short and the ends of ranges.
 */
#include "engine/data/bound_operations.h"
#include "engine/data/object_reader.h"
#include "engine/data/record_types.h"
#include "engine/data/resources.h"
#include "engine/objects/lifecycle.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

enum class Shape { Box, Ball };
// These names are what the data writes, and their order shows in the log: "not one of Box, Ball".
EnumNames<Shape> NamesOf(Shape) { return {{"Box", Shape::Box}, {"Ball", Shape::Ball}}; }

// The values are single bits, so that several fit in one field: "Left Top" is 1 | 4 = 5.
enum class Sides { None = 0, Left = 1, Right = 2, Top = 4 };
Sides operator|(Sides a, Sides b) { return static_cast<Sides>(static_cast<int>(a) | static_cast<int>(b)); }
EnumNames<Sides> NamesOf(Sides) { return {{"Left", Sides::Left}, {"Right", Sides::Right}, {"Top", Sides::Top}}; }

struct Step {
    float size = 1;
    std::vector<std::string> names;
    int timesUsed = 0;  // not authored
    static void Describe(Fields<Step>& fields) {
        fields("size", &Step::size).Range(0, 100);
        fields("names", &Step::names);
    }
};

struct Reward {
    virtual ~Reward() = default;
};
struct CoinReward : Reward {
    int count = 0;
    static void Describe(Fields<CoinReward>& fields) { fields("count", &CoinReward::count); }
};
struct GiftReward : Reward {
    Ref<Object> box;
    static void Describe(Fields<GiftReward>& fields) { fields("box", &GiftReward::box).Required(); }
};

struct Tuning : Asset {
    std::vector<float> limits;
    static void Describe(Fields<Tuning>& fields) { fields("limits", &Tuning::limits).Required(); }
};

// Open keeps only the last width, so opened tells which of several calls came last.
struct Door : Component {
    int opened = 0;
    void Open(int width) { opened = width; }
    static void Describe(Fields<Door>& fields) { fields.Operation("Open", &Door::Open); }
};

// The defaults differ from the values that the first test writes, so a field that isn't read
// shows. The 2 of speed is also what the test of mistakes expects to find untouched.
struct Everything : Component {
    float speed = 2;
    bool isOpen = false;
    Shape shape = Shape::Box;
    Sides sides = Sides::None;
    Vec3 size{1};
    Color tint{1};
    Curve growth;
    std::vector<int> numbers;
    std::vector<Step> steps;
    std::map<Shape, int> prices;
    std::map<Shape, Step> table;
    Step area;
    std::unique_ptr<Reward> reward;
    std::vector<std::unique_ptr<Reward>> rewards;
    Ref<Object> target;
    Ref<Door> door;
    std::vector<Ref<Object>> targets;
    Tuning* tuning = nullptr;
    std::vector<Tuning*> tunings;
    AuthoredEvent<> clicked;

    static void Describe(Fields<Everything>& fields) {
        fields("speed", &Everything::speed).Range(0, 10);
        fields("isOpen", &Everything::isOpen);
        fields("shape", &Everything::shape);
        fields("sides", &Everything::sides);
        fields("size", &Everything::size);
        fields("tint", &Everything::tint);
        fields("growth", &Everything::growth);
        fields("numbers", &Everything::numbers);
        fields("steps", &Everything::steps);
        fields("prices", &Everything::prices);
        fields("table", &Everything::table);
        fields("area", &Everything::area);
        fields("reward", &Everything::reward);
        fields("rewards", &Everything::rewards);
        fields("target", &Everything::target);
        fields("door", &Everything::door);
        fields("targets", &Everything::targets);
        fields("tuning", &Everything::tuning);
        fields("tunings", &Everything::tunings);
        fields("clicked", &Everything::clicked);
    }
};

// The nearest float to 0.7 lies a little below it, and the nearest to 1.1 a little above. Range
// gets doubles here, so a plain check in double precision would refuse both ends; the last test
// guards against that.
struct Share : Component {
    float value = 1;
    static void Describe(Fields<Share>& fields) { fields("value", &Share::value).Range(0.7, 1.1); }
};

struct DataWorld : TestWorld {
    DataWorld() {
        ComponentTypes::Add<Everything>("Everything");
        ComponentTypes::Add<Door>("Door");
        ComponentTypes::Add<Share>("Share");
        AssetTypes::Add<Tuning>("Tuning");
        RecordTypes<Reward>::Add<CoinReward>("CoinReward");
        RecordTypes<Reward>::Add<GiftReward>("GiftReward");
    }

    Object& Place(const std::string& text) { return PlaceAuthored(text); }
};

}

TEST_CASE("Every kind of value is read, and its copy is whole and its own") {
    DataWorld world;
    Tuning& tuning = Resources::Add("Pace", std::make_unique<Tuning>());
    // A list can be an attribute, split at commas, or child elements, taken whole: names="a, b"
    // gives two names, while a name element with "x, y" gives one that keeps its comma. In prices
    // and table the key of the map is the name of the attribute or element. Under rewards the
    // element's name is the class, while the single reward states it in class. Paths are looked up
    // from the object that holds the component, and "." is that object itself.
    Object& object = world.Place(R"(
        <object name="house">
            <Everything speed="4.5" isOpen="true" shape="Ball" sides="Left Top" size="1 2.5 3" tint="#FF800033"
                        numbers="3, 1, 2" target="yard/gate" door="gate" targets="., gate" tuning="Pace">
                <steps> <step size="4" names="a, b"/> <step> <names> <name>x, y</name> </names> </step> </steps>
                <prices Box="5" Ball="8"/>
                <table> <Ball size="7"/> </table>
                <area size="9"/>
                <reward class="CoinReward" count="30"/>
                <rewards> <GiftReward box="gate"/> <CoinReward count="6"/> </rewards>
                <clicked> <call target="gate" operation="Door.Open" value="70"/>
                          <call target="yard" operation="SetActive" value="false"/>
                          <call target="gate" operation="Door.Open" value="10" on="false"/> </clicked>
            </Everything>
            <object name="yard"> <object name="gate"> <Door/> </object> </object>
        </object>)");
    // Describe doesn't mention timesUsed, so the copy has to start with 0 instead of this 5.
    object.Get<Everything>()->area.timesUsed = 5;
    Object& copy = Instantiate(object);

    // Both pass the same checks. The gate is looked up below each, so the copy's links have to
    // lead to its own gate and not to the original's.
    for (Object* each : {&object, &copy}) {
        INFO(each->name);
        const Everything& read = *each->Get<Everything>();
        Object* const gate = each->Find("gate");
        CHECK(read.speed == 4.5f);
        CHECK(read.isOpen);
        CHECK(read.shape == Shape::Ball);
        CHECK(read.sides == (Sides::Left | Sides::Top));
        CHECK(read.size == Vec3(1, 2.5f, 3));
        // Red, green, blue, alpha: the last byte, 33 in hexadecimal, is 51, so alpha is 51 / 255 =
        // 0.2.
        CHECK(read.tint == Color(255, 128, 0, 51) / 255.0f);
        CHECK(read.numbers == std::vector<int>{3, 1, 2});
        REQUIRE(read.steps.size() == 2);
        CHECK(read.steps[0].size == 4);
        CHECK(read.steps[0].names == std::vector<std::string>{"a", "b"});
        CHECK(read.steps[1].names == std::vector<std::string>{"x, y"});
        CHECK(read.prices == std::map<Shape, int>{{Shape::Box, 5}, {Shape::Ball, 8}});
        CHECK(read.table.at(Shape::Ball).size == 7);
        CHECK(read.area.size == 9);
        CHECK(dynamic_cast<const CoinReward&>(*read.reward).count == 30);
        REQUIRE(read.rewards.size() == 2);
        CHECK(dynamic_cast<const GiftReward&>(*read.rewards[0]).box == gate);
        CHECK(RecordTypes<Reward>::NameOf(*read.rewards[1]) == "CoinReward");
        CHECK(read.target == gate);
        CHECK(read.door == gate->Get<Door>());
        CHECK(read.targets == std::vector<Ref<Object>>{each, gate});
        CHECK(read.tuning == &tuning);

        // The third call is marked on="false" and must not run, or opened would end at 10 instead
        // of 70.
        read.clicked();
        CHECK(gate->Get<Door>()->opened == 70);
        CHECK_FALSE(each->Find("yard")->IsActiveSelf());
    }
    CHECK(copy.Get<Everything>()->area.timesUsed == 0);
    CHECK(copy.Get<Everything>()->reward != object.Get<Everything>()->reward);
    CHECK(world.log.empty());
}

TEST_CASE("What data binds to an event runs before the code's listeners, and passes over what is gone") {
    DataWorld world;
    Object& object = world.Place(R"(
        <object> <Door/> <object name="lamp"> <Door/> </object>
            <Everything> <clicked> <call target="lamp" operation="Door.Open" value="4"/> <call operation="Door.Open" value="5"/>
                                   <call operation="Door.SetEnabled" value="false"/> </clicked> </Everything>
        </object>)");
    AuthoredEvent<>& clicked = object.Get<Everything>()->clicked;
    const Door& door = *object.Get<Door>();
    int seen = 0;
    // Reads the door at the moment it runs, so the 5 shows that the calls bound in data came
    // before it.
    clicked.AddFunction(&object, [&] { seen = door.opened; });
    // The first call loses its target and is passed over without a line in the log. The other two
    // name no target and so act on the object itself.
    Destroy(object.Find("lamp"));
    clicked();
    CHECK(seen == 5);
    // Door describes only Open, so SetEnabled is an operation that comes with being a component.
    CHECK_FALSE(door.IsEnabled());
    CHECK(world.log.empty());
}

TEST_CASE("A curve is an ease, or runs through points, with slopes where they are given") {
    struct Case { std::string_view text; float time; float value; };
    // A point is a time and a value: between "0 1" and "2 3", time 1 gives 2, and time 9 keeps the
    // last value, 3. Four numbers add slopes; with slopes of 0, time 0.25 gives 3 * 0.0625 - 2 *
    // 0.015625 = 0.15625. A refused curve leaves the field at its default, which gives 0.
    const Case cases[] = {
        {"Linear", 0.3f, 0.3f},
        {"QuadIn", 0.5f, 0.25f},
        {"0 1, 2 3", 1, 2},
        {"0 1, 2 3", 9, 3},
        {"0 0 0 0, 1 1 0 0", 0.25f, 0.15625f},  // 3x² - 2x³
        {"0 0 0 0, 1 1", 0.5f, 0},              // half with slopes, half without: refused
    };
    for (const Case& c : cases) {
        INFO(c.text);
        DataWorld world;
        const Object& object = world.Place(fmt::format("<object><Everything growth='{}'/></object>", c.text));
        CHECK(object.Get<Everything>()->growth.At(c.time) == doctest::Approx(c.value).epsilon(0.002));
    }
}

TEST_CASE("A file that ends anywhere is read as far as it goes") {
    const std::string whole = R"(<object name="a"><Everything speed="3" numbers="1, 2" growth="0 0, 1 1" tint="#FFFFFF">
        <steps><step size="4"/></steps><prices Box="5"/><reward class="GiftReward" box="b"/>
        <clicked><call target="b" operation="Door.Open" value="70"/></clicked></Everything><object name="b"><Door/></object></object>)";
    DataWorld world;
    // Runs through each beginning of the text, from none of it to all but the last character, so
    // that the file is broken each time.
    for (std::size_t length = 0; length < whole.size(); ++length) {
        INFO(length);
        world.log.clear();
        const auto file = DataFile::FromText("test.xml", whole.substr(0, length));
        // Counted before the fields are read, so only the one line about the broken file is in the
        // log.
        CHECK(world.log.size() == 1);
        ObjectReader reader;
        // Build makes the objects and ReadFields fills them afterwards, so a link to b can be
        // found although b comes after the component that names it. Build may give null, as when
        // the cut leaves no object.
        Object* const object = reader.Build(file, file->Root());
        reader.ReadFields();
        if (object) Lifecycle::EnterUnder(nullptr, *object);
    }
    world.Frames(1);
}

TEST_CASE("A mistake in a data file costs one value, and one line in the log says where and what happens now") {
    struct Case { std::string_view what; const char* text; const char* logged; };
    const Case cases[] = {
        {"unknown component", "\n<object>\n<Evrything/>\n</object>", "data/test.xml:3: there is no component Evrything; Object goes without it"},
        {"unknown field", "<object>\n<Everything sped='4'/></object>", "data/test.xml:2: Everything has no field sped; it is left out"},
        {"unknown child", "<object><Everything>\n<step/></Everything></object>", "data/test.xml:2: Everything has no field step; it is left out"},
        {"unknown setting of an object", "<object size='4'/>", "data/test.xml:1: an object has no size; it is left out"},
        {"text where a number belongs", "<object>\n\n<Everything speed='fast'/></object>", "data/test.xml:3: speed is \"fast\", not a number; the default stays"},
        {"half a number", "<object><Everything speed='4,5'/></object>", "data/test.xml:1: speed is \"4,5\", not a number; the default stays"},
        {"outside the range", "<object><Everything speed='11'/></object>", "data/test.xml:1: speed is 11, outside 0 to 10; the nearest allowed value is used"},
        {"unknown name", "<object><Everything shape='Cone'/></object>", "data/test.xml:1: shape is \"Cone\", not one of Box, Ball; the default stays"},
        {"broken link", "<object><Everything target='gaet'/></object>", "data/test.xml:1: target is \"gaet\", not the path of an object, or the name of a template, that fits here; the default stays"},
        {"link to an object without the component", "<object name='gate'><Everything door='gate'/></object>", "data/test.xml:1: door is \"gate\", not the path of an object, or the name of a template, that fits here; the default stays"},
        {"bound to an operation that isn't there", "<object><Everything><clicked>\n<call operation='Door.Open'/></clicked></Everything></object>", "data/test.xml:2: \"Door.Open\" of \".\" can't be called: there is no such object, component or operation; it is left out"},
        {"absent asset", "<object><Everything tuning='Pcae'/></object>", "data/test.xml:1: tuning is \"Pcae\", not the resource name of an asset of the right class; the default stays"},
        {"absent asset in a list", "<object><Everything tunings='Pcae'/></object>", "data/test.xml:1: an entry is \"Pcae\", not the resource name of an asset of the right class; it is left out"},
        {"absent template", "<object>\n<copy template='bnech'/></object>", "data/test.xml:2: there is no template \"bnech\"; the object is left out"},
        {"bad entry of a list", "<object><Everything><steps>\n<step size='4'/>\n<step size='x'/></steps></Everything></object>", "data/test.xml:3: size is \"x\", not a number; the default stays"},
        {"one bad number among several", "<object><Everything numbers='4, x, 8'/></object>", "data/test.xml:1: numbers has \"x\", which isn't a whole number; the default stays"},
        {"one broken link among several", "<object name='gate'><Everything targets='gate, gaet'/></object>", "data/test.xml:1: targets has \"gaet\", which isn't the path of an object, or the name of a template, that fits here; the default stays"},
        {"unknown class of a record", "<object><Everything><rewards><CionReward/></rewards></Everything></object>", "data/test.xml:1: CionReward isn't one of the classes CoinReward, GiftReward; the entry is left out"},
        {"missing field", "<object><Everything><reward class='GiftReward'/></Everything></object>", "data/test.xml:1: reward has no box, which it needs; the default stays"},
        {"broken XML", "<object>\n<Everything/>\n<object name='a'>\n</obj>", "data/test.xml:4: Start-end tags mismatch; only what stands before it is used"},
    };
    for (const Case& c : cases) {
        INFO(c.what);
        DataWorld world;
        Object& object = world.Place(c.text);
        // Whatever the mistake, speed stays at its default of 2, except that 11 is brought down to
        // 10. Where the object has no Everything this check is skipped.
        if (const Everything* read = object.Get<Everything>()) CHECK(read->speed == (c.what == std::string("outside the range") ? 10 : 2));
        REQUIRE(world.log.size() == 1);
        CHECK(world.log[0].text == c.logged);
    }
}

TEST_CASE("A number may lie on the ends of its range, and has to be one") {
    struct Case { const char* text; float value; int mistakes; };
    // 1.2 goes to the nearest end, but inf doesn't: like nan it is refused, and the default of 1
    // stays. Comparisons with nan are false, so a range check alone could let it through.
    for (const Case& c : {Case{"0.7", 0.7f, 0}, {"1.1", 1.1f, 0}, {"1.2", 1.1f, 1}, {"nan", 1, 1}, {"inf", 1, 1}}) {
        INFO(std::string(c.text));
        DataWorld world;
        CHECK(world.Place(fmt::format("<object> <Share value='{}'/> </object>", c.text)).Get<Share>()->value == c.value);
        CHECK(world.Logged(LogLevel::Error) == c.mistakes);
    }
}
