/*
 * Searches the shown interface for what a player can't press, read or see whole, and returns a
 * line of text per complaint. It first looks for windows, which decide where the walk through the
 * shown objects begins. In that list a later place counts as lying above an earlier one. The walk
 * then checks each object as a control, a window, and a text or picture. What an object paints is
 * worked out when first needed and kept by its place, and texts are remembered so that later ones
 * can be compared with them.
 */
#include "engine/interface/misfits.h"

#include <algorithm>
#include <unordered_map>

#include <fmt/format.h>

#include "engine/interface/canvas.h"
#include "engine/interface/control.h"
#include "engine/interface/image.h"
#include "engine/interface/layout_groups.h"
#include "engine/interface/mask.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/on_screen.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/text.h"
#include "engine/interface/world_label.h"

namespace engine {

namespace {

constexpr float fingertip = 88;     // units
constexpr float smallestLine = 29;  // units, with its leading
constexpr float air = 7;            // units between words and the side of their button
constexpr float slack = 8;          // units that may stick out: outlines, and the air around letters

// What of an image can't be overlooked, in pixels: its boxes together, and drawn shapes. Shadows aren't part of it.
struct Painted {
    Area board;
    bool isFull = false;  // the board isn't a mere frame
    std::vector<Area> shapes;

    // A frame covers nothing with its board, as words may stand within it. Shapes are tested one
    // by one, so several small overlaps don't add up to a large one.
    bool Covers(const Area& place, const auto& isMuch) const {
        return (isFull && isMuch(place.Common(board))) ||
               std::ranges::any_of(shapes, [&](const Area& each) { return isMuch(place.Common(each)); });
    }
};

// An empty first area is dropped instead of joined, so that a union can start from nothing without
// being stretched to where that nothing lies.
Area Around(const Area& a, const Area& b) { return a.IsEmpty() ? b : Area{glm::min(a.min, b.min), glm::max(a.max, b.max)}; }

// Lets the image paint into a list of its own and reads the stamps, so that the result follows
// what is drawn and not the image's rectangle.
Painted Paint(Image& image, float alpha) {
    DrawList list;
    Painter painter(list);
    image.Paint(painter);
    const Placement placement = Placement::Of(image.object.transform.Matrix());
    Painted painted;
    for (const Stamp& stamp : list.stamps) {
        constexpr float plain = 0.5f;
        // The top byte of the colour is its opacity. 128 of 255 is 0.502 and counts at full alpha;
        // at an alpha of 0.9 it falls to 0.45 and the stamp is skipped.
        const float opacity = static_cast<float>(stamp.topColor >> 24) / 255 * alpha;
        if (opacity < plain || stamp.sharpness < 0.5f || stamp.kind == StampKind::Picture) continue;
        const Area drawn = stamp.Drawn();
        const Area place = placement.Around({stamp.center + drawn.min, stamp.center + drawn.max});
        if (stamp.kind == StampKind::Letter) painted.shapes.push_back(place);
        else painted.board = Around(painted.board, place);
        // A single stamp without a ring makes the whole board count as full, whatever rings are
        // drawn with it.
        painted.isFull |= stamp.kind != StampKind::Letter && stamp.ring == 0;
    }
    return painted;
}

struct Words {
    const Text* text;
    Area place;
};

class MisfitSearch {
public:
    std::vector<std::string> Run() {
        FindWindows();
        for (std::size_t i = front; i < all.size(); ++i) {
            const Shown& shown = all[i];
            // Pixels per unit, which the checks below read, so it has to be set before them and
            // anew for each object, as canvases may differ in scale. It relies on a canvas above
            // every shown object.
            unit = TopCanvas(*shown.object)->Scale();
            if (Control* control = shown.object->Get<Control>(); control && control->IsEnabled()) Check(*control, shown);
            if (std::ranges::find(windows, i) != windows.end()) CheckWindow(i);
            // An object with words is checked for these alone, even if it has an image as well.
            if (const Text* text = shown.ReadText()) Check(*text, i);
            else if (shown.object->Get<Image>() || shown.object->Get<ModelPicture>()) CheckPicture(shown, i);
        }
        // A member isn't moved by a plain return. This empties the list, so a search is good for
        // one run.
        return std::move(found);
    }

private:
    // Climbs to the root instead of stopping at the first canvas, so that nested ones give the
    // outermost.
    static const Canvas* TopCanvas(const Object& object) {
        const Canvas* top = nullptr;
        for (const Object* each = &object; each; each = each->Parent()) {
            if (const Canvas* canvas = each->Get<Canvas>()) top = canvas;
        }
        return top;
    }

