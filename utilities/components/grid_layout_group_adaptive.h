/*
 * Declares a layout group that arranges its children in a grid, with the enums that choose its
 * first corner, its direction and what limits its columns or rows. The setters go through Set,
 * which reports a change to the base class, and the layout then works through the SizeAlong and
 * ArrangeChildren overrides. Describe binds the private fields to their names.
 */
#pragma once

#include <optional>

#include "engine/interface/layout_groups.h"

namespace utilities::components {

enum class Corner { UpperLeft, UpperRight, LowerLeft, LowerRight };
// The parameter has no name because its type alone selects the overload; the value isn't used.
inline engine::EnumNames<Corner> NamesOf(Corner) {
    return {{"UpperLeft", Corner::UpperLeft}, {"UpperRight", Corner::UpperRight},
            {"LowerLeft", Corner::LowerLeft}, {"LowerRight", Corner::LowerRight}};
}

// Horizontal fills a row before it begins the next one, Vertical does the same with columns.
enum class StartAxis { Horizontal, Vertical };
inline engine::EnumNames<StartAxis> NamesOf(StartAxis) {
    return {{"Horizontal", StartAxis::Horizontal}, {"Vertical", StartAxis::Vertical}};
}

enum class Constraint { Flexible, FixedColumnCount, FixedRowCount };
inline engine::EnumNames<Constraint> NamesOf(Constraint) {
    return {{"Flexible", Constraint::Flexible}, {"FixedColumnCount", Constraint::FixedColumnCount},
            {"FixedRowCount", Constraint::FixedRowCount}};
}

// A grid that begins in any corner, runs in rows or columns, and can centre a last line that isn't full. Where rows from
// the upper left are enough, a GridGroup does.
//
//     <GridLayoutGroupAdaptive cellSize="200 260" spacing="20 20" constraint="FixedColumnCount" constraintCount="3"
//                              centerAdaptation="true"/>
class GridLayoutGroupAdaptive final : public engine::LayoutGroup {
public:
    // The size in use, which on a wide screen can be wideCellSize and so differ from what
    // SetCellSize stored.
    engine::Vec2 CellSize() const;
    void SetCellSize(engine::Vec2 value) { Set(cellSize, value); }
    engine::Vec2 Spacing() const { return spacing; }
    void SetSpacing(engine::Vec2 value) { Set(spacing, value); }
    Corner StartCorner() const { return startCorner; }
    void SetStartCorner(Corner value) { Set(startCorner, value); }
    StartAxis Axis() const { return startAxis; }
    void SetStartAxis(StartAxis value) { Set(startAxis, value); }
    Constraint GetConstraint() const { return constraint; }
    void SetConstraint(Constraint value) { Set(constraint, value); }
    int ConstraintCount() const { return constraintCount; }
    // Raises 0 and negative counts to 1, since the layout divides by this number.
    void SetConstraintCount(int value) { Set(constraintCount, std::max(value, 1)); }

    engine::LayoutSize SizeAlong(engine::Extent extent) const override;
    void ArrangeChildren(engine::Extent extent) override;
    static void Describe(engine::Fields<GridLayoutGroupAdaptive>& fields);

private:
    // Writing through here keeps Changed from being missed, and an equal value returns early so
    // that it causes no new layout.
    template<class V>
    void Set(V& field, V value) {
        if (field == value) return;
        field = value;
        Changed();
    }
    int FittingAlong(engine::Extent extent) const;
    void ArrangeAlong(engine::Extent extent);

    engine::Vec2 cellSize{100};
    std::optional<engine::Vec2> wideCellSize;  // while the screen is wide
    engine::Vec2 spacing{0};
    Corner startCorner = Corner::UpperLeft;
    StartAxis startAxis = StartAxis::Horizontal;
    bool centerAdaptation = false;
    Constraint constraint = Constraint::Flexible;
    // Columns or rows, depending on constraint; without effect while that is Flexible.
    int constraintCount = 2;
};

}
