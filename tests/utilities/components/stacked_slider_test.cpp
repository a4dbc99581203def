/*
 * Checks bars that stack two or three values within one size: how the values are limited, told,
 * rounded, drawn and animated. Place builds either kind of bar from nearly the same markup; the
 * cases then set values or the direction and read the change event or the anchors of the fills.
 */
#include "tests/support/authored.h"
#include "tests/support/world.h"
#include "utilities/components/register_components.h"
#include "utilities/components/triple_slider.h"
#include "utilities/older/double_slider.h"
#include "utilities/older/register_older.h"
#include "utilities/older/tweening_slider_extension.h"

using namespace engine;
using namespace utilities::components;
using namespace utilities::older;

namespace {

template<class Slider>
Slider& Place(const std::string& attributes) {
    RegisterComponents();
    RegisterOlder();
    // Both kinds get the child c, but only TripleSlider has it as a fill; in a DoubleSlider it is
    // a plain child, which the turning case uses as its mark.
    constexpr const char* name = std::is_same_v<Slider, DoubleSlider> ? "DoubleSlider" : "TripleSlider";
    constexpr const char* third = std::is_same_v<Slider, DoubleSlider> ? "" : "thirdRect=\"c\"";
    return *PlaceAuthored(fmt::format(R"(<object name="bar"> <Rectangle size="400 40"/> <{} firstRect="a" secondRect="b" {} {}/>
        <object name="a"> <Rectangle/> </object> <object name="b"> <Rectangle/> </object> <object name="c"> <Rectangle/> </object> </object>)",
                                      name, third, attributes)).template Get<Slider>();
}

}

TEST_CASE("Stacked values never exceed their size together, and each change is told once") {
    TestWorld world;
    DoubleSlider& bar = Place<DoubleSlider>(R"(size="10" secondValue="4")");
    std::string told;
    bar.onValueChanged.AddFunction(&bar, [&](float first, float second) { told += fmt::format("({}, {}) ", first, second); });
    // The second value holds 4 of 10, so 8 becomes 6. The repeated call ends at 6 again and tells
    // nothing.
    bar.SetFirstValue(8);
    bar.SetFirstValue(8);
    CHECK(told == "(6, 4) ");
    bar.SetSize(3);  // what is left for the first one would be negative
    // 3 - 4 = -1 becomes 0 for the first value, and then the second is cut to 3; each of the two
    // changes is told on its own.
    CHECK(told == "(6, 4) (0, 4) (0, 3) ");
    bar.SetSize(0);
    CHECK(bar.NormalizedSecondValue() == 0);

    bar.SetSize(10);
    bar.SetWholeNumbers(true);
    // Halves go to the even neighbour: 2.5 to 2, but 3.5 to 4.
    bar.SetFirstValue(2.5f);
    CHECK(bar.FirstValue() == 2);
    bar.SetFirstValue(3.5f);
    CHECK(bar.FirstValue() == 4);
}

TEST_CASE("A size below 1 counts as 1 in a bar with three values") {
    TestWorld world;
    TripleSlider& bar = Place<TripleSlider>(R"(size="0.5" firstValue="0.5")");
    // Measured against 0.5 the first value would fill the bar; against 1 it fills half.
    CHECK(bar.NormalizedFirstValue() == 0.5f);
    bar.SetSize(10);
    bar.SetNormalizedThirdValue(0.3f);
    CHECK(bar.ThirdValue() == doctest::Approx(3));
}

TEST_CASE("Fills lie end to end from the edge where the bar begins") {
    struct Case {
        std::string_view direction;
        std::vector<Vec4> fills;  // anchors: left, bottom, right, top
    };
    // Of 8, the values 4, 2 and 2 take 0.5, 0.25 and 0.25. These are exact in binary, so the
    // anchors can be compared with ==.
    const Case cases[] = {{"LeftToRight", {{0, 0, 0.5, 1}, {0.5, 0, 0.75, 1}, {0.75, 0, 1, 1}}},
                          {"RightToLeft", {{0.5, 0, 1, 1}, {0.25, 0, 0.5, 1}, {0, 0, 0.25, 1}}},
                          {"BottomToTop", {{0, 0, 1, 0.5}, {0, 0.5, 1, 0.75}, {0, 0.75, 1, 1}}},
                          {"TopToBottom", {{0, 0.5, 1, 1}, {0, 0.25, 1, 0.5}, {0, 0, 1, 0.25}}}};
    for (const Case& c : cases) {
        INFO(c.direction);
        TestWorld world;
        const TripleSlider& bar = Place<TripleSlider>(fmt::format(R"(size="8" firstValue="4" secondValue="2" thirdValue="2" direction="{}")", c.direction));
        for (int i = 0; i < 3; ++i) {
            const Rectangle& fill = *bar.object.Child(i).Get<Rectangle>();
            CHECK(Vec4(fill.AnchorMin(), fill.AnchorMax()) == c.fills[i]);
        }
    }
}

TEST_CASE("A bar that turns takes its size and what lies in it along") {
    TestWorld world;
    DoubleSlider& bar = Place<DoubleSlider>("");
    Rectangle &own = *bar.object.Get<Rectangle>(), &mark = *bar.object.Child(2).Get<Rectangle>();
    // The mark lies 30 inside the left edge, where the bar begins. After the turn it begins at the
    // top, so the mark is 30 below that edge, and down is negative.
    mark.SetAnchors({0, 0}, {0, 1});
    mark.SetAnchoredPosition({30, 0});
    bar.SetDirection(Direction::TopToBottom, true);
    CHECK(own.Size() == Vec2(40, 400));
    CHECK(mark.AnchorMin() == Vec2(0, 1));
    CHECK(mark.AnchorMax() == Vec2(1, 1));
    CHECK(mark.AnchoredPosition() == Vec2(0, -30));
}

TEST_CASE("A value can run to its end in whole steps") {
    TestWorld world;
    DoubleSlider& bar = Place<DoubleSlider>(R"(size="10")");
    std::vector<float> seen;
    bar.onValueChanged.AddFunction(&bar, [&](float first, float) { seen.push_back(first); });
    TweeningDoubleSliderExtension::DoFirstValue(bar, 5, 1, true);
    // Many frames round to the same whole number, but each number is told once; the extra 0.1 s
    // makes sure that the last step has come.
    world.Seconds(1.1);
    CHECK(seen == std::vector<float>{1, 2, 3, 4, 5});
}
