/*
 * Chooses between two layouts by how the screen stands, each time the component is enabled or its
 * canvas changes. TwoLayouts makes the choice, and SetGridOrientationParameters answers it by
 * copying one of its two described grids into the GridGroup beside it.
 */
#include "game/shell/screen/orientation_parameters.h"

#include "game/shell/screen/screen_orientation.h"

namespace game::shell {

void TwoLayouts::Apply() { ScreenOrientation::IsPortrait() ? ToPortraitState() : ToLandscapeState(); }

void SetGridOrientationParameters::Grid::Describe(engine::Fields<Grid>& fields) {
    fields("columns", &Grid::columns);
    fields("spacing", &Grid::spacing);
    fields("margins", &Grid::margins);
    fields("align", &Grid::align);
    fields("cell", &Grid::cell);
}

void SetGridOrientationParameters::Describe(engine::Fields<SetGridOrientationParameters>& fields) {
    fields("portrait", &SetGridOrientationParameters::_portrait);
    fields("landscape", &SetGridOrientationParameters::_landscape);
}

void SetGridOrientationParameters::Set(const Grid& grid) {
    auto* const group = object.Get<engine::GridGroup>();
    if (!group) return;
    group->columns = grid.columns;
    group->spacing = grid.spacing;
    group->cell = grid.cell;
    group->SetAlign(grid.align);
    group->SetMargins(grid.margins);
    // The fields above are merely assigned, so the rectangle is marked to have the layout worked
    // out again with them.
    object.GetOrAdd<engine::Rectangle>().MarkForLayout();
}

}
