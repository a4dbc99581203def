/*
 * Flattens the object tree of each canvas into one list, parents before children, and carries down
 * the area that masks leave and the opacity that groups multiply. The queries for texts and
 * controls build this list anew and filter it; what a finger would meet is asked of Interface and
 * Touches. A later entry of the same canvas is drawn above an earlier one. Pixels count from the
 * lower left in here and are flipped only for the places handed out.
 */
#include "engine/interface/on_screen.h"

#include <algorithm>

#include "engine/interface/canvas_group.h"
#include "engine/interface/control.h"
#include "engine/interface/image.h"
#include "engine/interface/interface.h"
#include "engine/interface/mask.h"
#include "engine/interface/painter.h"
#include "engine/interface/text.h"
#include "engine/interface/touches.h"

namespace engine {

namespace {

// The upper edge becomes the distance from the top: on a screen 1080 high, an area from y 100 to
// 300 starts at 780 and stays 200 high.
PixelRect ToPlace(const Area& area) {
    return {area.min.x, static_cast<float>(Screen::Height()) - area.max.y, area.Size().x, area.Size().y};
}

void List(Object& object, const Canvas& canvas, Area visible, float alpha, std::vector<Shown>& all) {
    if (!object.IsActive()) return;
    const Canvas* own = object.Get<Canvas>();
    // The walk starts at the canvas's own object, so only another canvas that sorts apart ends it
    // here, with all that lies below.
    if (own && own != &canvas && own->IsEnabled() && own->SortsApart()) return;
    if (const CanvasGroup* group = object.Get<CanvasGroup>(); group && group->IsEnabled()) alpha *= group->Alpha();
    // Ends the whole branch: a group of 0.2 within one of 0.2 leaves 0.04, which is under the
    // limit of 0.05.
    if (alpha < Shown::faintest || visible.IsEmpty()) return;
    if (const Rectangle* rectangle = object.Get<Rectangle>()) {
        all.push_back({&object, rectangle, visible, alpha});
        const Mask* mask = object.Get<Mask>();
        const bool isOpening = mask && mask->IsEnabled() && !mask->IsInverted();
        // Narrowed after the entry was added, so the mask's own object keeps the outer area and
        // only its children are clipped. A turned opening counts with its upright bounds.
        if (isOpening) visible = visible.Common(Placement::Of(object.transform.Matrix()).Around(mask->Opening()));
    }
    for (Object* child : object.Children()) List(*child, canvas, visible, alpha, all);
}

}

const Text* Shown::ReadText() const {
    const Text* text = object->Get<Text>();
    return text && text->IsEnabled() && !text->Content().empty() && text->Alpha() * alpha >= faintest ? text : nullptr;
}

std::vector<Shown> ShownObjects() {
    std::vector<Shown> all;
    const Area screen{Vec2(0), Vec2(Screen::Width(), Screen::Height())};
    for (const Canvas* canvas : Interface::Canvases()) List(canvas->object, *canvas, screen, 1, all);
    return all;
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

Vec2 FromUpperLeft(Vec2 pixels) { return {pixels.x, static_cast<float>(Screen::Height()) - pixels.y}; }

std::vector<TextOnScreen> TextsOnScreen() {
    std::vector<TextOnScreen> found;
    for (const Shown& shown : ShownObjects()) {
        const Text* text = shown.ReadText();
        if (!text || !text->OnScreen().Overlaps(shown.visible)) continue;
        found.push_back({shown.object->name, text->PlainText(), ToPlace(text->OnScreen()), text->IsCutOff()});
    }
    return found;
}

bool CanBeRead(const Text& text) {
    constexpr float clear = 0.9f;
    const Area place = text.OnScreen(), screen{Vec2(0), Vec2(Screen::Width(), Screen::Height())};
    // A text that isn't in the list is never met, and so can't be read wherever it lies.
    bool isMet = false, canBeRead = screen.Contains(place);
    for (const Shown& shown : ShownObjects()) {
        const Graphic* const graphic = shown.object->Get<Graphic>();
        if (!graphic || !graphic->IsEnabled()) continue;
        const Area other = graphic->OnScreen().Common(shown.visible);
        // Something this large counts as a backdrop, not as a cover: on 1000 by 800 pixels, more
        // than 900 wide and 400 high.
        const bool isBackdrop = other.Size().x > 0.9f * screen.max.x && other.Size().y > 0.5f * screen.max.y;
        if (graphic == &text) {
            isMet = true;
            canBeRead &= shown.alpha * text.Alpha() >= clear;
        } else if (isMet && !isBackdrop && shown.alpha * graphic->Alpha() >= Shown::faintest && other.Overlaps(place)) {
            canBeRead = false;
        }
    }
    return isMet && canBeRead;
}

bool IsTextInView(std::string_view words) {
    const std::vector<Shown> all = ShownObjects();
    for (auto shown = all.begin(); shown != all.end(); ++shown) {
        const Text* const text = shown->ReadText();
        if (!text || text->PlainText().find(words) == std::string::npos || !text->OnScreen().Overlaps(shown->visible)) continue;
        const Graphic* const met = Interface::TopmostAt(text->OnScreen().Center());
        const Image* const image = met ? met->object.Get<Image>() : nullptr;
        const bool isInvisible = image && !image->GetSprite();  // takes taps, wherever they land
        const auto isMet = [&](const Shown& each) { return met && each.object == &met->object; };
        // What comes before the text in the list, or is its own object, hides nothing, such as the
        // button it stands on. If the met object comes later, it covers this text, and the search
        // goes on with the next one.
        if (!met || isInvisible || std::any_of(all.begin(), shown + 1, isMet)) return true;
    }
    return false;
}

std::vector<ControlOnScreen> ControlsOnScreen() {
    std::vector<ControlOnScreen> found;
    for (const Shown& shown : ShownObjects()) {
        Control* control = shown.object->Get<Control>();
        const Area place = shown.rectangle->OnScreen();
        if (!control || !control->IsEnabled() || !place.Overlaps(shown.visible)) continue;
        // The middle is probed in pixels from the lower left, not with the flipped place.
        found.push_back({control, shown.object->name, TextsBelow(*shown.object), ToPlace(place), control->LetsPlayerAct(), shown.alpha,
                         PressedBy(place.Center()) == control});
    }
    return found;
}

}