    // Both sides must pass, after what lies off the screen is cut away. On 1000 x 2000 pixels, a
    // place of 950 x 1700 doesn't fill it, as 1700 isn't above 1800.
    bool FillsScreen(const Area& place) const {
        const Vec2 size = place.Common(screen).Size();
        return size.x > 0.9f * screen.max.x && size.y > 0.9f * screen.max.y;
    }

    // What lies below a window's dimmer, or below a screen that hides it, is nothing that anybody reads.
    void FindWindows() {
        for (std::size_t i = 0; i < all.size(); ++i) {
            const Image* const image = all[i].object->Get<Image>();
            const Vec2 size = all[i].rectangle->OnScreen().Common(screen).Size();
            constexpr float smallest = 0.2f;  // of the screen
            const bool isLarge = size.x * size.y > smallest * screen.max.x * screen.max.y;
            // The cheap tests come first, so that only large images that take touches are painted
            // here. A frame is no window, as one sees through it.
            if (!isLarge || !image || !image->TakesTouches() || !PaintedBy(i).isFull) continue;
            const Area& board = PaintedBy(i).board;
            // The last one found wins, so the walk begins at the topmost board that fills the
            // screen and leaves out all before it.
            if (FillsScreen(board)) front = i;
            windows.push_back(i);
        }
    }

    // Any overlap is enough, even with a part of the place. Only later places count, so a window
    // hides neither itself nor what comes after it.
    bool IsBehindWindow(std::size_t index, const Area& place) {
        return std::ranges::any_of(windows, [&](std::size_t i) { return i > index && PaintedBy(i).board.Overlaps(place); });
    }

    // An object with neither an image nor a model picture gets an empty entry, which covers
    // nothing. Callers may hold the reference while other entries are added, as an unordered_map
    // doesn't move its elements.
    const Painted& PaintedBy(std::size_t place) {
        const auto [entry, isNew] = painted.try_emplace(place);
        Image* const image = all[place].object->Get<Image>();
        if (isNew && image && image->IsEnabled()) entry->second = Paint(*image, all[place].alpha);
        if (isNew && all[place].object->Get<ModelPicture>()) {  // there is air around the thing
            const Area frame = all[place].rectangle->OnScreen();
            // A fifth of the shorter side is taken off: a frame of 100 x 200 pixels is grown by
            // -20.
            entry->second.shapes.push_back(frame.Grown(-0.2f * std::min(frame.Size().x, frame.Size().y)));
        }
        return entry->second;
    }

    // A card that was taken hides what it promised.
    bool IsHiddenByItsCard(const Text& text, const Area& place, std::size_t index) {
        // The card must be a sibling that comes later, is full and holds all the words. Words that
        // it covers only in part go on to CheckIsFree.
        for (std::size_t i = index + 1; i < all.size(); ++i) {
            const bool isBeside = all[i].object->Parent() == text.object.Parent();
            if (isBeside && place.Overlaps(Seen(i)) && PaintedBy(i).isFull && PaintedBy(i).board.Contains(place)) return true;
        }
        return false;
    }

    void CheckWindow(std::size_t index) {
        const Area& board = PaintedBy(index).board;
        if (FillsScreen(board) || IsBehindWindow(index, board)) return;
        for (int axis = 0; axis < 2; ++axis) {
            // How far the board juts out at either end; negative where it ends within the screen.
            // From -30 to 900 on a width of 1000 gives 30 and -100: at 2 pixels a unit, 30 is more
            // than the 16 allowed. A board that juts out at both ends is a strip, and is left
            // alone.
            const float before = -board.min[axis], behind = board.max[axis] - screen.max[axis];
            const bool isStrip = before > 0 && behind > 0;
            if (!isStrip && std::max(before, behind) > slack * unit) Add(*all[index].object, "", "ends beyond the screen");
        }
    }

