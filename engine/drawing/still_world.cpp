#include "engine/drawing/still_world.h"

#include <algorithm>
#include <cstring>

#include "engine/drawing/debug_view.h"
#include "engine/drawing/gl/draw.h"
#include "engine/drawing/model_batches.h"
#include "engine/drawing/particles.h"
#include "engine/drawing/ribbon.h"
#include "engine/time/time.h"

namespace engine {

namespace {

constexpr int aWhile = 30;  // frames; walls that turn see-through are done by then

}

// Some go on while the game's time stands.
bool StillWorld::AnythingFlies() {
    return !Ribbon::All().empty() ||
           std::ranges::any_of(Particles::All(), [](const Particles* each) { return each->isUnscaled && !each->Flying().empty(); });
}

bool StillWorld::Shows(const FrameBlock& frame, const Frustum& view) {
    FrameBlock now = frame;
    now.toShadow = Mat4(0);  // still that of the frame before
    const std::int64_t changes = ModelBatches::Changes();
    // Bytes that differ for equal values only cost a frame that is drawn again.
    const bool isSameFrame = std::memcmp(&now, &last, sizeof(now)) == 0;  // NOLINT(bugprone-suspicious-memory-comparison)
    const bool isSame = Time::Scale() == 0 && changes == lastChanges && isSameFrame &&
                        !ModelBatches::HasMovedIn(view) && !AnythingFlies() && !DebugView::IsOn();
    last = now;
    lastChanges = changes;
    sameFrames = isSame ? sameFrames + 1 : 0;
    if (!isSame) picture = {};
    return static_cast<bool>(picture);
}

void StillWorld::Draw() {
    gl::SetState({});
    sheet.Draw(picture);
}

bool StillWorld::IsDue() const { return sameFrames == aWhile; }

void StillWorld::Begin(int width, int height) {
    GLint samples = 0;
    glGetIntegerv(GL_SAMPLES, &samples);  // edges stay as smooth as they were
    canvas = gl::Framebuffer(width, height, samples);
    canvas.Bind();
}

void StillWorld::End() {
    canvas.Finish();
    picture = canvas.TakeResult();
    canvas = {};
}

}
