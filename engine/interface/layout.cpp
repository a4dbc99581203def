#include "engine/interface/layout.h"

#include "engine/log/log.h"

namespace engine {

LayoutSize CanvasLayout::SizeOf(const Object& object, Extent extent) {
    const LayoutSource* decisive = nullptr;
    for (Component* component : object.Components()) {
        const LayoutSource* source = component->IsEnabled() ? component->Type().Cast<LayoutSource>(component) : nullptr;
        if (source && (!decisive || source->LayoutPriority() > decisive->LayoutPriority())) decisive = source;
    }
    if (!decisive) return {};
    LayoutSize size = decisive->SizeAlong(extent);
    size.preferred = std::max(size.preferred, size.min);
    return size;
}

void CanvasLayout::RunMarked(Rectangle& top) {
    // What components do when they hear of their new size may need another look; a quarrel between two ends here.
    for (int round = 0; round < 4 && top.needsLayout; ++round) {
        Arrange(top.object, Extent::Width, true);
        Arrange(top.object, Extent::Height, true);
        TellResized(top.object, true);
    }
}

void CanvasLayout::RunAll(Object& top) {
    Arrange(top, Extent::Width, false);
    Arrange(top, Extent::Height, false);
    TellResized(top, false);
}

void CanvasLayout::Arrange(Object& object, Extent extent, bool onlyMarked) {
    const Rectangle* rectangle = object.Get<Rectangle>();
    if (!object.IsActiveSelf() || (onlyMarked && rectangle && !rectangle->needsLayout)) return;
    for (Component* component : object.Components()) {
        if (!component->IsEnabled()) continue;
        if (LayoutDriver* driver = component->Type().Cast<LayoutDriver>(component)) driver->Arrange(extent);
    }
    for (Object* child : object.Children()) Arrange(*child, extent, onlyMarked);
}

void CanvasLayout::TellResized(Object& object, bool onlyMarked) {
    Rectangle* rectangle = object.Get<Rectangle>();
    if (!object.IsActiveSelf() || (onlyMarked && rectangle && !rectangle->needsLayout)) return;
    if (rectangle) {
        if (onlyMarked) rectangle->needsLayout = false;
        const Vec2 size = rectangle->Size();
        if (object.IsActive() && size != rectangle->toldSize) {
            rectangle->toldSize = size;
            for (int i = 0; i < static_cast<int>(object.Components().size()); ++i) {
                Component& component = *object.Components()[i];
                if (component.IsEnabled()) Guarded(object.name, [&] { component.OnResized(); });
            }
        }
    }
    for (int i = 0; i < object.ChildCount(); ++i) TellResized(*object.Children()[i], onlyMarked);
}

}
