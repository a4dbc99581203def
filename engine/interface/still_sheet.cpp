#include "engine/interface/still_sheet.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/camera.h"
#include "engine/input/screen.h"
#include "engine/interface/canvas.h"
#include "engine/interface/canvas_renderer.h"
#include "engine/platform/display.h"
#include "engine/time/time.h"

namespace engine {

namespace {

constexpr int aWhile = 20;  // frames without a change, after which more are likely to come
constexpr float worthIt = 1.5f;  // screens full of stamps: the sheet is one itself
constexpr int mostUnusedFrames = 600;  // then its memory is free for others

bool IsLiving(const gl::Texture* texture) {
    return std::ranges::any_of(Camera::All(), [&](const Camera* camera) { return camera->Texture() == texture; });
}

float PixelsOf(const Stamp& stamp) {
    return 4 * stamp.half.x * stamp.half.y * std::abs(stamp.axisX.x * stamp.axisY.y - stamp.axisX.y * stamp.axisY.x);
}

}

void StillSheet::Choose(const std::vector<Canvas*>& canvases, std::size_t lowest) {
    parts.clear();
    run.clear();
    float most = worthIt * static_cast<float>(Screen::Width()) * static_cast<float>(Screen::Height());
    float pixels = 0;
    int lastChange = 0;
    const auto endRun = [&] {
        if (pixels > most) {
            most = pixels;
            parts = run;
            changedIn = lastChange;
        }
        run.clear();
        pixels = 0;
        lastChange = 0;
    };
    const int now = Time::FrameCount();
    for (std::size_t i = lowest; i < canvases.size(); ++i) {
        const DrawList& list = canvases[i]->List();
        if (list.opacity != 1) {
            endRun();
            continue;
        }
        bool isOpen = false;  // the run's last part is of this canvas
        for (const DrawList::Batch& batch : list.batches) {
            for (int k = std::max(batch.first, list.covering); k < batch.first + batch.count; ++k) {
                const Stamp& stamp = list.stamps[k];
                const bool isMoving = now - list.changedIn[k] < aWhile ||
                                      (stamp.kind == StampKind::Picture && IsLiving(batch.textures[stamp.texture]));
                if (isMoving) {
                    endRun();
                    isOpen = false;
                    continue;
                }
                if (!isOpen) run.push_back({canvases[i], k, k});
                isOpen = true;
                run.back().end = k + 1;
                pixels += PixelsOf(stamp);
                lastChange = std::max(lastChange, list.changedIn[k]);
            }
        }
    }
    endRun();
    unusedFrames = parts.empty() ? unusedFrames + 1 : 0;
    if (unusedFrames > mostUnusedFrames) *this = {};
}

const StillSheet::Part* StillSheet::PartOf(const Canvas& canvas) const {
    const auto part = std::ranges::find(parts, &canvas, &Part::canvas);
    return part == parts.end() ? nullptr : &*part;
}

void StillSheet::Draw(CanvasRenderer& renderer) {
    if (picture.Width() != Screen::Width() || picture.Height() != Screen::Height()) {
        picture = gl::Framebuffer(Screen::Width(), Screen::Height());
        drawn.clear();
    }
    if (parts != drawn || changedIn >= drawnIn) {
        drawn = parts;
        drawnIn = Time::FrameCount();
        picture.Bind();
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
        for (const Part& part : parts) part.canvas->Draw(renderer, part.first, part.end);
        Display::Current()->Bind();
    }
    renderer.sheet.Draw(picture.Result());
}

}