    // How far a finger may be off in this direction and still press it, at most a fingertip.
    static float Reach(const Control& control, Vec2 middle, Vec2 way, float unit) {
        // At most 88 / 4 = 22 points are tried. The first that doesn't press the control ends it,
        // even if the control goes on behind the gap.
        constexpr float step = 4;
        float reach = 0;
        while (reach < fingertip && PressedBy(middle + way * (reach + step) * unit) == &control) reach += step;
        return reach;
    }

    // Most are large all around, which a few points tell.
    static bool IsLarge(const Control& control, Vec2 middle, float unit) {
        // Tries 44, 26.4 and 13.2 units each way, the farthest first, where a small control fails
        // soonest. These 12 points spare a large one the up to 88 of the four reaches.
        for (const Vec2 way : {Vec2(1, 0), Vec2(-1, 0), Vec2(0, 1), Vec2(0, -1)}) {
            for (const float share : {1.0f, 0.6f, 0.3f}) {
                if (PressedBy(middle + way * (share * fingertip / 2 * unit)) != &control) return false;
            }
        }
        return true;
    }

    void Check(const Control& control, const Shown& shown) {
        // What a list shows only in part can be moved; what fills the screen has no edge that counts.
        const Area place = shown.rectangle->OnScreen();
        const Vec2 middle = place.Center();
        if (FillsScreen(place) || !control.LetsPlayerAct()) return;
        // Where nothing but the screen clips it, a part in view is enough, so that a control that
        // leaves the screen is still judged. Within a list it must be in view as a whole, but for
        // 2 pixels.
        if (shown.visible == screen ? !place.Overlaps(screen) : !shown.visible.Contains(place, 2)) return;
        // If the middle presses something else, as below a window, there is no point to measure
        // from.
        if (PressedBy(middle) != &control) return;
        const bool canBeMoved = control.object.GetInParents<ScrollView>();
        // In a list it could be moved out from under a notch, so only fixed controls are held to
        // the safe area.
        if (!canBeMoved) CheckIsSafe(control.object, TextsBelow(control.object), place);
        if (IsLarge(control, middle, unit)) return;
        const Vec2 size(Reach(control, middle, {1, 0}, unit) + Reach(control, middle, {-1, 0}, unit),
                        Reach(control, middle, {0, 1}, unit) + Reach(control, middle, {0, -1}, unit));
        // Allows for one step: where the point at 44 units counts on one side only, 44 + 40 = 84
        // still passes. A side that is short may be made up for by the opposite one.
        if (std::min(size.x, size.y) < fingertip - 4) {
            Add(control.object, TextsBelow(control.object), fmt::format("leaves {:.0f} x {:.0f} units to a finger", size.x, size.y));
        }
    }

    void Check(const Text& text, std::size_t index) {
        const Shown& shown = all[index];
        const Area place = text.WordsOnScreen();
        if (text.object.GetInParents<WorldLabel>() || IsBehindWindow(index, place) || IsHiddenByItsCard(text, place, index)) return;
        // Has to come before the next test, which would turn away just those texts that a list
        // cuts off.
        CheckIsWhole(shown, place);
        if (shown.visible == screen ? !place.Overlaps(screen) : !shown.visible.Contains(place, 2)) return;
        CheckCanBeRead(text, place);
        CheckIsFree(text, place, index);
        if (const Image* const board = text.object.GetInParents<Image>()) CheckBoard(text, place, index, *board);
        // Added last, so that a text isn't compared with itself and each pair is looked at once,
        // by the later of the two.
        words.push_back({&text, place});
    }

    float LineOf(const Text& text, const Area& place) const {
        // A text without lines counts as one, to keep the divisor above zero. Two lines of 120
        // pixels together, at 2 pixels a unit, give 30 units each.
        return place.Size().y / unit / static_cast<float>(std::max(text.LineCount(), 1));
    }

