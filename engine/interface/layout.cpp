/*
 * Lays out a tree of objects in two full passes, widths and then heights, and tells components
 * afterwards what has changed. In each pass sizes travel upward first, as children size themselves
 * before their parents, and then downward, as parents place their children before these place
 * their own. SizeOf is how drivers learn what an object asks for. The marks on rectangles decide
 * which branches a run enters, and are cleared at its end.
 */
#include "engine/interface/layout.h"

#include "engine/log/log.h"

namespace engine {

namespace {

void Tell(Object& object, void (Component::*call)()) {
    for (std::size_t i = 0; i < object.Components().size(); ++i) {  // calls may add further ones
        Component& component = *object.Components()[i];
        if (component.IsEnabled() && component.IsCreated()) Guarded(object.name, [&] { (component.*call)(); });
    }
}

template<class Call>
void ForEachDriver(Object& object, const Call& call) {
    for (std::size_t i = 0; i < object.Components().size(); ++i) {  // one may add the rectangle that it lacks
        Component* component = object.Components()[i];
        LayoutDriver* driver = component->IsEnabled() ? component->Type().Cast<LayoutDriver>(component) : nullptr;
        if (driver) call(*driver);
    }
}

}

// The change is noted before the calls, so TellBelated won't tell the same object twice.
void CanvasLayout::TellCanvasChanged(Object& object) {
    if (Rectangle* rectangle = object.Get<Rectangle>()) rectangle->toldChange = Rectangle::canvasChanges;
    Tell(object, &Component::OnCanvasChanged);
}

// Among equal priorities the first component wins, and without a source all is 0. The preferred
// size is never below the smallest: min 50 and preferred 30 give 50. `except` keeps a source that
// asks here from asking itself without end.
LayoutSize CanvasLayout::SizeOf(const Object& object, Extent extent, const LayoutSource* except) {
    const LayoutSource* decisive = nullptr;
    for (Component* component : object.Components()) {
        const LayoutSource* source = component->IsEnabled() ? component->Type().Cast<LayoutSource>(component) : nullptr;
        if (source && source != except && (!decisive || source->LayoutPriority() > decisive->LayoutPriority())) decisive = source;
    }
    if (!decisive) return {};
    LayoutSize size = decisive->SizeAlong(extent);
    size.preferred = std::max(size.preferred, size.min);
    return size;
}

void CanvasLayout::RunMarked(Rectangle& top) {
    // What components do when they hear of their new size may need another look; a quarrel between two ends here.
    for (int round = 0; round < 4 && top.needsLayout; ++round) Run(top.object, true);
}

void CanvasLayout::RunAll(Object& top) { Run(top, false); }

// What was off while the screen changed hears of it now, before anything is measured.
void CanvasLayout::TellBelated() {
    std::vector<Ref<Rectangle>>& belated = Rectangle::belated;
    for (std::size_t i = 0; i < belated.size(); ++i) {  // calls may switch on further ones, and lay out what they need
        // A copy, since the list may grow during the call and move its elements.
        const Ref<Rectangle> each = belated[i];
        if (each && each->object.IsActive() && each->toldChange != Rectangle::canvasChanges) TellCanvasChanged(each->object);
    }
    belated.clear();
}

void CanvasLayout::Run(Object& top, bool onlyMarked) {
    TellBelated();
    for (const Extent extent : {Extent::Width, Extent::Height}) {
        SizeSelves(top, extent, onlyMarked);
        ArrangeChildren(top, extent, onlyMarked);
    }
    TellResized(top, onlyMarked);
}

// Leaving an object out leaves out everything below it, so a marked rectangle is reached only if
// the rectangles between it and the top are marked too. Objects without a rectangle are passed
// through.
bool CanvasLayout::IsLeftOut(const Object& object, bool onlyMarked) {
    const Rectangle* rectangle = object.Get<Rectangle>();
    return !object.IsActiveSelf() || (onlyMarked && rectangle && !rectangle->needsLayout);
}

void CanvasLayout::SizeSelves(Object& object, Extent extent, bool onlyMarked) {
    if (IsLeftOut(object, onlyMarked)) return;
    for (Object* child : object.Children()) SizeSelves(*child, extent, onlyMarked);
    ForEachDriver(object, [&](LayoutDriver& driver) { driver.SizeSelf(extent); });
}

void CanvasLayout::ArrangeChildren(Object& object, Extent extent, bool onlyMarked) {
    if (IsLeftOut(object, onlyMarked)) return;
    ForEachDriver(object, [&](LayoutDriver& driver) { driver.ArrangeChildren(extent); });
    for (Object* child : object.Children()) ArrangeChildren(*child, extent, onlyMarked);
}

void CanvasLayout::TellResized(Object& object, bool onlyMarked) {
    if (IsLeftOut(object, onlyMarked)) return;
    if (Rectangle* rectangle = object.Get<Rectangle>()) {
        // Cleared before OnResized is called, so a mark set there survives for the next round of
        // RunMarked.
        if (onlyMarked) rectangle->needsLayout = false;
        const bool isActive = object.IsActive();
        const Vec2 size = rectangle->Size();
        // Under an inactive parent the size isn't noted as told, so the object still hears of it
        // in a later run.
        if (isActive && size != rectangle->toldSize) {
            rectangle->toldSize = size;
            Tell(object, &Component::OnResized);
        }
    }
    for (int i = 0; i < object.ChildCount(); ++i) TellResized(*object.Children()[i], onlyMarked);
}

}
