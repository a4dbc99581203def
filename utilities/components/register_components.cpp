#include "utilities/components/register_components.h"

#include "utilities/components/ads_time_scale_fix.h"
#include "utilities/components/button_effect.h"
#include "utilities/components/button_toggle.h"
#include "utilities/components/color_renderer_animation.h"

namespace utilities::components {

void RegisterComponents() {
    using engine::ComponentTypes;
    ComponentTypes::Add<ADSTimeScaleFix>("ADSTimeScaleFix");
    ComponentTypes::Add<ButtonEffect>("components.ButtonEffect");  // the game's own, with a sound, has the plain name
    ComponentTypes::Add<ButtonToggle>("ButtonToggle");
    ComponentTypes::Add<ColorRendererAnimation>("ColorRendererAnimation");
}

}
