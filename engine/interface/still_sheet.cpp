/*
 * Finds the stamps that have lain still for a while and fill the most pixels, keeps them as one
 * picture of the screen's size, and draws that picture in their place. Choose cuts the canvases
 * into stretches that move or rest, gathers resting ones into runs and keeps the largest run; Draw
 * shows a canvas with the sheet put in, which is painted on its first use after a change. Choose
 * has to come before Draw, and the canvases' lists must stay as they are in between, since the
 * parts hold plain pointers and indices.
 */
#include "engine/interface/still_sheet.h"

#include <algorithm>

#include "engine/drawing/camera.h"
#include "engine/input/screen.h"
#include "engine/interface/canvas.h"
#include "engine/interface/canvas_renderer.h"
#include "engine/platform/display.h"
#include "engine/time/time.h"

namespace engine {

namespace {

constexpr int aWhile = 20;  // frames without a change, after which more are likely to come
constexpr int aLongWhile = 90;         // the same for what changes now and then
constexpr float worthIt = 1.5f;        // times the pixels of the sheet, which have to be drawn, too
constexpr float worthACall = 0.13f;    // screens: what lies still between two things that move needs a call more
constexpr int mostUnusedFrames = 600;  // then its memory is free for others

// A camera can draw something new into its texture while the stamp stays the same, so the list's
// changes don't tell.
bool IsLiving(const gl::Texture* texture) {
    return std::ranges::any_of(Camera::All(), [&](const Camera* camera) { return camera->Texture() == texture; });
}

float ScreenPixels() { return static_cast<float>(Screen::Width() * Screen::Height()); }

Area ScreenArea() { return {Vec2(0), Vec2(Screen::Width(), Screen::Height())}; }

}

void StillSheet::FindStretches(const Canvas& canvas) {
    stretches.clear();
    const DrawList& list = canvas.List();
    const int now = Time::FrameCount();
    if (list.opacity != 1) {  // fades as one picture of its own
        stretches.push_back({{&canvas, 0, static_cast<int>(list.stamps.size())}, true, ScreenArea(), 0, now});
        return;
    }
    for (const DrawList::Batch& batch : list.batches) {
        for (int k = std::max(batch.first, list.covering); k < batch.first + batch.count; ++k) {
            const Stamp& stamp = list.stamps[k];
            const DrawList::Change& change = list.changes[k];
            const bool isMoving = now - change.last < aWhile || now - change.afterRest < aLongWhile ||
                                  (stamp.kind == StampKind::Picture && IsLiving(batch.textures[stamp.texture]));
            const Area& area = list.areas[k];
            if (stretches.empty() || stretches.back().isMoving != isMoving) {
                const std::size_t count = stretches.size();
                // A small still stretch between two moving ones is swallowed by the one before it.
                // At 1920 x 1080 the limit is 0.13 * 2073600 = 269568 pixels. The current stamp
                // then goes on with that moving stretch.
                if (isMoving && count > 1 && stretches.back().pixels < worthACall * ScreenPixels()) {
                    Stretch& before = stretches[count - 2];
                    before.area = before.area.Joined(stretches.back().area);
                    stretches.pop_back();
                } else {
                    stretches.push_back({{&canvas, k, k}, isMoving, area, 0, 0});
                }
            }
            Stretch& stretch = stretches.back();
            stretch.part.end = k + 1;
            if (!area.IsEmpty()) stretch.area = stretch.area.IsEmpty() ? area : stretch.area.Joined(area);
            stretch.pixels += areas.PixelsOf(area);
            stretch.lastChange = std::max(stretch.lastChange, change.last);
        }
    }
}

void StillSheet::Add(const Stretch& stretch) {
    if (stretch.isMoving) {
        // Only what moves above the run's first part matters: the sheet is drawn at that part's
        // place, so anything earlier lies below it anyway.
        if (!run.parts.empty()) run.passed.push_back(stretch.area);
        return;
    }
    // In the sheet, this stretch would sink below something that moves and overlaps it, so a new
    // run begins.
    if (std::ranges::any_of(run.passed, [&](const Area& area) { return area.Overlaps(stretch.area); })) EndRun();
    run.parts.push_back(stretch.part);
    run.pixels += stretch.pixels;
    run.lastChange = std::max(run.lastChange, stretch.lastChange);
}

void StillSheet::EndRun() {
    // On a tie the earlier run stays. After a swap, `run` holds the old best, which is emptied
    // below.
    if (run.pixels > best.pixels) std::swap(run, best);
    run.parts.clear();
    run.passed.clear();
    run.pixels = 0;
    run.lastChange = 0;
}

void StillSheet::Choose(const std::vector<Canvas*>& canvases, std::size_t lowest) {
    best.pixels = 0;
    best.parts.clear();
    for (std::size_t i = lowest; i < canvases.size(); ++i) {
        FindStretches(*canvases[i]);
        for (const Stretch& stretch : stretches) Add(stretch);
    }
    // The last run hasn't been compared with the best one yet.
    EndRun();
    const Area screen = ScreenArea();
    if (best.parts != known || best.lastChange >= knownIn || screen != knownScreen) {
        known = best.parts;
        knownScreen = screen;
        knownIn = static_cast<int>(Time::FrameCount());
        isPainted = false;
        FindAreas();
    }
    unusedFrames = isWorthIt ? 0 : unusedFrames + 1;
    if (unusedFrames > mostUnusedFrames) *this = {};
}

void StillSheet::FindAreas() {
    areas.Clear();
    for (const Part& part : known) {
        for (int k = part.first; k < part.end; ++k) areas.Add(part.canvas->List().areas[k]);
    }
    // If the areas have 400000 pixels at 1920 x 1080, the stamps must add up to more than 600000
    // for the sheet to be used.
    isWorthIt = best.pixels > std::max(areas.Pixels() * worthIt, worthACall * ScreenPixels());
}

void StillSheet::Paint(CanvasRenderer& renderer) {
    isPainted = true;
    if (picture.Width() != Screen::Width() || picture.Height() != Screen::Height()) {
        picture = gl::Framebuffer::OfColor(Screen::Width(), Screen::Height());
    }
    picture.Bind();
    // Transparent, so that what lies below the sheet shows between its stamps.
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    for (const Part& part : known) part.canvas->Draw(renderer, part.first, part.end);
    Display::Current()->Bind();
}

void StillSheet::Draw(const Canvas& canvas, int first, CanvasRenderer& renderer) {
    int next = first;
    // If the first part has stamps 3 to 5 of a canvas drawn from 0, this draws 0 to 2, the sheet,
    // and then from 6 on. Later parts are only left out, because the sheet already shows them.
    for (std::size_t i = 0; isWorthIt && i < known.size(); ++i) {
        if (known[i].canvas != &canvas) continue;
        canvas.Draw(renderer, next, known[i].first);
        next = known[i].end;
        if (i > 0) continue;
        if (!isPainted) Paint(renderer);
        renderer.sheet.Draw(picture.Result(), areas.Areas());
    }
    canvas.Draw(renderer, next, static_cast<int>(canvas.List().stamps.size()));
}

}
