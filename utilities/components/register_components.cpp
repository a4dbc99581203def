/*
 * Enters component types in the engine's registry, each under a string name. The examples beside
 * the classes use such names as element tags, so changing a string breaks the layouts that contain
 * it.
 */
#include "utilities/components/register_components.h"

#include "utilities/components/button_effect.h"
#include "utilities/components/dropdown.h"
#include "utilities/components/grid_layout_group_adaptive.h"
#include "utilities/components/scroll_button_move.h"
#include "utilities/components/scroll_cards_group.h"
#include "utilities/components/template_list.h"
#include "utilities/components/triple_slider.h"

namespace utilities::components {

void RegisterComponents() {
    using engine::ComponentTypes;
    ComponentTypes::Add<ButtonEffect>("components.ButtonEffect");  // the game's own, with a sound, has the plain name
    ComponentTypes::Add<Dropdown>("Dropdown");
    ComponentTypes::Add<DropdownList>("DropdownList");
    ComponentTypes::Add<GridLayoutGroupAdaptive>("GridLayoutGroupAdaptive");
    // The two directions are entered but not their base ScrollButtonMove, whose constructor is
    // protected and needs a step.
    ComponentTypes::Add<ScrollButtonMoveBack>("ScrollButtonMoveBack");
    ComponentTypes::Add<ScrollButtonMoveNext>("ScrollButtonMoveNext");
    ComponentTypes::Add<ScrollCardsGroup>("ScrollCardsGroup");
    ComponentTypes::Add<ScrollElementsList>("ScrollElementsList");
    ComponentTypes::Add<TemplateList>("TemplateList");
    ComponentTypes::Add<TripleSlider>("TripleSlider");
}

}
