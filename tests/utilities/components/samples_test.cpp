/*
 * Loads sample layouts upright and wide, lets them settle for 70 frames and then demands that
 * three more allocate nothing and rebuild no canvas, that no component needs calls per frame, and
 * that no text is cut off. The order matters: types are registered before the samples are loaded,
 * and the application stops while its display still exists.
 */
#include "engine/data/resources.h"
#include "engine/interface/canvas.h"
#include "engine/interface/interface.h"
#include "engine/interface/on_screen.h"
#include "engine/jobs/jobs.h"
#include "engine/platform/display.h"
#include "tests/support/allocations.h"
#include "tests/support/world.h"
#include "utilities/animations/register_animations.h"
#include "utilities/components/button_effect.h"
#include "utilities/components/register_components.h"
#include "utilities/older/register_older.h"
#include "utilities/windows/canvas_windows_root.h"

using namespace engine;
using namespace utilities::components;

TEST_CASE("Layout pieces on a screen at rest cost nothing, and none of their words is cut off") {
    Jobs::SetThreadCount(0);  // pictures of things are there at once
    for (const char* name : {"samples/grid", "samples/bars", "samples/paged_list", "samples/card_stack", "samples/card_stack_open",
                             "samples/pieces", "samples/scrolling_list"}) {
        for (const Vec2 size : {Vec2(270, 480), Vec2(480, 270)}) {
            // The width alone tells the two shapes apart, 270 upright and 480 wide.
            INFO(std::string(name), " ", size.x);
            TestWorld world;
            RegisterComponents();
            utilities::animations::RegisterAnimations();
            utilities::older::RegisterOlder();
            utilities::windows::RegisterWindows();
            const std::unique_ptr<Display> display = Display::OpenPicture(static_cast<int>(size.x), static_cast<int>(size.y), 1);
            REQUIRE(display);
            display->ReadEvents();
            Object& canvas = Object::Create("canvas");
            canvas.Add<Canvas>();
            Object& piece = Instantiate(*Resources::Load<Object>(name), &canvas);
            // A pulsing button changes its scale all the time, so a sample with one would never
            // come to rest.
            for (ButtonEffect* effect : piece.GetAllBelow<ButtonEffect>(true)) effect->Stop();
            world.Frames(70);  // until everything has appeared, and is kept as it is

            const std::int64_t before = Allocations();
            world.Frames(3);
            CHECK(Allocations() == before);
            CHECK(Interface::RebuiltCanvases() == 0);
            for (Component* component : piece.GetAllBelow<Component>()) {
                // The calls belong to the type, so a component that merely has a frame method
                // fails here, even if it had nothing to do in these three frames.
                const ComponentCalls& calls = component->Type().calls;
                INFO(component->Type().name);
                CHECK_FALSE((calls.frame || calls.lateFrame || calls.physicsStep));
            }
            for (const TextOnScreen& text : TextsOnScreen()) {
                INFO(text.text);
                CHECK_FALSE(text.isCutOff);
            }
            Application::Stop();  // before the display closes
        }
    }
    Jobs::SetThreadCount(-1);
}
