/*
 * Checks how numbers, texts, JSON, log messages and states come out, mostly by comparing whole
 * strings so that a changed separator or order shows. Plain calculations need no world. The JSON
 * and logging cases create one because they read its log, and the state case records the calls of
 * two small states in a string.
 */
#include <map>

#include "engine/data/kinds.h"
#include "tests/support/world.h"
#include "utilities/maths/mathf_utility.h"
#include "utilities/older/debug_utility.h"
#include "utilities/older/serializer_json.h"
#include "utilities/older/states.h"
#include "utilities/older/text_utility.h"

using namespace engine;
using namespace utilities::maths;
using namespace utilities::older;

TEST_CASE("Percentages are whole, and 100 only when all is there") {
    CHECK(MathfUtility::CalculatePercent(3, 4) == 75);
    // A total of 0 gives 0 instead of a division by zero.
    CHECK(MathfUtility::CalculatePercent(5, 0) == 0);
    // -33.3 is cut toward zero.
    CHECK(MathfUtility::CalculatePercent(-1, 3) == -33);
    // 1500000000 * 100 doesn't fit into 32 bits, so the calculation has to be done in a wider
    // type.
    CHECK(MathfUtility::CalculatePercent(1500000000, 2000000000) == 75);
    // 125 percent is limited to 100 here.
    CHECK(MathfUtility::CalculatePercentSafe(5, 4) == 100);
    CHECK(MathfUtility::CalculateRemainPercent(1, 4) == 75);
    // Nothing is done of nothing, so all of it remains.
    CHECK(MathfUtility::CalculateRemainPercent(1, 0) == 100);
    CHECK(MathfUtility::ApplyPercent(7, 50) == 3);
}

TEST_CASE("Large numbers are short, with a small digit where it matters") {
    struct Case {
        int count;
        const char* text;
    };
    // Small multiples show one rounded digit: 9.999 becomes 10.0, and 1.25, exactly between two
    // digits, becomes 1.2. Larger ones are cut: 15999 is 15 K, not 16 K.
    const Case cases[] = {{-5, "-5"}, {999, "999"}, {1250, "1.<size=80%>2<size=100%> K"}, {9999, "10.<size=80%>0<size=100%> K"},
                          {15999, "15 K"}, {2500000, "2.<size=80%>5<size=100%> M"}, {25000000, "25 M"}};
    for (const Case& c : cases) CHECK(TextUtility::ConvertWithAbbreviation(c.count) == c.text);
    struct Fraction {
        float count;
        const char* text;
    };
    // The overload for fractions has its own rules: 0 is empty, a leading zero is dropped, and
    // 15.5 K keeps its digit in plain size.
    const Fraction fractions[] = {{0, ""}, {0.5f, ".5"}, {12.34f, "12.3"}, {-3, "-3"}, {15500, "15.5 K"}};
    for (const Fraction& c : fractions) CHECK(TextUtility::ConvertWithAbbreviation(c.count) == c.text);
    using namespace std::chrono;
    // Hours wrap after a day: 26 - 24 = 2.
    CHECK(TextUtility::TimeHMS(hours(26) + minutes(5) + seconds(3)) == "02:05:03");
}

namespace {

struct Level {
    int stars = 0;
    std::vector<std::string> tasks;
    float share = 0.5f;
    // Has no form in JSON: it is left out of the text and leaves one entry in the log.
    engine::Vec3 place{0};
    static void Describe(engine::Fields<Level>& fields) {
        fields("stars", &Level::stars);
        fields("tasks", &Level::tasks);
        fields("share", &Level::share);
        fields("place", &Level::place);
    }
};

}

TEST_CASE("Values go to JSON and back, but for fields that have no form there") {
    TestWorld world;
    const std::string text = SerializerJson::To(Level{.stars = 2, .tasks = {"Eat \"all\"", "Win"}});
    // The keys come in alphabetical order, not in the order in which they are described.
    CHECK(text == R"({"share":0.5,"stars":2,"tasks":["Eat \"all\"","Win"]})");
    CHECK(world.log.size() == 1);
    CHECK(SerializerJson::From<Level>(text).tasks[0] == "Eat \"all\"");
    // Fields that the text doesn't name keep their defaults, while text that breaks off throws.
    CHECK(SerializerJson::From<Level>("{}").share == 0.5f);
    CHECK_THROWS(SerializerJson::From<Level>("[1"));
    const std::map<std::string, int> coins{{"Farm", 5}};
    CHECK(SerializerJson::From<std::map<std::string, int>>(SerializerJson::To(coins)) == coins);
}

TEST_CASE("Values are logged with their names, and messages when they apply") {
    TestWorld world;
    const Object& hole = Object::Create("hole");
    DebugUtility::LogErrorValue("hp", 10);
    // When an object is given, its name follows in brackets.
    DebugUtility::LogErrorValue(hole, "hp", 2.5);
    DebugUtility::LogErrorValue({{"hp", "10"}, {"mp", "3"}});
    DebugUtility::LogIf("not said", [] { return false; });
    DebugUtility::LogWarningIf("said", [] { return true; });
    DebugUtility::LogErrorIf("and again", [] { return true; });
    std::string lines;
    for (const LogEntry& entry : world.log) lines += entry.text + "\n";
    CHECK(lines == "hp: 10\nhp: 2.5 (hole)\nhp: 10,\tmp: 3\nsaid\nand again\n");
}

TEST_CASE("A machine in a state doesn't enter it again; the old one leaves first") {
    // Static because member functions of local classes can't use the automatic variables around
    // them. It keeps its content between runs of the case, hence the clear.
    static std::string calls;
    calls.clear();
    struct Idle : IState {
        void Enter() override { calls += "+idle "; }
        void Exit() override { calls += "-idle "; }
    };
    struct Busy : IState {
        void Enter() override { calls += "+busy "; }
        void Exit() override { calls += "-busy "; }
    };
    IStateMachine machine;
    CHECK(StateExtension::TryChangeState<Idle>(machine, [] { return std::make_shared<Idle>(); }));
    // The machine is idle already, so it neither leaves nor enters; the calls below hold just one
    // +idle.
    CHECK_FALSE(StateExtension::TryChangeState<Idle>(machine, [] { return std::make_shared<Idle>(); }));
    CHECK(StateExtension::TryChangeState<Busy>(machine, [] { return std::make_shared<Busy>(); }));
    CHECK(calls == "+idle -idle +busy ");
}
