/*
 * Paints a repeating pattern in memory and uploads it as a texture with mipmaps. Three channels
 * each hold one kind of mark, darker or lighter than the 128 they start from; the fourth stays at
 * 128. The marks take their numbers in turn from one random stream, so drawing an extra number
 * moves the marks after it.
 */
#include "engine/drawing/ground_grain.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <vector>

#include "engine/maths/random.h"
#include "engine/maths/vectors.h"

namespace engine {

namespace {

constexpr int size = 256;  // pixels along each side, a power of two
enum Channel { blades, grit, ripples };

// Everything that leaves it on one side comes in on the other.
class Sheet {
public:
    Sheet() : pixels(size * size, {128, 128, 128, 128}) {}

    // A stroke that tapers towards both ends. `shade`: from -1, black, to 1, white.
    void Draw(Channel channel, Vec2 from, Vec2 to, float width, float shade) {
        const Vec2 way = to - from;
        // This is the squared length, as the projection below needs it. The lower limit avoids
        // dividing by zero when both ends meet.
        const float length = std::max(glm::dot(way, way), 1e-4f);
        const glm::ivec2 lowest(glm::floor(glm::min(from, to) - width)), highest(glm::ceil(glm::max(from, to) + width));
        for (int y = lowest.y; y <= highest.y; ++y) {
            for (int x = lowest.x; x <= highest.x; ++x) {
                const Vec2 place(x, y);
                const float along = std::clamp(glm::dot(place - from, way) / length, 0.0f, 1.0f);
                // Half the thickness here: 0.35 of `width` at the ends and all of it in the
                // middle, so 1.5 runs from about 0.5 to 1.5 and back.
                const float half = width * (0.35f + 0.65f * std::sin(along * 3.14159f));
                // Softens the edge over one pixel: with `half` at 1.5, a distance of 1 is fully
                // covered, 1.5 by half and 2 not at all.
                const float covered = std::clamp(half + 0.5f - glm::distance(place, from + way * along), 0.0f, 1.0f);
                Blend(At(x, y)[channel], 127.5f + 127.5f * shade, covered);
            }
        }
    }

    const void* Pixels() const { return pixels.data(); }

private:
    using Pixel = std::array<std::uint8_t, 4>;

    // The mask wraps only because `size` is a power of two: -1 becomes 255 and 256 becomes 0.
    Pixel& At(int x, int y) { return pixels[(y & (size - 1)) * size + (x & (size - 1))]; }
    static void Blend(std::uint8_t& into, float value, float part) {
        // The cast cuts off, so adding a half rounds; 255.5 still fits as 255.
        into = static_cast<std::uint8_t>(std::lerp(static_cast<float>(into), value, part) + 0.5f);
    }

    std::vector<Pixel> pixels;
};

}

gl::Texture MakeGroundGrain() {
    Sheet sheet;
    RandomStream random(5);
    const auto anywhere = [&] { return Vec2(random.Float(0, size), random.Float(0, size)); };
    for (int i = 0; i < 75; ++i) {  // two or three blades from one foot
        const Vec2 foot = anywhere();
        const float shade = i % 3 == 0 ? -0.8f : 0.9f;
        const float lean = random.Float(-1.5f, 1.5f);
        sheet.Draw(blades, foot + Vec2(-1, 0), foot + Vec2(lean - 5, 10), 1.5f, shade);
        sheet.Draw(blades, foot + Vec2(1, 0), foot + Vec2(lean + 4, 12), 1.5f, shade);
    }
    for (int i = 0; i < 170; ++i) {
        const Vec2 grain = anywhere();
        sheet.Draw(grit, grain, grain + Vec2(random.Float(-2, 2), random.Float(-1, 1)), random.Float(0.6f, 1.9f), i % 2 == 0 ? -0.8f : 0.8f);
    }
    for (int i = 0; i < 26; ++i) {
        const Vec2 start = anywhere();
        const float length = random.Float(14, 34);
        // Two strokes make a flat arch: with a length of 20, it rises 3.5 pixels over the first 10
        // and falls over the rest.
        const Vec2 crest = start + Vec2(length / 2, 3.5f);
        sheet.Draw(ripples, start, crest, 1.6f, 1);
        sheet.Draw(ripples, crest, start + Vec2(length, 0), 1.6f, 1);
    }
    gl::Texture texture(size, size, gl::PixelFormat::Color, sheet.Pixels());
    texture.Repeat();
    return texture;
}

}
