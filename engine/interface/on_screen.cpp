#include "engine/interface/on_screen.h"

#include "engine/interface/canvas_group.h"
#include "engine/interface/control.h"
#include "engine/interface/interface.h"
#include "engine/interface/mask.h"
#include "engine/interface/painter.h"
#include "engine/interface/text.h"
#include "engine/interface/touches.h"

namespace engine {

namespace {

constexpr float faintest = 0.05f;

PixelRect ToPlace(const Area& area) {
    return {area.min.x, static_cast<float>(Screen::Height()) - area.max.y, area.Size().x, area.Size().y};
}

// Calls `visit` for all that shows, with the part of the screen that masks leave to it.
template<class Visit>
void VisitVisible(const Object& object, const Canvas& canvas, Area visible, float alpha, const Visit& visit) {
    if (!object.IsActive()) return;
    const Canvas* own = object.Get<Canvas>();
    if (own && own != &canvas && own->IsEnabled() && own->SortsApart()) return;
    if (const CanvasGroup* group = object.Get<CanvasGroup>(); group && group->IsEnabled()) alpha *= group->Alpha();
    if (alpha < faintest || visible.IsEmpty()) return;
    if (const Rectangle* rectangle = object.Get<Rectangle>()) {
        visit(object, *rectangle, visible, alpha);
        const Mask* mask = object.Get<Mask>();
        if (mask && mask->IsEnabled() && !mask->IsInverted()) visible = visible.Common(rectangle->OnScreen());
    }
    for (const Object* child : object.Children()) VisitVisible(*child, canvas, visible, alpha, visit);
}

template<class Visit>
void VisitVisible(const Visit& visit) {
    const Area screen{Vec2(0), Vec2(Screen::Width(), Screen::Height())};
    for (const Canvas* canvas : Interface::Canvases()) VisitVisible(canvas->object, *canvas, screen, 1, visit);
}

Component* PressedBy(Vec2 pixels) {
    const Graphic* met = Interface::TopmostAt(pixels);
    return met ? Touches::PressableAt(met->object) : nullptr;
}

std::string TextsBelow(const Object& object) {
    std::string all;
    object.ForEachBelow([&](const Object& each) {
        const Text* text = each.IsActive() ? each.Get<Text>() : nullptr;
        const std::string plain = text ? text->PlainText() : "";
        if (!plain.empty()) all += (all.empty() ? "" : " ") + plain;
    }, false);
    return all;
}

}

Vec2 FromUpperLeft(Vec2 pixels) { return {pixels.x, static_cast<float>(Screen::Height()) - pixels.y}; }

std::vector<TextOnScreen> TextsOnScreen() {
    std::vector<TextOnScreen> found;
    VisitVisible([&](const Object& object, const Rectangle&, const Area& visible, float alpha) {
        const Text* text = object.Get<Text>();
        if (!text || !text->IsEnabled() || text->Content().empty() || text->Alpha() * alpha < faintest) return;
        const Area place = text->OnScreen();
        if (!place.Overlaps(visible)) return;
        found.push_back({object.name, text->PlainText(), ToPlace(place), text->IsCutOff()});
    });
    return found;
}

std::vector<ControlOnScreen> ControlsOnScreen() {
    std::vector<ControlOnScreen> found;
    VisitVisible([&](const Object& object, const Rectangle& rectangle, const Area& visible, float) {
        Control* control = object.Get<Control>();
        const Area place = rectangle.OnScreen();
        if (!control || !control->IsEnabled() || !place.Overlaps(visible)) return;
        found.push_back({control, object.name, TextsBelow(object), ToPlace(place), control->LetsPlayerAct(),
                         PressedBy(place.Center()) == control});
    });
    return found;
}

}
