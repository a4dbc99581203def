/*
 * Places the children of rows, columns and grids, and fits objects to their content, one axis at a
 * time. A group plays two parts: asked for its size, it adds up what its children need with
 * margins and gaps; asked to arrange, it divides the room it was given and sets each child through
 * Place. Nested groups ask each other through CanvasLayout::SizeOf, so needs are gathered from the
 * inside out. Widths have to be settled before heights, because a grid's rows follow from its
 * columns, and those may follow from its width.
 */
#include "engine/interface/layout_groups.h"

namespace engine {

EnumNames<Alignment> NamesOf(Alignment) {
    return {{"UpperLeft", Alignment::UpperLeft}, {"Upper", Alignment::Upper}, {"UpperRight", Alignment::UpperRight},
            {"Left", Alignment::Left}, {"Center", Alignment::Center}, {"Right", Alignment::Right},
            {"LowerLeft", Alignment::LowerLeft}, {"Lower", Alignment::Lower}, {"LowerRight", Alignment::LowerRight}};
}

// Relies on the order of the enum, three to a row: Right is 5, so column 2 and row 1, which gives
// (1, 0.5).
Vec2 ShareOf(Alignment alignment) {
    const int place = static_cast<int>(alignment);
    return Vec2(place % 3, place / 3) * 0.5f;
}

void LayoutItem::Describe(Fields<LayoutItem>& fields) {
    fields("min", &LayoutItem::min);
    fields("preferred", &LayoutItem::preferred);
    fields("flexible", &LayoutItem::flexible);
    fields("isLeftOut", &LayoutItem::isLeftOut);
}

// Starts from what the other components on the object ask for and replaces just the values that
// are 0 or more, so a min of 80 alone leaves preferred and flexible to them.
LayoutSize LayoutItem::SizeAlong(Extent extent) const {
    const int axis = static_cast<int>(extent);
    LayoutSize size = CanvasLayout::SizeOf(object, extent, this);
    if (min[axis] >= 0) size.min = min[axis];
    if (preferred[axis] >= 0) size.preferred = preferred[axis];
    if (flexible[axis] >= 0) size.flexible = flexible[axis];
    return size;
}

void LayoutGroup::Describe(Fields<LayoutGroup>& fields) {
    fields("margins", &LayoutGroup::margins);
    fields("align", &LayoutGroup::align);
}

void LayoutGroup::SetMargins(const Vec4& value) {
    margins = value;
    Changed();
}

void LayoutGroup::SetAlign(Alignment value) {
    align = value;
    Changed();
}

// Asks for a child's own switch, not for that of its parents, so a group can be laid out while
// something above it is off. An `isLeftOut` on a disabled item doesn't count.
const std::vector<Rectangle*>& LayoutGroup::Children() const {
    children.clear();
    for (Object* child : object.Children()) {
        Rectangle* rectangle = child->IsActiveSelf() ? child->Get<Rectangle>() : nullptr;
        const LayoutItem* item = rectangle ? child->Get<LayoutItem>() : nullptr;
        if (rectangle && !(item && item->IsEnabled() && item->isLeftOut)) children.push_back(rectangle);
    }
    return children;
}

float LayoutGroup::Room(Extent extent) const {
    return std::max(Rect().Size()[static_cast<int>(extent)] - AllMargins(extent), 0.0f);
}

// Both anchors go to one point, the left or upper edge, so the size delta is the size itself.
// Heights count downward from `start` but positions upward, hence the minus: start 10, size 40 and
// pivot 0.5 give -30. The other axis keeps its values.
void LayoutGroup::Place(Rectangle& child, Extent extent, float start, float size) {
    const int axis = static_cast<int>(extent);
    const float edge = extent == Extent::Width ? 0 : 1;
    Vec2 min = child.AnchorMin(), max = child.AnchorMax();
    min[axis] = max[axis] = edge;
    child.SetAnchors(min, max);
    Vec2 delta = child.SizeDelta(), position = child.AnchoredPosition();
    delta[axis] = size;
    child.SetSizeDelta(delta);
    const float pivot = child.Pivot()[axis];
    position[axis] = extent == Extent::Width ? start + size * pivot : -(start + size * (1 - pivot));
    child.SetAnchoredPosition(position);
}

void LineGroup::Describe(Fields<LineGroup>& fields) {
    fields.Include<LayoutGroup>();
    fields("spacing", &LineGroup::spacing);
    fields("setsWidths", &LineGroup::setsWidths);
    fields("setsHeights", &LineGroup::setsHeights);
    fields("spreads", &LineGroup::spreads);
    fields("isReversed", &LineGroup::isReversed);
    fields("turnsWithScreen", &LineGroup::turnsWithScreen);
}

// A size that the group doesn't set is both smallest and preferred, so such a child is never
// squeezed.
LayoutSize LineGroup::ChildSize(const Rectangle& child, Extent extent) const {
    if (SetsSizes(extent)) return CanvasLayout::SizeOf(child.object, extent);
    const float own = child.Size()[static_cast<int>(extent)];
    return {.min = own, .preferred = own};
}

// Along the line sizes add up, across it the largest counts. Three children of 100 with spacing 10
// and margins of 5 at both ends ask for 300 + 20 + 10 = 330.
LayoutSize LineGroup::SizeAlong(Extent extent) const {
    LayoutSize sum;
    const std::vector<Rectangle*>& children = Children();
    for (const Rectangle* child : children) {
        const LayoutSize size = ChildSize(*child, extent);
        if (RunsAlong(extent)) {
            sum = {sum.min + size.min, sum.preferred + size.preferred, sum.flexible + size.flexible};
        } else {
            sum = {std::max(sum.min, size.min), std::max(sum.preferred, size.preferred),
                   std::max(sum.flexible, size.flexible)};
        }
    }
    // Without children, size() - 1 would wrap around to a huge number.
    const float gaps = RunsAlong(extent) && !children.empty() ? spacing * static_cast<float>(children.size() - 1) : 0;
    const float around = AllMargins(extent) + gaps;
    return {sum.min + around, sum.preferred + around, sum.flexible};
}

void LineGroup::ArrangeChildren(Extent extent) {
    if (RunsAlong(extent)) ArrangeAlong(extent);
    else ArrangeAcross(extent);
}

void LineGroup::ArrangeAlong(Extent line) {
    const std::vector<Rectangle*>& children = Children();
    if (children.empty()) return;
    LayoutSize sum;
    for (const Rectangle* child : children) {
        const LayoutSize size = ChildSize(*child, line);
        sum = {sum.min + size.min, sum.preferred + size.preferred, sum.flexible + size.flexible};
    }
    const auto count = static_cast<float>(children.size());
    const float room = Room(line) - spacing * (count - 1);
    const float left = std::max(room - sum.preferred, 0.0f);
    // Between the smallest and the preferred sizes, all give way by the same share.
    const float leeway = sum.preferred - sum.min;
    // Two children with min 50 and preferred 100 in a room of 150 get share 0.5, so 75 each. With
    // less room than the smallest sizes need, the share is 0 and they run over the end.
    const float share = room >= sum.preferred ? 1 : leeway > 0 ? std::max(room - sum.min, 0.0f) / leeway : 0;
    const bool givesAway = SetsSizes(line) && (sum.flexible > 0 || spreads);
    // With sizes left alone, the gaps take what is left: 60 among three children widens each of
    // the two gaps by 30.
    const float gap = spacing + (spreads && !SetsSizes(line) && count > 1 ? left / (count - 1) : 0);
    const bool isFilled = givesAway || gap > spacing;
    // Alignment matters only while something is left that neither children nor gaps have taken.
    float at = Before(line) + (isFilled ? 0 : left * AlignShare(line));
    for (std::size_t i = 0; i < children.size(); ++i) {
        Rectangle& child = *children[isReversed ? children.size() - 1 - i : i];
        const LayoutSize size = ChildSize(child, line);
        float length = size.min + (size.preferred - size.min) * share;
        // Shared in proportion to `flexible`, or equally if no child has any.
        if (givesAway) length += left * (sum.flexible > 0 ? size.flexible / sum.flexible : 1 / count);
        Place(child, line, at, length);
        at += length + gap;
    }
}

void LineGroup::ArrangeAcross(Extent extent) {
    const float room = Room(extent);
    for (Rectangle* child : Children()) {
        const LayoutSize size = ChildSize(*child, extent);
        const bool fills = SetsSizes(extent) && (spreads || size.flexible > 0);
        float length = size.preferred;
        if (fills) length = std::max(room, size.min);
        else if (SetsSizes(extent)) length = std::max(std::min(length, room), size.min);
        // A child larger than the room makes the difference negative, so a centred one sticks out
        // equally on both sides.
        Place(*child, extent, Before(extent) + (room - length) * AlignShare(extent), length);
    }
}

void GridGroup::Describe(Fields<GridGroup>& fields) {
    fields.Include<LayoutGroup>();
    fields("cell", &GridGroup::cell).Range(1, 10000);
    fields("spacing", &GridGroup::spacing);
    fields("columns", &GridGroup::columns).Range(0, 1000);
    fields("growsCells", &GridGroup::growsCells);
    fields("largestScale", &GridGroup::largestScale).Range(0, 100);
    fields("tallestCell", &GridGroup::tallestCell).Range(0, 10000);
}

// Tries each number of columns and keeps the one that allows the largest scale. Five cells of 100
// without spacing in a room of 300 by 300: two columns need 200 by 300, three need 300 by 200, and
// both allow scale 1. On such a tie the fewer columns stay.
void GridGroup::FillRoom() {
    const int count = static_cast<int>(Children().size());
    const Vec2 room(Room(Extent::Width), Room(Extent::Height));
    float best = 0;
    for (int across = 1; across <= count; ++across) {
        const int rows = (count + across - 1) / across;
        const Vec2 used = Vec2(across, rows) * (cell + spacing) - spacing;
        const float scale = std::min({room.x / used.x, room.y / used.y, largestScale});
        if (scale <= best) continue;
        best = scale;
        columns = across;
    }
    // Without children or room, columns and scale stay as they were.
    if (best <= 0) return;
    transform.SetLocalScale(best);
    const auto rows = static_cast<float>((count + columns - 1) / columns);
    // The room is divided by the scale because cells are measured before scaling. If tallestCell
    // is 0 the result isn't above 0, and CellSize falls back on the cell's own height.
    filledHeight = std::min((room.y / best + spacing.y) / rows - spacing.y, tallestCell);
}

int GridGroup::Columns() const {
    if (columns > 0) return columns;
    constexpr float tolerance = 0.01f;
    // The last column needs no spacing after it, so one is added to the room: 320 with cells of
    // 100 and spacing 10 gives 330 / 110 = 3. The tolerance keeps a rounding error from costing a
    // column.
    return std::max(1, static_cast<int>((Room(Extent::Width) + spacing.x + tolerance) / (cell.x + spacing.x)));
}

Vec2 GridGroup::CellSize() const {
    if (!growsCells) return {cell.x, std::max(cell.y, filledHeight)};
    const auto count = static_cast<float>(Columns());
    const float width = (Room(Extent::Width) - spacing.x * (count - 1)) / count;
    return cell * (std::max(width, 1.0f) / cell.x);
}

LayoutSize GridGroup::SizeAlong(Extent extent) const {
    const int count = static_cast<int>(Children().size());
    if (extent == Extent::Width) {
        // Uses the field and not Columns(): with 0 columns it asks for one cell's width, whatever
        // room it has.
        const auto across = static_cast<float>(std::max(std::min(columns, count), 1));  // a long row ends with its last child
        const float width = AllMargins(extent) + across * (cell.x + spacing.x) - spacing.x;
        return {.min = width, .preferred = width};
    }
    const int rows = (count + Columns() - 1) / Columns();
    const float height = AllMargins(extent) + std::max(static_cast<float>(rows) * (CellSize().y + spacing.y) - spacing.y, 0.0f);
    return {.min = height, .preferred = height};
}

// FillRoom may change the number of columns after the widths were arranged, so these are arranged
// a second time.
void GridGroup::ArrangeChildren(Extent extent) {
    if (largestScale > 0 && extent == Extent::Height) {  // only now the whole room is known
        FillRoom();
        Arrange(Extent::Width);
    }
    Arrange(extent);
}

void GridGroup::Arrange(Extent extent) {
    const std::vector<Rectangle*>& children = Children();
    // No more columns than children, so that a single short row is aligned by its true width; at
    // least one, so that an empty grid doesn't divide by 0.
    const int count = static_cast<int>(children.size()), across = std::max(1, std::min(Columns(), count));
    const int rows = (count + across - 1) / across;
    const int axis = static_cast<int>(extent);
    const float size = CellSize()[axis], step = size + spacing[axis];
    const float used = static_cast<float>(extent == Extent::Width ? across : rows) * step - spacing[axis];
    const float start = Before(extent) + (Room(extent) - used) * AlignShare(extent);
    for (int i = 0; i < count; ++i) {
        // With three columns, the child at index 4 goes to column 1 of row 1.
        const int place = extent == Extent::Width ? i % across : i / across;
        LayoutGroup::Place(*children[i], extent, start + static_cast<float>(place) * step, size);
    }
}

void FitToContent::Describe(Fields<FitToContent>& fields) {
    fields("fitsWidth", &FitToContent::fitsWidth);
    fields("fitsHeight", &FitToContent::fitsHeight);
    fields("turnsWithScreen", &FitToContent::turnsWithScreen);
    fields("widest", &FitToContent::widest).Range(0, 4000);
}

void FitToContent::SizeSelf(Extent extent) {
    const bool isTurned = turnsWithScreen && !Screen::IsUpright();
    // Turned, the width pass obeys fitsHeight and the height pass fitsWidth.
    if ((extent == Extent::Width) != isTurned ? !fitsWidth : !fitsHeight) return;
    Rectangle& rectangle = object.GetOrAdd<Rectangle>();
    Vec2 size = rectangle.Size();
    size[static_cast<int>(extent)] = CanvasLayout::SizeOf(object, extent).preferred;
    // Applies in the height pass as well, so the width is held to `widest` even if only the height
    // is fitted.
    if (widest > 0) size.x = std::min(size.x, widest);
    rectangle.SetSize(size);
}

}
