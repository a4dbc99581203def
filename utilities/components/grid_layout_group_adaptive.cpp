/*
 * Lays out children in a grid of equal cells, working on one axis at a time. SizeAlong tells the
 * parent layout how much room the grid asks for, and ArrangeChildren then places the children
 * through ArrangeAlong. Both get their counts from the constraint or, when it is Flexible, from
 * FittingAlong. The height depends on the width, so widths have to be settled before heights are
 * asked for.
 */
#include "utilities/components/grid_layout_group_adaptive.h"

#include "engine/input/screen.h"

using namespace engine;

namespace utilities::components {

namespace {

// Divides rounding up, so 7 children at 3 a line take 2 + 1 = 3 lines. perLine must not be 0.
int LinesOf(int count, int perLine) { return count / perLine + (count % perLine != 0); }

}

void GridLayoutGroupAdaptive::Describe(Fields<GridLayoutGroupAdaptive>& fields) {
    fields.Include<LayoutGroup>();
    fields("cellSize", &GridLayoutGroupAdaptive::cellSize);
    fields("wideCellSize", &GridLayoutGroupAdaptive::wideCellSize);
    fields("spacing", &GridLayoutGroupAdaptive::spacing);
    fields("startCorner", &GridLayoutGroupAdaptive::startCorner);
    fields("startAxis", &GridLayoutGroupAdaptive::startAxis);
    fields("centerAdaptation", &GridLayoutGroupAdaptive::centerAdaptation);
    fields("constraint", &GridLayoutGroupAdaptive::constraint);
    // The lower bound matters because constraintCount serves as a divisor in LinesOf.
    fields("constraintCount", &GridLayoutGroupAdaptive::constraintCount).Range(1, 10000);
}

// cellSize also serves a wide screen when wideCellSize is unset.
Vec2 GridLayoutGroupAdaptive::CellSize() const { return wideCellSize && !Screen::IsUpright() ? *wideCellSize : cellSize; }

int GridLayoutGroupAdaptive::FittingAlong(Extent extent) const {
    const int axis = static_cast<int>(extent);
    const float step = CellSize()[axis] + spacing[axis];
    // Cells that take up no length fit without limit, and the division below needs a positive
    // step.
    if (step <= 0) return std::numeric_limits<int>::max();
    constexpr float tolerance = 0.001f;
    // The last cell has no spacing after it, so one spacing is added to the room: 640 units with
    // cells of 200 and spacing 20 give 660 / 220 = 3. The tolerance keeps a rounding error from
    // turning that into 2, and one cell is granted even where none fits.
    return std::max(1, static_cast<int>((Room(extent) + spacing[axis] + tolerance) / step));
}

LayoutSize GridLayoutGroupAdaptive::SizeAlong(Extent extent) const {
    const int count = static_cast<int>(Children().size());
    const bool isAlongFixed = constraint == (extent == Extent::Width ? Constraint::FixedColumnCount : Constraint::FixedRowCount);
    int least = 1, preferred = 1;
    if (isAlongFixed) least = preferred = constraintCount;
    else if (constraint != Constraint::Flexible) least = preferred = LinesOf(count, constraintCount);
    else if (extent == Extent::Width) preferred = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(count))));
    else least = preferred = LinesOf(count, FittingAlong(Extent::Width));  // widths are set by now

    const int axis = static_cast<int>(extent);
    const auto lengthOf = [&](int cells) {
        return AllMargins(extent) + (CellSize()[axis] + spacing[axis]) * static_cast<float>(cells) - spacing[axis];
    };
    return {.min = lengthOf(least), .preferred = lengthOf(preferred)};
}

// How many columns there are may depend on the height, which is known only in the second pass.
void GridLayoutGroupAdaptive::ArrangeChildren(Extent extent) {
    ArrangeAlong(Extent::Width);
    if (extent == Extent::Height) ArrangeAlong(Extent::Height);
}

void GridLayoutGroupAdaptive::ArrangeAlong(Extent extent) {
    const std::vector<Rectangle*>& children = Children();
    const int count = static_cast<int>(children.size());
    if (count == 0) return;

    const bool inRows = startAxis == StartAxis::Horizontal;
    int perLine = FittingAlong(inRows ? Extent::Width : Extent::Height);
    if (constraint == (inRows ? Constraint::FixedColumnCount : Constraint::FixedRowCount)) perLine = constraintCount;
    else if (constraint != Constraint::Flexible) perLine = count > constraintCount ? LinesOf(count, constraintCount) : 1;
    int lines = LinesOf(count, perLine);
    // The cap affects the alignment and the count from the far end; children in further lines are
    // still placed.
    if (constraint == Constraint::Flexible) lines = std::min(lines, FittingAlong(inRows ? Extent::Height : Extent::Width));

    const int inLine = std::min(perLine, count);
    const bool isAlongLines = inRows == (extent == Extent::Width);
    const int cells = isAlongLines ? inLine : lines;
    const int axis = static_cast<int>(extent);
    const float step = CellSize()[axis] + spacing[axis];
    // AlignShare gives the part of the unused room that goes before the grid.
    const float start = Before(extent) + (Room(extent) - (static_cast<float>(cells) * step - spacing[axis])) * AlignShare(extent);
    const bool isFromEnd = extent == Extent::Width ? startCorner == Corner::UpperRight || startCorner == Corner::LowerRight
                                                   : startCorner == Corner::LowerLeft || startCorner == Corner::LowerRight;
    // With 7 children at 3 a line, 1 is left for the last line, and its gap is 0.5 * (3 - 1) = 1
    // cell, which puts it in the middle. A full last line gives 0 and isn't moved.
    const int inLast = centerAdaptation && inLine > 1 ? count % inLine : 0;
    const float gap = inLast > 0 && isAlongLines ? 0.5f * static_cast<float>(inLine - inLast) : 0;  // before the last line, in cells
    for (int i = 0; i < count; ++i) {
        float cell = static_cast<float>(isAlongLines ? i % perLine : i / perLine);
        if (i >= count - inLast) cell += gap;
        // Counting from the far end turns cell 0 of 3 into cell 2. It comes after the gap, so a
        // centred line stays centred.
        if (isFromEnd) cell = static_cast<float>(cells - 1) - cell;
        Place(*children[i], extent, start + cell * step, CellSize()[axis]);
    }
}

}
