/*
 * Checks a list that comes to rest at its elements, and the two buttons that step through it.
 * PlaceList builds a column or a row; the cases then read the computed positions, move by code,
 * drag with a touch or press the buttons. A position is the content's anchored position that
 * brings an element to the start of the view. Two frames pass before a case relies on the layout.
 */
#include "engine/input/input.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"
#include "utilities/components/register_components.h"
#include "utilities/components/scroll_button_move.h"

using namespace engine;
using namespace utilities::components;

namespace {

// Elements 100 long in a view of the same length, and the buttons "Back" and "Next" beside it.
ScrollElementsList& PlaceList(const std::string& attributes, const std::string& elements, bool isRow = false) {
    RegisterComponents();
    // Placeholders 0 to 4 are the ScrollView's direction, the list's own attributes, the content's
    // anchors, the kind of group and the elements. A column hangs from the top and a row from the
    // left, so positions are positive in one and negative in the other.
    Object& screen = PlaceAuthored(fmt::format(R"(
        <object name="screen"> <Canvas/>
            <object name="Back"> <Button/> <ScrollButtonMoveBack scroll="../List"/> </object>
            <object name="Next"> <Button/> <ScrollButtonMoveNext scroll="../List"/> </object>
            <object name="List"> <Rectangle size="100 100"/> <Image/> <ScrollView content="Content" {0}/>
                <ScrollElementsList buttons="../Back, ../Next" {1}/>
                <object name="Content"> <Rectangle {2}/> <{3} margins="16 20 16 20" spacing="10" align="UpperLeft"/>
                    <FitToContent fitsWidth="true"/> {4} </object>
            </object>
        </object>)",
        isRow ? R"(isHorizontal="true" isVertical="false")" : "", attributes,
        isRow ? R"(anchorMin="0 0.5" anchorMax="0 0.5" pivot="0 0.5")" : R"(anchorMin="0.5 1" anchorMax="0.5 1" pivot="0.5 1")",
        isRow ? "RowGroup" : "ColumnGroup", elements));
    return *screen.GetBelow<ScrollElementsList>();
}

const std::string element = R"(<object name="element"> <Rectangle size="100 100"/> </object> )";
const std::string hidden = R"(<object name="hidden" active="false"> <Rectangle size="100 100"/> </object> )";

}

TEST_CASE("Each element has its place along the list") {
    struct Case {
        std::string_view what;
        const char* attributes;
        bool isRow;
        std::string elements;
        std::vector<float> positions;
    };
    // Elements of 100 and a spacing of 10 make steps of 110, from a margin of 20 at the top or 16
    // at the left: 20, 130, 240. Hidden elements take up a step too unless activeOnly is set. An
    // empty list still has one position, the margin alone.
    const Case cases[] = {
        {"a column", "", false, element + element + element, {20, 130, 240}},
        {"a row from the left", R"(orientation="Horizontal" isInverted="true")", true, element + element + element, {-16, -126, -236}},
        {"without the margin", R"(isSkippedPadding="true")", false, element + element, {0, 110}},
        {"hidden ones count", "", false, hidden + element + element, {20, 130, 240}},
        {"hidden ones don't count", R"(activeOnly="true")", false, hidden + element + element, {20, 130}},
        {"nothing there", "", false, "", {20}},
    };
    for (const Case& c : cases) {
        INFO(c.what);
        TestWorld world;
        const ScrollElementsList& list = PlaceList(c.attributes, c.elements, c.isRow);
        world.Frames(2);
        CHECK(list.Positions() == c.positions);
    }
}

TEST_CASE("A list moves at its speed, for four seconds at most, also while the game is paused") {
    struct Case {
        float distance;
        int frames;
    };
    // At 100 units and 60 frames a second, 150 units take 90 frames; 1000 would take 600, but are
    // cut to 4 s, which is 240. The checks stand two frames before the end and two after it.
    for (const Case& c : {Case{150, 90}, Case{1000, 240}}) {
        INFO(c.distance);
        TestWorld world;
        ScrollElementsList& list = PlaceList(R"(ease="Linear")", element + element);
        Time::SetScale(0);
        world.Frames(2);
        Rectangle& content = *list.object.Get<ScrollView>()->Content();
        // Keeps the view from moving the content too; reaching the element switches it on again.
        list.object.Get<ScrollView>()->SetEnabled(false);
        content.SetAnchoredPosition({0, 20 + c.distance});
        list.MoveToElement(0);
        world.Frames(c.frames - 2);
        CHECK(content.AnchoredPosition().y > 20);
        world.Frames(4);
        CHECK(content.AnchoredPosition().y == 20);
        CHECK(list.object.Get<ScrollView>()->IsEnabled());
        Time::SetScale(1);
    }
}

TEST_CASE("A dragged list comes to rest on the nearest element; at its end the next button is there, but off") {
    TestWorld world;
    ScrollElementsList& list = PlaceList(R"(speed="1000")", element + element + element);
    std::string told;
    list.onCurrentElementChanged.AddFunction(&list, [&](int current) { told += std::to_string(current) + " "; });
    Object& next = *list.object.Parent()->Find("Next");
    Object& back = *list.object.Parent()->Find("Back");
    world.Frames(2);
    CHECK(next.Get<Button>()->IsInteractable());
    CHECK(back.IsActive());
    CHECK_FALSE(back.Get<Button>()->IsInteractable());

    const auto drag = [&](float way) {
        Input::TouchDown(0, {540, 960});
        world.Frames(1);
        for (int i = 1; i <= 10; ++i) {
            Input::TouchMove(0, {540, 960 + way * static_cast<float>(i) / 10});
            world.Frames(1);
        }
        // While the finger holds the list, the next button is hidden; it comes back after the
        // release.
        CHECK_FALSE(next.IsActive());
        Input::TouchUp(0);
        world.Seconds(1);
    };
    // The elements rest at 20, 130 and 240, so the borders between them are at 75 and 185.
    drag(100);  // past the middle between two elements
    CHECK(told == "1 ");
    CHECK(list.object.Get<ScrollView>()->Content()->AnchoredPosition().y == doctest::Approx(130));
    CHECK(next.Get<Button>()->IsInteractable());

    drag(100);
    CHECK(told == "1 2 ");
    CHECK(next.IsActive());
    CHECK_FALSE(next.Get<Button>()->IsInteractable());
    CHECK(back.Get<Button>()->IsInteractable());

    list.MoveToElement(3);
    CHECK(list.CurrentElement() == 2);
    // No frame passes between the two presses, so the second has to count from where the first is
    // heading: 2 to 1, then 1 to 0.
    back.Get<Button>()->Fire();
    back.Get<Button>()->Fire();  // the second move replaces the first
    world.Seconds(1);
    CHECK(list.CurrentElement() == 0);
    CHECK(list.object.Get<ScrollView>()->Content()->AnchoredPosition().y == doctest::Approx(20));
}

TEST_CASE("A list of one element needs no buttons, until more have come") {
    TestWorld world;
    ScrollElementsList& list = PlaceList("", element);
    world.Frames(2);
    const Object& next = *list.object.Parent()->Find("Next");
    CHECK_FALSE(next.IsActive());
    Object& content = list.object.Get<ScrollView>()->Content()->object;
    Instantiate(content.Child(0), &content);
    bool isDone = false;
    // The recalculation is done in the next frame, so `isDone` must live until then.
    list.Recalculate([&] { isDone = true; });
    CHECK_FALSE(isDone);
    world.Frames(1);
    CHECK(isDone);
    CHECK(next.IsActive());
}