    void CheckCanBeRead(const Text& text, const Area& place) {
        const Object& object = text.object;
        const bool lacksValue = text.Content().find("{$") != std::string::npos || text.Content().find("{%") != std::string::npos;
        if (lacksValue) Add(object, text.PlainText(), "lacks a value");
        if (text.IsCutOff()) Add(object, text.PlainText(), "is longer than its room");
        const float line = LineOf(text, place);
        const bool isMark = text.PlainText() == "!";  // seen, not read
        if (line < smallestLine && !isMark) Add(object, text.PlainText(), fmt::format("is too small to read: {:.0f} units a line", line));
        const bool passesBy = object.GetInParents<Mask>();  // as on a strip that runs across the whole screen
        if (!passesBy) CheckIsSafe(object, text.PlainText(), place);
    }

    void CheckIsFree(const Text& text, const Area& place, std::size_t index) {
        const float line = LineOf(text, place);
        // Letters may touch a little: with a line of 40 units, an overlap must be wider than 6
        // units and higher than 12 to count.
        const auto isMuch = [&](const Area& common) {
            const Vec2 size = common.Size() / unit;
            return size.x > 6 && size.y > 0.3f * line;
        };
        for (const Words& other : words) {
            if (isMuch(place.Common(other.place))) Add(text.object, text.PlainText(), "runs into \"" + other.text->PlainText() + '"');
        }
        // From the top down to just above the text. What hangs below the text's own object belongs
        // to it and doesn't cover it.
        for (std::size_t i = all.size() - 1; i > index; --i) {
            if (!place.Overlaps(Seen(i)) || all[i].object->IsBelow(text.object)) continue;
            if (PaintedBy(i).Covers(place.Common(all[i].visible), isMuch)) Add(text.object, text.PlainText(), "is covered by " + NameOf(i));
        }
        // Down to what it is written on.
        for (std::size_t i = index; i-- > front;) {
            const Image* const image = all[i].object->Get<Image>();
            if (!image || !place.Overlaps(Seen(i))) continue;
            const Area& board = PaintedBy(i).board;
            // The nearest board that holds the words ends the search, even a mere frame; edges
            // farther down don't matter.
            if (board.Contains(place, slack * unit)) break;
            // An image that the text hangs below is left to CheckBoard, which allows for words
            // that stick out a little.
            const bool isOther = image->TakesTouches() && !text.object.IsBelow(*all[i].object);
            if (isOther && isMuch(place.Common(board))) Add(text.object, text.PlainText(), "lies across the edge of " + NameOf(i));
        }
    }

    // A ribbon or a bar belongs to the words on it. Icons may lie over its ends, but no button, and nothing from another canvas.
    void CheckBoard(const Text& text, const Area& place, std::size_t index, const Image& board) {
        const Area label = board.OnScreen();
        if (!label.Contains(place, slack * unit)) Add(text.object, text.PlainText(), "sticks out of " + board.object.name);
        // Negative where the words stick out. On a button, words 10 units over the side give -10,
        // and so a second complaint after the one above.
        const float left = (place.min.x - label.min.x) / unit, right = (label.max.x - place.max.x) / unit;
        if (board.object.Get<Control>() && std::min(left, right) < air) {
            Add(text.object, text.PlainText(), fmt::format("has {:.0f} units of air on {}", std::min(left, right), board.object.name));
        }
        // Only boards that fit closely around their words go on: for words 40 pixels high, those
        // up to 100. On a higher one, other things have room of their own.
        if (label.Size().y > 2.5f * place.Size().y) return;
        const Canvas* const canvas = TopCanvas(text.object);
        for (std::size_t i = index + 1; i < all.size(); ++i) {
            const Image* const other = all[i].object->Get<Image>();
            if (!other || !label.Overlaps(Seen(i)) || all[i].object->IsBelow(board.object)) continue;
            if (!other->TakesTouches() && TopCanvas(*all[i].object) == canvas) continue;
            const auto isMuch = [&](const Area& common) { return glm::all(glm::greaterThan(common.Size(), Vec2(slack * unit))); };
            if (!PaintedBy(i).Covers(label.Common(all[i].visible), isMuch)) continue;
            Add(text.object, text.PlainText(), "is on a label that " + NameOf(i) + " covers");
        }
    }

