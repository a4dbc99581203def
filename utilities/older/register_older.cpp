/*
 * Ties the names used in authored data to the classes they stand for, in three separate
 * registries: components, assets, and the segments of animations. Only the types listed here are
 * added by this call, so a new class that data should name needs its own line.
 */
#include "utilities/older/register_older.h"

#include "utilities/older/ads_time_scale_fix.h"
#include "utilities/older/button_toggle.h"
#include "utilities/older/color_renderer_animation.h"
#include "utilities/older/content_size_fitter_adaptive.h"
#include "utilities/older/double_slider.h"
#include "utilities/older/further_segments.h"
#include "utilities/older/mask_inverted.h"
#include "utilities/older/particle_system_root.h"
#include "utilities/older/rect_transform_sync.h"
#include "utilities/older/rotation_fixed.h"
#include "utilities/older/sound_extension.h"
#include "utilities/older/static_name.h"
#include "utilities/older/static_root_component.h"
#include "utilities/older/ui_rebuilder.h"

namespace utilities::older {

void RegisterOlder() {
    using engine::ComponentTypes;
    // The text is the key that data uses, independent of the C++ name. Renaming a class can leave
    // it alone; changing the text cuts off data written with the old one.
    ComponentTypes::Add<ADSTimeScaleFix>("ADSTimeScaleFix");
    ComponentTypes::Add<ButtonToggle>("ButtonToggle");
    ComponentTypes::Add<ColorRendererAnimation>("ColorRendererAnimation");
    ComponentTypes::Add<ContentSizeFitterAdaptive>("ContentSizeFitterAdaptive");
    ComponentTypes::Add<DoubleSlider>("DoubleSlider");
    ComponentTypes::Add<MaskInverted>("MaskInverted");
    ComponentTypes::Add<ParticleSystemRoot>("ParticleSystemRoot");
    ComponentTypes::Add<RectTransformSync>("RectTransformSync");
    ComponentTypes::Add<RotationFixed>("RotationFixed");
    ComponentTypes::Add<StaticName>("StaticName");
    ComponentTypes::Add<StaticRootComponent>("StaticRootComponent");
    ComponentTypes::Add<UIRebuilder>("UIRebuilder");
    // An asset rather than a component: AudioMixerExtension loads it by name as a resource.
    engine::AssetTypes::Add<MixerSnapshot>("MixerSnapshot");
    using Segments = engine::RecordTypes<animations::DoAnimationSegment>;
    // These are registered under their common record type, DoAnimationSegment, so that a list of
    // segments can mix them.
    Segments::Add<DoCanvasGroupFadeToCurrentAnimationSegment>("DoCanvasGroupFadeToCurrentAnimationSegment");
    Segments::Add<DoEventSegment>("DoEventSegment");
    Segments::Add<DoMoveToRectTransformAnimationSegment>("DoMoveToRectTransformAnimationSegment");
    Segments::Add<DoMoveToTransformAnimationSegment>("DoMoveToTransformAnimationSegment");
}

}
