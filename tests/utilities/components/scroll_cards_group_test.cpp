/*
 * Checks a stack of cards that can open into a scrolled list. Cards are named by their number, so
 * a case can find one by name and read the order of drawing from the children's names. The second
 * case takes one group through opening, a change of the current card and closing, and each step
 * starts from the state that the last one left.
 */
#include "tests/support/authored.h"
#include "tests/support/world.h"
#include "utilities/components/register_components.h"
#include "utilities/components/scroll_cards_group.h"

using namespace engine;
using namespace utilities::components;

namespace {

// Cards of 100 with a spacing of 20 lie 120 apart in the open list; in the stack the front card
// sits at 150 and a neighbour peeks out by 40.
ScrollCardsGroup& PlaceCards(int count, const std::string& attributes) {
    RegisterComponents();
    std::string cards;
    for (int i = 0; i < count; ++i) cards += fmt::format(R"(<object name="{}"> <Rectangle size="100 100"/> </object>)", i);
    Object& screen = PlaceAuthored(fmt::format(R"(
        <object name="screen"> <Canvas/> <object name="stack"> <Rectangle size="300 200"/> <ScrollView content="Content" isHorizontal="true" isVertical="false"/>
            <ScrollCardsGroup cellSize="100 100" spacing="20 0" offsetCenter="150 0" offsetSubCards="40 0" {}/>
            <object name="Content"> <Rectangle anchorMin="0 0.5" anchorMax="0 0.5" pivot="0 0.5" position="0 0"/> {} </object>
        </object> </object>)", attributes, cards));
    return *screen.GetBelow<ScrollCardsGroup>();
}

// The cards' names from back to front.
std::string Drawn(const ScrollCardsGroup& group) {
    std::string names;
    // Later children are drawn over earlier ones, so the last name is the front card.
    for (const Object* card : group.object.Child(0).Children()) names += card->name;
    return names;
}

const Transform& Card(const ScrollCardsGroup& group, const char* name) { return group.object.Find(name)->transform; }

}

TEST_CASE("The neighbours of the front card peek out on both sides") {
    struct Case {
        int count;
        int current;
        int left;
        int right;
        const char* drawn;
    };
    // At an end both ids come from the one side that has cards: card 4 of 5 gets 3 and 2, card 0
    // gets 1 and 2. An id may name no card, like -1 with two cards, or 1 and 2 with a single one.
    // The drawing order is the others, left, right, current.
    const Case cases[] = {{5, 2, 1, 3, "04132"}, {5, 4, 3, 2, "01324"}, {5, 0, 1, 2, "34120"}, {2, 1, 0, -1, "01"}, {1, 0, 1, 2, "0"}};
    for (const Case& c : cases) {
        TestWorld world;
        const ScrollCardsGroup& group = PlaceCards(c.count, fmt::format(R"(currentId="{}")", c.current));
        const auto ids = group.GetCardIds(c.count);
        CHECK(ids.leftId == c.left);
        CHECK(ids.rightId == c.right);
        CHECK(Drawn(group) == c.drawn);
    }
}

TEST_CASE("A stack opens into a list at its current card and closes again, with the game paused") {
    TestWorld world;
    ScrollCardsGroup& group = PlaceCards(4, R"(currentId="1")");
    const Rectangle& content = *group.object.Get<ScrollView>()->Content();
    Time::SetScale(0);
    world.Frames(2);
    CHECK(Card(group, "1").LocalPosition() == Vec3(150, 0, 0));
    CHECK(Card(group, "0").LocalPosition() == Vec3(110, 0, 0));
    CHECK(Card(group, "2").LocalScale() == Vec3(0.8f));
    CHECK(Card(group, "3").LocalScale() == Vec3(0.4f));
    CHECK_FALSE(group.object.Get<ScrollView>()->IsEnabled());

    group.Open();
    world.Frames(10);
    group.Open();  // the second one doesn't begin anew
    world.Frames(9);
    // Card 1 begins 1 * 120 along the content, so the content moves back by 120. The 50 below is
    // half a card, as positions are those of the middle.
    CHECK(content.AnchoredPosition() == Vec2(-120, 0));
    for (int i = 0; i < 4; ++i) {
        const Transform& card = Card(group, std::to_string(i).c_str());
        CHECK(card.LocalPosition() == Vec3(50 + 120 * i, 0, 0));
        CHECK(card.LocalScale() == Vec3(1));
    }
    CHECK(group.object.Get<ScrollView>()->IsEnabled());

    group.ChangeCurrent(9);
    CHECK(group.CurrentId() == 3);
    group.Close();
    world.Frames(14);
    CHECK(content.AnchoredPosition() == Vec2(0));
    CHECK(Card(group, "3").LocalPosition() == Vec3(150, 0, 0));
    CHECK(Card(group, "2").LocalPosition() == Vec3(110, 0, 0));
    CHECK(Drawn(group) == "0213");

    group.ForceUpdate(0);  // cards keep their numbers, whatever the order of drawing was
    CHECK(Drawn(group) == "3120");
    CHECK(Card(group, "0").LocalScale() == Vec3(1));
    Time::SetScale(1);
}