    void CheckPicture(const Shown& shown, std::size_t index) {
        CheckIsWhole(shown, shown.rectangle->OnScreen());
        const Painted& picture = PaintedBy(index);
        // An image that paints a board is no icon, and one that paints nothing has no place to
        // compare.
        if (picture.shapes.empty() || !picture.board.IsEmpty()) return;
        Area place;
        for (const Area& shape : picture.shapes) place = Around(place, shape);
        if (!IsBehindWindow(index, place)) CheckIsOnBoard(*shown.object, place);
    }

    // Badges may hang over the edge of a board, but what stands in a row or a grid on it has run out of room then.
    void CheckIsOnBoard(const Object& icon, const Area& place) {
        bool isInRow = false;
        const Object* inside = &icon;
        // `inside` trails one step behind `each`, so that it is the very child that a group would
        // arrange. The climb ends at a list, beyond whose edge things may lie.
        for (const Object* each = icon.Parent(); each && !each->Get<ScrollView>(); inside = each, each = each->Parent()) {
            const LayoutItem* const item = inside->Get<LayoutItem>();
            const bool arranges = each->Get<RowGroup>() || each->Get<ColumnGroup>() || each->Get<GridGroup>();
            // Once true it stays so: an icon in a cell of a row is in that row, too. A child that
            // is left out of the arrangement doesn't count.
            isInRow |= arranges && !(item && item->isLeftOut);
            const Image* const board = each->Get<Image>();
            // An image without a sprite is passed by. The first with one decides, and boards
            // farther up aren't asked.
            if (!board || !board->GetSprite()) continue;
            if (isInRow && !board->OnScreen().Contains(place, slack * unit)) Add(icon, "", "sticks out of " + each->name);
            return;
        }
    }

    // The part of an object's rectangle that its surroundings let through; empty where it has been
    // moved out of a list's view.
    Area Seen(std::size_t i) const { return all[i].rectangle->OnScreen().Common(all[i].visible); }
    std::string NameOf(std::size_t i) const {
        const std::string texts = TextsBelow(*all[i].object);
        // More than 40 bytes of text are dropped as a whole, not shortened, so that a complaint
        // stays a readable line.
        return all[i].object->name + (texts.empty() || texts.size() > 40 ? "" : " \"" + texts + '"');
    }

    // A list shows more when it is moved. What lies beyond that is never seen.
    void CheckIsWhole(const Shown& shown, const Area& place) {
        const ScrollView* const list = shown.object->GetInParents<ScrollView>();
        // Without a mask a list cuts nothing off, and its own picture isn't part of what it moves.
        if (!list || !list->Content() || !list->object.Get<Mask>() || &list->object == shown.object) return;
        const Area view = list->object.GetOrAdd<Rectangle>().OnScreen(), content = list->Content()->OnScreen();
        Area reachable = view;
        for (int axis = 0; axis < 2; ++axis) {
            if (!list->Scrolls(axis)) continue;
            // The view joined with the content, along the axes that scroll: a view from 0 to 500
            // and content from -200 to 900 reach from -200 to 900. Along the other axis the view
            // is all there is.
            reachable.min[axis] = std::min(view.min[axis], content.min[axis]);
            reachable.max[axis] = std::max(view.max[axis], content.max[axis]);
        }
        // What is wholly out of view now is passed over; it is judged once a part of it shows.
        if (!place.Overlaps(view) || reachable.Contains(place, slack * unit)) return;
        Add(*shown.object, TextsBelow(*shown.object), "is cut off by " + list->object.name);
    }

    void CheckIsSafe(const Object& object, const std::string& text, const Area& place) {
        if (!safe.Contains(place, 2)) Add(object, text, "lies under a notch or leaves the screen");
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
    // Read once and never changed, as `windows`, `painted` and `front` refer to places in it.
    const std::vector<Shown> all = ShownObjects();
    std::size_t front = 0;  // the first one that isn't behind a window
    std::vector<std::size_t> windows;
    std::unordered_map<std::size_t, Painted> painted;  // by the place in `all`
    std::vector<Words> words;
    std::vector<std::string> found;
    float unit = 1;  // pixels
};

}

// A new search each time, so that the screen is read as it is at the call.
std::vector<std::string> Misfits() { return MisfitSearch().Run(); }

}
