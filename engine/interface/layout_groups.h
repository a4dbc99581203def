#pragma once

#include <vector>

#include "engine/input/screen.h"
#include "engine/interface/layout.h"

// Public fields are for authored data, and for code that sets up a screen. Who changes one later marks the rectangle
// for layout.
namespace engine {

// Where something lies in the room that it has.
enum class Alignment { UpperLeft, Upper, UpperRight, Left, Center, Right, LowerLeft, Lower, LowerRight };
EnumNames<Alignment> NamesOf(Alignment);
Vec2 ShareOf(Alignment alignment);  // 0 is left or upper, 1 right or lower

// What an object asks of the group around it, in place of what its texts and images ask for. Below 0: as they do.
class LayoutItem final : public Component, public LayoutSource {
public:
    Vec2 min{-1};
    Vec2 preferred{-1};
    Vec2 flexible{-1};
    bool isLeftOut = false;  // the group doesn't see it

    LayoutSize SizeAlong(Extent extent) const override;
    int LayoutPriority() const override { return 1; }
    static void Describe(Fields<LayoutItem>& fields);
    void OnEnabled() override { object.GetOrAdd<Rectangle>().MarkForLayout(); }
    void OnDisabled() override { OnEnabled(); }
};

// What groups that place their active children have in common. A group that is switched off lets them go.
class LayoutGroup : public Component, public LayoutSource, public LayoutDriver {
public:
    const Vec4& Margins() const { return margins; }  // left, bottom, right, top
    void SetMargins(const Vec4& value);
    void SetAlign(Alignment value);

    static void Describe(Fields<LayoutGroup>& fields);
    void OnEnabled() override { Changed(); }
    void OnDisabled() override { Changed(); }

protected:
    Rectangle& Rect() const { return object.GetOrAdd<Rectangle>(); }
    void Changed() { Rect().MarkForLayout(); }
    // Those that take part, in their order. Valid until the next call.
    const std::vector<Rectangle*>& Children() const;
    // The room between the margins, and the upper or left margin.
    float Room(Extent extent) const;
    float Before(Extent extent) const { return extent == Extent::Width ? margins.x : margins.w; }
    float AllMargins(Extent extent) const { return extent == Extent::Width ? margins.x + margins.z : margins.y + margins.w; }
    float AlignShare(Extent extent) const { return ShareOf(align)[static_cast<int>(extent)]; }
    // `start` counts from the group's left or upper edge.
    static void Place(Rectangle& child, Extent extent, float start, float size);

private:
    Vec4 margins{0};
    Alignment align = Alignment::Center;
    mutable std::vector<Rectangle*> children;
};

// Children side by side or one below the other.
class LineGroup : public LayoutGroup {
public:
    float spacing = 0;
    // Whether it also gives them their sizes: the preferred ones, or less if there is no room.
    bool setsWidths = false;
    bool setsHeights = false;
    // Whether what is left over goes to the children, or to the gaps between those whose sizes it doesn't set.
    bool spreads = false;
    bool isReversed = false;
    // While the screen is wide, a row is a column and a column a row, and the children's widths are set as the heights
    // are otherwise.
    bool turnsWithScreen = false;

    LayoutSize SizeAlong(Extent extent) const override;
    void ArrangeChildren(Extent extent) override;
    static void Describe(Fields<LineGroup>& fields);

protected:
    explicit LineGroup(Extent line) : line(line) {}

private:
    bool IsTurned() const { return turnsWithScreen && !Screen::IsUpright(); }
    bool RunsAlong(Extent extent) const { return (extent == line) != IsTurned(); }
    bool SetsSizes(Extent extent) const { return (extent == Extent::Width) != IsTurned() ? setsWidths : setsHeights; }
    LayoutSize ChildSize(const Rectangle& child, Extent extent) const;
    void ArrangeAlong(Extent line);
    void ArrangeAcross(Extent extent);

    Extent line;
};

class RowGroup final : public LineGroup {
public:
    RowGroup() : LineGroup(Extent::Width) {}
};

class ColumnGroup final : public LineGroup {
public:
    ColumnGroup() : LineGroup(Extent::Height) {}
};

// Children of one size in rows, from the upper left.
class GridGroup final : public LayoutGroup {
public:
    Vec2 cell{100};
    Vec2 spacing{0};
    int columns = 0;  // 0: as many as there is room for
    bool growsCells = false;  // to fill the width, at the cell's proportions
    // Above 0: all of it is scaled to fill its room, up to so much, with as many columns as suit that best. It wants to be
    // centred, in a rectangle whose size doesn't depend on it.
    float largestScale = 0;
    float tallestCell = 0;  // above 0: the height that is left then goes to the cells, up to so much each

    LayoutSize SizeAlong(Extent extent) const override;
    void ArrangeChildren(Extent extent) override;
    static void Describe(Fields<GridGroup>& fields);

private:
    int Columns() const;
    Vec2 CellSize() const;
    void FillRoom();
    void Arrange(Extent extent);

    float filledHeight = 0;  // of a cell that is taller than it has to be
};

// Gives its own object the size that its content asks for.
class FitToContent final : public Component, public LayoutDriver {
public:
    bool fitsWidth = false;
    bool fitsHeight = true;
    bool turnsWithScreen = false;  // while it is wide, the two change places
    float widest = 0;  // units; what needs more has to get smaller. 0: as wide as it likes

    void SizeSelf(Extent extent) override;
    static void Describe(Fields<FitToContent>& fields);
    void OnEnabled() override { object.GetOrAdd<Rectangle>().MarkForLayout(); }
};

}
