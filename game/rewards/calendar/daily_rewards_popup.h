#pragma once

#include "engine/flow/routine.h"
#include "utilities/components/template_list.h"
#include "utilities/windows/window_behavior.h"

namespace utilities::animations {
class DoAnimation;
}

namespace game::rewards {

// The calendar: a cell for each day. What can be taken is green, and is taken by a touch of its cell.
class DailyRewardsPopup final : public utilities::windows::WindowBehavior {
public:
    static bool IsEnabledInRemotes();
    static void Open();  // if it is enabled
    void Close();        // by the player; it also goes by itself, for what a day has brought

    static void Describe(engine::Fields<DailyRewardsPopup>& fields);

    void UpdateVisual();

protected:
    void Show() override;
    void Hide() override;

private:
    engine::Ref<utilities::components::TemplateList> _cellsHolder;
    engine::Ref<utilities::animations::DoAnimation> _wave;  // through all cells, when they have their place
};

}
