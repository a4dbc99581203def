#include "engine/interface/on_screen.h"

#include <unordered_map>

#include <fmt/format.h>

#include "engine/interface/canvas_group.h"
#include "engine/interface/control.h"
#include "engine/interface/image.h"
#include "engine/interface/interface.h"
#include "engine/interface/mask.h"
#include "engine/interface/painter.h"
#include "engine/interface/text.h"
#include "engine/interface/touches.h"
#include "engine/interface/world_label.h"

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

bool CanBeRead(const Text& text) {
    constexpr float clear = 0.9f;
    const Area place = text.OnScreen(), screen{Vec2(0), Vec2(Screen::Width(), Screen::Height())};
    bool isMet = false, canBeRead = screen.Contains(place);
    VisitVisible([&](const Object& object, const Rectangle&, const Area& visible, float alpha) {
        const Graphic* const graphic = object.Get<Graphic>();
        if (!graphic || !graphic->IsEnabled()) return;
        const Area other = graphic->OnScreen().Common(visible);
        const bool isBackdrop = other.Size().x > 0.9f * screen.max.x && other.Size().y > 0.5f * screen.max.y;
        if (graphic == &text) {
            isMet = true;
            canBeRead &= alpha * text.Alpha() >= clear;
        } else if (isMet && !isBackdrop && alpha * graphic->Alpha() >= faintest && other.Overlaps(place)) {
            canBeRead = false;
        }
    });
    return isMet && canBeRead;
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

namespace {

constexpr float fingertip = 88;    // units
constexpr float smallestLine = 29;  // units, with its leading

struct Words {
    const Text* text;
    Area place;
};

class MisfitSearch {
public:
    std::vector<std::string> Run() {
        // Later ones lie on top.
        VisitVisible([&](const Object& object, const Rectangle&, const Area&, float) { order.emplace(&object, order.size()); });
        VisitVisible([&](const Object& object, const Rectangle& rectangle, const Area& visible, float alpha) {
            unit = UnitOf(object);
            if (Control* control = object.Get<Control>(); control && control->IsEnabled()) Check(*control, rectangle.OnScreen(), visible);
            const Text* text = object.Get<Text>();
            if (text && text->IsEnabled() && !text->Content().empty() && text->Alpha() * alpha >= faintest) Check(*text, visible);
        });
        return std::move(found);
    }

private:
    static float UnitOf(const Object& object) {
        const Canvas* top = nullptr;
        for (const Object* each = &object; each; each = each->Parent()) {
            if (const Canvas* canvas = each->Get<Canvas>()) top = canvas;
        }
        return top->Scale();
    }

    bool IsBelowSomething(const Object& object, Vec2 point) const {
        const Graphic* met = Interface::TopmostAt(point);
        return met && order.contains(&met->object) && order.at(&met->object) > order.at(&object) && !met->object.IsBelow(object);
    }

    // How far a finger may be off in this direction and still press it, at most a fingertip.
    static float Reach(const Control& control, Vec2 middle, Vec2 way, float unit) {
        constexpr float step = 4;
        float reach = 0;
        while (reach < fingertip && PressedBy(middle + way * (reach + step) * unit) == &control) reach += step;
        return reach;
    }

    void Check(const Control& control, const Area& place, const Area& visible) {
        // What a list shows only in part can be moved; what fills the screen has no edge that counts.
        const Vec2 middle = place.Center();
        const bool isBackdrop = place.Size().x > 0.9f * screen.max.x && place.Size().y > 0.9f * screen.max.y;
        if (isBackdrop || !control.LetsPlayerAct()) return;
        if (visible == screen ? !place.Overlaps(screen) : !visible.Contains(place, 2)) return;
        if (PressedBy(middle) != &control) return;
        const Vec2 size(Reach(control, middle, {1, 0}, unit) + Reach(control, middle, {-1, 0}, unit),
                        Reach(control, middle, {0, 1}, unit) + Reach(control, middle, {0, -1}, unit));
        if (std::min(size.x, size.y) < fingertip - 4) {
            Add(control.object, TextsBelow(control.object), fmt::format("leaves {:.0f} x {:.0f} units to a finger", size.x, size.y));
        }
        if (!safe.Contains(place, 2)) Add(control.object, TextsBelow(control.object), "lies under a notch or leaves the screen");
    }

    void Check(const Text& text, const Area& visible) {
        const Area place = text.OnScreen();
        if (visible == screen ? !place.Overlaps(screen) : !visible.Contains(place, 2)) return;
        if (IsBelowSomething(text.object, place.Center()) || text.object.GetInParents<WorldLabel>()) return;
        const Object& object = text.object;
        const bool lacksValue = text.Content().find("{$") != std::string::npos || text.Content().find("{%") != std::string::npos;
        if (lacksValue) Add(object, text.PlainText(), "lacks a value");
        if (text.IsCutOff()) Add(object, text.PlainText(), "is longer than its room");
        const float line = place.Size().y / unit / static_cast<float>(std::max(text.LineCount(), 1));
        const bool isMark = text.PlainText() == "!";  // seen, not read
        if (line < smallestLine && !isMark) Add(object, text.PlainText(), fmt::format("is too small to read: {:.0f} units a line", line));
        const bool passesBy = object.GetInParents<Mask>();  // as on a strip that runs across the whole screen
        if (!passesBy && !safe.Contains(place, 2)) Add(object, text.PlainText(), "lies under a notch or leaves the screen");
        const Image* board = object.GetInParents<Image>();  // that it is written on
        if (board && !board->OnScreen().Contains(place, 8 * unit)) Add(object, text.PlainText(), "sticks out of " + board->object.name);
        for (const Words& other : words) {
            const Vec2 common = place.Common(other.place).Size() / unit;
            const float lower = std::min(place.Size().y, other.place.Size().y) / unit;
            if (common.x > 6 && common.y > 0.35f * lower) Add(object, text.PlainText(), "runs into \"" + other.text->PlainText() + '"');
        }
        words.push_back({&text, place});
    }

    void Add(const Object& object, const std::string& text, const std::string& complaint) {
        found.push_back(fmt::format("{} \"{}\" {}", object.name, text, complaint));
    }

    static Area SafeArea() {
        const PixelRect safe = Screen::SafeArea();
        return {{safe.x, safe.y}, {safe.x + safe.width, safe.y + safe.height}};
    }

    const Area screen{Vec2(0), Vec2(Screen::Width(), Screen::Height())};
    const Area safe = SafeArea();
    std::unordered_map<const Object*, std::size_t> order;
    std::vector<Words> words;
    std::vector<std::string> found;
    float unit = 1;  // pixels
};

}

std::vector<std::string> Misfits() { return MisfitSearch().Run(); }

}
