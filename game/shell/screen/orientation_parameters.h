#pragma once

#include "engine/interface/layout_groups.h"
#include "engine/objects/component_type.h"

namespace game::shell {

// Does one thing while the screen stands upright and another one while it lies wide.
class TwoLayouts : public engine::Component {
public:
    void OnEnabled() override { Apply(); }
    void OnCanvasChanged() override { Apply(); }

protected:
    virtual void ToPortraitState() = 0;
    virtual void ToLandscapeState() = 0;

private:
    void Apply();
};

// Two ways for the GridGroup beside it.
class SetGridOrientationParameters final : public TwoLayouts {
public:
    struct Grid {
        int columns = 0;
        engine::Vec2 spacing{0};
        engine::Vec4 margins{0};
        engine::Alignment align = engine::Alignment::Center;
        engine::Vec2 cell{100};

        static void Describe(engine::Fields<Grid>& fields);
    };
    static void Describe(engine::Fields<SetGridOrientationParameters>& fields);

private:
    void ToPortraitState() override { Set(_portrait); }
    void ToLandscapeState() override { Set(_landscape); }
    void Set(const Grid& grid);

    Grid _portrait;
    Grid _landscape;
};

}
