#include "tests/support/world.h"
#include "utilities/maths/mathf_utility.h"
#include "utilities/older/scene_objects.h"
#include "utilities/older/states.h"
#include "utilities/older/text_utility.h"

using namespace utilities::maths;
using namespace utilities::older;

TEST_CASE("Percentages are whole, and 100 only when all is there") {
    CHECK(MathfUtility::CalculatePercent(3, 4) == 75);
    CHECK(MathfUtility::CalculatePercent(5, 0) == 0);
    CHECK(MathfUtility::CalculatePercent(-1, 3) == -33);
    CHECK(MathfUtility::CalculatePercent(1500000000, 2000000000) == 75);
    CHECK(MathfUtility::CalculatePercentSafe(5, 4) == 100);
    CHECK(MathfUtility::CalculateRemainPercent(1, 4) == 75);
    CHECK(MathfUtility::CalculateRemainPercent(1, 0) == 100);
    CHECK(MathfUtility::ApplyPercent(7, 50) == 3);
}

TEST_CASE("Large numbers are short, with a small digit where it matters") {
    struct Case {
        int count;
        const char* text;
    };
    const Case cases[] = {{-5, "-5"}, {999, "999"}, {1250, "1.<size=80%>2<size=100%> K"}, {9999, "10.<size=80%>0<size=100%> K"},
                          {15999, "15 K"}, {2500000, "2.<size=80%>5<size=100%> M"}, {25000000, "25 M"}};
    for (const Case& c : cases) CHECK(TextUtility::ConvertWithAbbreviation(c.count) == c.text);
    struct Fraction {
        float count;
        const char* text;
    };
    const Fraction fractions[] = {{0, ""}, {0.5f, ".5"}, {12.34f, "12.3"}, {-3, "-3"}, {15500, "15.5 K"}};
    for (const Fraction& c : fractions) CHECK(TextUtility::ConvertWithAbbreviation(c.count) == c.text);
    using namespace std::chrono;
    CHECK(TextUtility::TimeHMS(hours(26) + minutes(5) + seconds(3)) == "02:05:03");
}

TEST_CASE("A machine in a state doesn't enter it again; the old one leaves first") {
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
    CHECK_FALSE(StateExtension::TryChangeState<Idle>(machine, [] { return std::make_shared<Idle>(); }));
    CHECK(StateExtension::TryChangeState<Busy>(machine, [] { return std::make_shared<Busy>(); }));
    CHECK(calls == "+idle -idle +busy ");
}
