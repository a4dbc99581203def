/*
 * Puts small authored screens before Misfits and compares the complaints with the expected text.
 * Each case gets a world of its own and a canvas of 1080 x 1920 units with a notch of 100 at the
 * top; its objects are placed on that canvas and two frames are run before Misfits is asked. Cases
 * with an empty expectation matter as much as the others, since they show what must not be
 * complained about.
 */
#include "engine/input/screen.h"
#include "engine/interface/misfits.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"

using namespace engine;

// Positions count from the middle of the parent, with y upwards. The cover at 60 spans 10 to 110
// and the button -50 to 50, so 60 units of height stay free, and the complaint is the same as for
// a button of 300 x 60. The one in the list spans 190 to 490, past the list's own edge at 250, but
// the mask lets 300 more be seen, so it counts in full. A button that is wholly behind a window
// isn't named at all.
TEST_CASE("Whatever a player would stumble over on a screen is named") {
    // The things are put inside the canvas object as they stand, so they are authored text without
    // a root. An empty expectation means no complaint.
    struct Case { const char* what; const char* things; const char* expected; };
    // Close begins at 205, while the words end at 150 at the latest: it is the label beneath them
    // that it covers. The row needs 3 * 100 + 2 * 20 = 340 units on a board of 260, so its third
    // picture sticks out, whereas the badge may hang over its card's corner. The window reaches
    // from 0 down to -1200, past the screen's lower edge at -960. In the list, Low can be scrolled
    // into view because the entries are 900 high in a view of 600, but Wide ends at 330, beyond
    // the edge at 300, and the entries are no wider than the view.
    const Case cases[] = {
        {"a good button", R"(<object name="Go"> <Rectangle size="300 100"/> <Image/> <Button/>
             <object name="Label"> <Rectangle size="260 80"/> <Text text="Go" size="50"/> </object> </object>)",
         ""},
        {"a small one", R"(<object name="Go"> <Rectangle size="300 60"/> <Image/> <Button/> </object>)",
         "Go \"\" leaves 176 x 56 units to a finger"},
        {"one that another covers by half", R"(<object name="Go"> <Rectangle size="300 100"/> <Image/> <Button/> </object>
             <object name="Cover"> <Rectangle position="0 60" size="300 100"/> <Image/> </object>)",
         "Go \"\" leaves 176 x 56 units to a finger"},
        {"the same where a list runs on beside its own place", R"(<object name="List"> <Rectangle size="500 600"/> <Mask beyond="300 0"/>
                 <object name="Go"> <Rectangle position="340 0" size="300 60"/> <Image/> <Button/> </object> </object>)",
         "Go \"\" leaves 176 x 56 units to a finger"},
        {"all behind a window is left alone", R"(<object name="Go"> <Rectangle size="300 60"/> <Image/> <Button/> </object>
             <object name="Window"> <Rectangle size="800 800"/> <Image/> </object>)",
         ""},
        {"under the notch", R"(<object name="Go"> <Rectangle position="0 900" size="300 100"/> <Image/> <Button/> </object>)",
         "Go \"\" lies under a notch or leaves the screen"},
        {"words wider than their board", R"(<object name="Board"> <Rectangle size="100 100"/> <Image/>
             <object name="Label"> <Rectangle size="600 80"/> <Text text="Marmalade" size="60"/> </object> </object>)",
         "Label \"Marmalade\" sticks out of Board"},
        {"words from side to side of a button", R"(<object name="Go"> <Rectangle size="300 100"/> <Image/> <Button/>
             <object name="Label"> <Rectangle size="300 80"/> <Text text="Marmalade" size="90" wraps="false"/> </object> </object>)",
         "Label \"Marmalade\" has 0 units of air on Go"},
        {"words over words", R"(<object name="A"> <Rectangle size="600 80"/> <Text text="Honey" size="50"/> </object>
             <object name="B"> <Rectangle position="10 10" size="600 80"/> <Text text="Milk" size="50"/> </object>)",
         "B \"Milk\" runs into \"Honey\""},
        {"a picture over words", R"(<object name="A"> <Rectangle size="600 80"/> <Text text="Honey" size="50"/> </object>
             <object name="Bee"> <Rectangle position="60 0" size="60 60"/> <Image sprite="icons/coin" takesTouches="false"/> </object>)",
         "A \"Honey\" is covered by Bee"},
        {"words across the edge of a strip", R"(<object name="Strip"> <Rectangle size="900 300"/> <Image sprite="panels/cream"/> </object>
             <object name="A"> <Rectangle position="0 150" size="600 80"/> <Text text="Honey" size="50"/> </object>)",
         "A \"Honey\" lies across the edge of Strip"},
        {"a button on a label's end",
         R"(<object name="Label"> <Rectangle size="500 70"/> <Image sprite="panels/cream" takesTouches="false"/>
                 <object name="A"> <Rectangle size="300 60"/> <Text text="Honey" size="50"/> </object> </object>
             <object name="Close"> <Rectangle position="260 40" size="110 110"/> <Image sprite="buttons/coral"/> <Button/> </object>)",
         "A \"Honey\" is on a label that Close covers"},
        {"a card that was taken hides what it promised", R"(<object name="Card"> <Rectangle size="300 300"/> <Image sprite="panels/card"/>
                 <object name="A"> <Rectangle size="260 80"/> <Text text="x500" size="50"/> </object>
                 <object name="Taken"> <Rectangle size="300 300"/> <Image sprite="panels/card" takesTouches="false"/> </object> </object>)",
         ""},
        {"a row that is longer than its board, and a badge that hangs over the corner",
         R"(<object name="Board"> <Rectangle size="260 120"/> <Image sprite="panels/cream"/> <RowGroup spacing="20"/>
                 <object name="First"> <Rectangle size="100 100"/> <Image sprite="icons/coin"/> </object>
                 <object name="Second"> <Rectangle size="100 100"/> <Image sprite="icons/coin"/> </object>
                 <object name="Third"> <Rectangle size="100 100"/> <Image sprite="icons/coin"/> </object>
                 <object name="Card"> <LayoutItem isLeftOut="true"/> <Rectangle size="100 100"/> <Image sprite="panels/card"/>
                     <object name="Badge"> <Rectangle position="60 60" size="60 60"/> <Image sprite="icons/coin"/> </object> </object> </object>)",
         "Third \"\" sticks out of Board"},
        {"a window that ends below the screen",
         R"(<object name="Window"> <Rectangle position="0 -600" size="900 1200"/> <Image sprite="panels/cream"/> </object>)",
         "Window \"\" ends beyond the screen"},
        {"what a list can't show by moving",
         R"(<object name="List"> <Rectangle size="600 600"/> <Image/> <Mask/> <ScrollView content="Entries"/>
                 <object name="Entries"> <Rectangle size="600 900"/>
                     <object name="Low"> <Rectangle position="0 -420" size="100 100"/> <Image sprite="icons/coin"/> </object>
                     <object name="Wide"> <Rectangle position="280 0" size="100 100"/> <Image sprite="icons/coin"/> </object> </object> </object>)",
         "Wide \"\" is cut off by List"}};
    for (const Case& c : cases) {
        INFO(c.what);
        TestWorld world;
        // The notch takes the heights from 860 to 960, counted from the middle; the button meant
        // for it spans 850 to 950.
        Screen::Resize(1080, 1920, {0, 0, 0, 100});
        Screen::BeginFrame();
        PlaceAuthored(std::string("<object name=\"Screen\"> <Canvas/> ") + c.things + " </object>");
        world.Frames(2);
        // Complaints are joined without anything in between, so a second, unexpected one fails the
        // comparison just as a missing one does.
        std::string all;
        for (const std::string& each : Misfits()) all += each;
        CHECK(all == c.expected);
    }
    // Puts the plain upright screen back after the last case, instead of leaving the one with the
    // notch.
    Screen::Resize(1080, 1920);
}
