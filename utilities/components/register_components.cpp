#include "utilities/components/register_components.h"

#include "utilities/components/ads_time_scale_fix.h"
#include "utilities/components/button_effect.h"
#include "utilities/components/button_toggle.h"
#include "utilities/components/color_renderer_animation.h"
#include "utilities/components/content_size_fitter_adaptive.h"
#include "utilities/components/double_slider.h"
#include "utilities/components/dropdown.h"
#include "utilities/components/grid_layout_group_adaptive.h"
#include "utilities/components/mask_inverted.h"
#include "utilities/components/particle_system_root.h"
#include "utilities/components/rect_transform_sync.h"
#include "utilities/components/rotation_fixed.h"
#include "utilities/components/scroll_button_move.h"
#include "utilities/components/scroll_cards_group.h"
#include "utilities/components/static_name.h"
#include "utilities/components/static_root_component.h"
#include "utilities/components/template_list.h"
#include "utilities/components/triple_slider.h"
#include "utilities/components/ui_rebuilder.h"

namespace utilities::components {

void RegisterComponents() {
    using engine::ComponentTypes;
    ComponentTypes::Add<ADSTimeScaleFix>("ADSTimeScaleFix");
    ComponentTypes::Add<ButtonEffect>("components.ButtonEffect");  // the game's own, with a sound, has the plain name
    ComponentTypes::Add<ButtonToggle>("ButtonToggle");
    ComponentTypes::Add<ColorRendererAnimation>("ColorRendererAnimation");
    ComponentTypes::Add<ContentSizeFitterAdaptive>("ContentSizeFitterAdaptive");
    ComponentTypes::Add<DoubleSlider>("DoubleSlider");
    ComponentTypes::Add<Dropdown>("Dropdown");
    ComponentTypes::Add<DropdownList>("DropdownList");
    ComponentTypes::Add<GridLayoutGroupAdaptive>("GridLayoutGroupAdaptive");
    ComponentTypes::Add<MaskInverted>("MaskInverted");
    ComponentTypes::Add<ParticleSystemRoot>("ParticleSystemRoot");
    ComponentTypes::Add<RectTransformSync>("RectTransformSync");
    ComponentTypes::Add<RotationFixed>("RotationFixed");
    ComponentTypes::Add<ScrollButtonMoveBack>("ScrollButtonMoveBack");
    ComponentTypes::Add<ScrollButtonMoveNext>("ScrollButtonMoveNext");
    ComponentTypes::Add<ScrollCardsGroup>("ScrollCardsGroup");
    ComponentTypes::Add<ScrollElementsList>("ScrollElementsList");
    ComponentTypes::Add<StaticName>("StaticName");
    ComponentTypes::Add<StaticRootComponent>("StaticRootComponent");
    ComponentTypes::Add<TemplateList>("TemplateList");
    ComponentTypes::Add<TripleSlider>("TripleSlider");
    ComponentTypes::Add<UIRebuilder>("UIRebuilder");
}

}
