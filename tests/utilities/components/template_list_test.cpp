/*
 * Checks that TemplateList makes rows from a hidden template and keeps them between calls. The
 * rounds share one list and depend on their order, as each starts with the rows that the last one
 * left.
 */
#include "tests/support/authored.h"
#include "tests/support/world.h"
#include "utilities/components/register_components.h"
#include "utilities/components/template_list.h"

using namespace engine;
using namespace utilities::components;

TEST_CASE("A list makes the entries that it lacks, hides those that it doesn't need, and uses them again") {
    TestWorld world;
    RegisterComponents();
    Object& screen = PlaceAuthored(R"(
        <object name="screen"> <object name="list"> <TemplateList entry="../row"/> </object> <object name="row" active="false"/> </object>)");
    TemplateList& list = *screen.GetBelow<TemplateList>();
    const Object& rows = list.object;
    const auto shown = [&] {
        std::string names;
        for (const Object* row : rows.Children()) {
            if (row->IsActive()) names += row->name + " ";
        }
        return names;
    };
    const auto fill = [](Object& row, const std::string& name) {
        if (name == "?") throw std::runtime_error("on purpose");
        row.name = name;
    };
    struct Case { std::vector<std::string> items; std::string shown; int made; };
    // The item "?" throws, so its row stays hidden and one error is logged, while "e" still gets
    // its row, the third.
    for (const Case& c : {Case{{"a", "b"}, "a b ", 2}, {{"c"}, "c ", 2}, {{}, "", 2}, {{"d", "?", "e"}, "d e ", 3}}) {
        list.Show<Object>(c.items, fill);
        CHECK(shown() == c.shown);
        CHECK(rows.ChildCount() == c.made);
    }
    CHECK(world.log.size() == 1);
}
