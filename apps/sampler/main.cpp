/*
 * Builds a small town out of code-made shapes, draws it without a window, times the frames and can
 * save the last one as a picture. Outlines are spun into meshes, meshes are joined into trees,
 * houses, cars and lamps, and one shared copy of each is placed many times over the yard. The
 * display has to be open before the application starts and the scene is filled, and the picture is
 * taken before the application stops. Tilted things and three openings of different sizes put the
 * drawing of pits to the test as well.
 */
#include <chrono>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <random>

#include "engine/application/application.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/light.h"
#include "engine/drawing/model.h"
#include "engine/drawing/pit.h"
#include "engine/drawing/world_drawing.h"
#include "engine/objects/object.h"
#include "engine/platform/display.h"
#include "engine/world/opening.h"

using namespace engine;

namespace {

// Swaps red and blue and makes the colour opaque: 0x8a5a3c becomes 0xff3c5a8a. The input must stay
// within 24 bits, as anything above would spill into the green byte.
std::uint32_t Hex(std::uint32_t rgb) { return 0xff000000u | (rgb & 0xff) << 16 | (rgb & 0xff00) | rgb >> 16; }

// Gives the triangle three vertices of its own, so that neighbours can differ in normal and
// colour. Corners may come in either order, because the normals decide which side is the outside.
void Tri(Mesh& m, Vec3 a, Vec3 b, Vec3 c, Vec3 na, Vec3 nb, Vec3 nc, std::uint32_t color) {
    const auto at = static_cast<std::uint32_t>(m.vertices.size());
    m.vertices.push_back({a, na, color});
    m.vertices.push_back({b, nb, color});
    m.vertices.push_back({c, nc, color});
    const Vec3 n = glm::cross(b - a, c - a);  // left-handed: clockwise from outside
    // A face that looks against its normals gets its last two corners swapped. A triangle without
    // area gives 0 and lands in the other branch, where the order makes no difference.
    if (glm::dot(n, na + nb + nc) > 0) m.indices.insert(m.indices.end(), {at, at + 1, at + 2});
    else m.indices.insert(m.indices.end(), {at, at + 2, at + 1});
}

// Spins an outline of (radius, height) points round the upright axis, with two triangles for each
// side of each ring. The outline has to run from bottom to top: run downwards, its normals would
// point inwards and the faces would turn with them. `stretch` scales x and z apart, and `flat`
// gives a side one normal across its width instead of a rounded look.
Mesh Lathe(std::vector<Vec2> outline, int sides, std::uint32_t color, Vec3 at = Vec3(0), Vec2 stretch = Vec2(1), bool flat = false) {
    Mesh m;
    const auto point = [&](Vec2 o, float a) { return at + Vec3(o.x * std::cos(a) * stretch.x, o.y, o.x * std::sin(a) * stretch.y); };
    for (std::size_t k = 0; k + 1 < outline.size(); ++k) {
        for (int i = 0; i < sides; ++i) {
            // Half a step back, so that with 4 sides the corners lie on the diagonals and the
            // faces look along the axes, which boxes and roofs rely on.
            const float step = 6.2831853f / sides, a0 = step * (i - 0.5f), a1 = a0 + step;
            const Vec2 d = outline[k + 1] - outline[k];
            const Vec2 side = Normalized(Vec2(d.y, -d.x));
            // Normals are divided by the stretch where points are multiplied by it, or they would
            // lean off a stretched surface. A stretch of 0 is therefore not allowed.
            const auto normal = [&](float a) { return Normalized(Vec3(side.x * std::cos(a) / stretch.x, side.y, side.x * std::sin(a) / stretch.y)); };
            const Vec3 n0 = normal(flat ? (a0 + a1) / 2 : a0), n1 = normal(flat ? (a0 + a1) / 2 : a1);
            const Vec3 p00 = point(outline[k], a0), p01 = point(outline[k], a1), p10 = point(outline[k + 1], a0), p11 = point(outline[k + 1], a1);
            // Where the outline touches the axis, one triangle of the pair shrinks to nothing.
            Tri(m, p00, p10, p11, n0, n0, n1, color);
            Tri(m, p00, p11, p01, n0, n1, n1, color);
        }
    }
    return m;
}
void Add(Mesh& to, const Mesh& part) { to.Append(part, Mat4(1)); }
// `at` is the middle of the underside, not of the box. The bevel must be less than half of the
// narrowest side, or the outline folds over itself.
Mesh Box(Vec3 size, std::uint32_t color, Vec3 at = Vec3(0), float bevel = 0.08f) {
    // Corners lie at 45 degrees, where the cosine is this same number: r * r = 0.5, so the full
    // size as stretch reaches half the size to each side.
    const float r = std::sqrt(0.5f);
    const float b = bevel;
    const Vec2 half = Vec2(size.x, size.z);
    // The bevel is exact on the narrower side and grows with the wider one: a car body of 2 by 4.2
    // with 0.22 draws in by 0.22 in x and 0.46 in z.
    const float inset = 1 - 2 * b / std::min(size.x, size.z);
    return Lathe({{0, 0}, {r * inset, 0}, {r, b}, {r, size.y - b}, {r * inset, size.y}, {0, size.y}}, 4, color, at, half, true);
}
// Nine points of a half circle from the lowest to the highest, the upward order that the lathe
// needs.
std::vector<Vec2> Ball(float radius, float y) {
    std::vector<Vec2> o;
    for (int i = 0; i <= 8; ++i) {
        const float a = 3.14159f * (i / 8.0f - 0.5f);
        o.push_back({radius * std::cos(a), y + radius * std::sin(a)});
    }
    return o;
}

// The trunk ends at 3, inside the lower ball, which spans 2.3 to 5.7, so no gap shows between
// them.
Mesh Tree(std::uint32_t leaf) {
    Mesh m = Lathe({{0.45f, 0}, {0.3f, 0.5f}, {0.25f, 3}}, 8, Hex(0x8a5a3c));
    Add(m, Lathe(Ball(1.7f, 4), 12, leaf));
    Add(m, Lathe(Ball(1.2f, 5.4f), 12, leaf, {0.4f, 0, 0.2f}));
    return m;
}
Mesh House(std::uint32_t wall, std::uint32_t roof, float w, float h, float d) {
    Mesh m = Box({w, h, d}, wall, Vec3(0), 0.2f);
    // 0.78 instead of the wall's 0.707 makes the eaves stick out: about 0.6 on each side of a
    // house 12 wide.
    Add(m, Lathe({{0.78f, h}, {0.78f, h + 0.5f}, {0.35f, h + 3.2f}, {0, h + 3.3f}}, 4, roof, Vec3(0), {w, d}, true));
    // Windows go on the -z face alone, the one turned to the camera. A house 12 wide and 8 high
    // gets four columns and two rows.
    for (float x = -w / 2 + 1.6f; x < w / 2 - 1; x += 2.4f) {
        for (float y = 1.2f; y < h - 1.5f; y += 3) {
            Add(m, Box({1.3f, 1.7f, 0.3f}, Hex(0x9fdcf5), {x, y, -d / 2}, 0.08f));
            Add(m, Box({1.7f, 0.3f, 0.6f}, Hex(0xfff4de), {x, y - 0.3f, -d / 2}, 0.08f));
        }
    }
    return m;
}
Mesh Car(std::uint32_t color) {
    Mesh m = Box({2, 0.9f, 4.2f}, color, {0, 0.45f, 0}, 0.22f);
    Add(m, Box({1.7f, 0.85f, 2.2f}, Hex(0xfff4de), {0, 1.25f, -0.2f}, 0.25f));
    // The glass is 0.04 wider than the cabin but shorter, so it shows at the sides and stays
    // hidden at front and back.
    Add(m, Box({1.74f, 0.45f, 1.8f}, Hex(0x5aa5cc), {0, 1.4f, -0.2f}, 0.05f));
    for (const float x : {-0.85f, 0.85f})
        for (const float z : {-1.3f, 1.3f}) Add(m, Box({0.4f, 0.85f, 0.85f}, Hex(0x3a2f45), {x, 0, z}, 0.2f));
    return m;
}
Mesh Lamp() {
    Mesh m = Lathe({{0.3f, 0}, {0.3f, 0.3f}, {0.12f, 0.5f}, {0.12f, 4.2f}}, 8, Hex(0x4a5578));
    Add(m, Lathe(Ball(0.45f, 4.6f), 10, Hex(0xffe9a8)));
    return m;
}
Mesh Plane(float w, float d, std::uint32_t color) {
    Mesh m;
    const Vec3 a(-w / 2, 0, -d / 2), b(-w / 2, 0, d / 2), c(w / 2, 0, d / 2), e(w / 2, 0, -d / 2);
    Tri(m, a, b, c, up, up, up, color);
    Tri(m, a, c, e, up, up, up, color);
    return m;
}

// Bounds are taken here, once all parts are joined; parts added afterwards would not be in them.
std::shared_ptr<Mesh> Shared(Mesh m) {
    m.ComputeBounds();
    return std::make_shared<Mesh>(std::move(m));
}

// Returns the model so that the caller can still mark it as ground or tilt it.
Model& Place(const std::shared_ptr<Mesh>& mesh, Vec3 at, float turn = 0, float scale = 1) {
    Object& o = Object::Create("thing");
    o.transform.SetLocalPosition(at);
    o.transform.SetLocalAngles({0, turn, 0});
    o.transform.SetLocalScale(scale);
    Model& m = o.Add<Model>();
    m.SetMesh(mesh);
    return m;
}

void FillYard() {
    // A fixed seed gives the same yard in each run, so times and pictures can be compared. One
    // draw more or less changes all that is placed after it.
    std::mt19937 random(3);
    const auto R = [&](float a, float b) { return std::uniform_real_distribution<float>(a, b)(random); };
    const auto flat = [](const std::shared_ptr<Mesh>& mesh, Vec3 at) { Place(mesh, at).isGround = true; };
    flat(Shared(Plane(400, 400, Hex(0x8fcf5a))), Vec3(0));
    const auto road = Shared(Plane(12, 400, Hex(0x8b8fa8)));
    const auto cross = Shared(Plane(400, 12, Hex(0x8b8fa8)));
    const auto walk = Shared(Plane(16, 400, Hex(0xe9dcc3)));
    const auto walk2 = Shared(Plane(400, 16, Hex(0xe9dcc3)));
    const auto dash = Shared(Plane(0.5f, 3, Hex(0xfff4de)));
    // Ground, pavement, road and dashes lie 0.03 apart in height, so that they don't flicker
    // through each other. The pavement is 16 wide under a road of 12, which leaves 2 on each side.
    for (const float x : {-45.0f, 45.0f, 135.0f, -135.0f}) flat(walk, {x, 0.03f, 0});
    for (const float z : {-60.0f, 40.0f, 140.0f}) flat(walk2, {0, 0.03f, z});
    for (const float x : {-45.0f, 45.0f, 135.0f, -135.0f}) flat(road, {x, 0.06f, 0});
    for (const float z : {-60.0f, 40.0f, 140.0f}) flat(cross, {0, 0.06f, z});
    for (float z = -200; z < 200; z += 7)
        for (const float x : {-45.0f, 45.0f, 135.0f, -135.0f}) flat(dash, {x, 0.09f, z});

    const auto tree = Shared(Tree(Hex(0x3fa34d))), tree2 = Shared(Tree(Hex(0xf29a3f)));
    const std::shared_ptr<Mesh> cars[] = {Shared(Car(Hex(0xff6b57))), Shared(Car(Hex(0xffc531))), Shared(Car(Hex(0x4fb7f0)))};
    const std::shared_ptr<Mesh> houses[] = {Shared(House(Hex(0xffe0b0), Hex(0xe8694a), 12, 8, 10)), Shared(House(Hex(0xbfe3f2), Hex(0x5a6fd0), 10, 14, 10)),
                                            Shared(House(Hex(0xffb7a0), Hex(0x8a4f7a), 14, 6, 9))};
    const auto lamp = Shared(Lamp());
    for (int i = 0; i < 260; ++i) {
        const Vec3 p(R(-180, 180), 0, R(-110, 180));
        const auto near = [](float v, float to) { return std::abs(v - to) < 10; };
        // Keeps trees 10 away from the middle of a street, whose pavement ends at 8. Rejected
        // places are not tried again, so fewer than 260 trees may stand.
        if (near(p.x, 45) || near(p.x, -45) || near(p.x, 135) || near(p.x, -135) || near(p.z, -60) || near(p.z, 40) || near(p.z, 140)) continue;
        if (glm::length(p) < 13) continue;
        Place(i % 5 ? tree : tree2, p, R(0, 360), R(0.8f, 1.4f));
    }
    for (const float x : {-45.0f, 45.0f, 135.0f, -135.0f})
        for (float z = -190; z < 190; z += 14) {
            // Cars start 14 apart and shift by 3 at most, so two in a lane keep at least 8 between
            // their middles, enough for a length of 4.2.
            Place(cars[random() % 3], {x - 3, 0.06f, z + R(-3, 3)}, 0);
            Place(cars[random() % 3], {x + 3, 0.06f, z + R(-3, 3)}, 180);
            Place(lamp, {x + 7.3f, 0, z}, 0);
        }
    for (const float z : {-44.0f, 56.0f, 156.0f, 24.0f, 122.0f})
        for (float x = -180; x < 180; x += 20) {
            // Leaves out houses within 18 of a street along z: x = 60 gives 105, then 15, and is
            // skipped, while x = 80 gives 35 and stays.
            if (std::abs(std::fmod(std::abs(x) + 45, 90.0f)) < 18 || std::abs(std::fmod(std::abs(x) + 45, 90.0f)) > 72) continue;
            Place(houses[random() % 3], {x, 0, z}, 0);
        }
    // The angles set here replace the turn given to Place, which is why 60 is repeated.
    Place(cars[0], {6.5f, 0.5f, -4}, 60).transform.SetLocalAngles({25, 60, 0});
    Place(tree, {-2, -6, 1}, 0).transform.SetLocalAngles({30, 0, 20});

    const auto hole = [](Vec3 at, float scale, Color wall, Color rim) {
        Object& o = Object::Create("hole");
        o.transform.SetLocalPosition(at);
        o.transform.SetLocalScale(scale);
        o.Add<Opening>();
        Pit& pit = o.Add<Pit>();
        pit.wall = wall;
        pit.rim = rim;
    };
    // A fresh Pit lends its default colours to the large hole.
    hole({0, 0, 0}, 11, Pit().wall, Pit().rim);
    hole({44, 0, 14}, 5, Color(1, 0.42f, 0.34f, 1), Color(1, 0.7f, 0.6f, 1));
    hole({-30, 0, 40}, 7, Color(0.31f, 0.72f, 0.94f, 1), Color(0.7f, 0.92f, 1, 1));
}

}

// Words in order: picture file, width, height, field of view, frames, samples. To give a later
// one, all before it must be given. Without a file the frames are only timed.
int main(int count, char** words) {
    const int width = count > 2 ? std::atoi(words[2]) : 1080;
    const int height = count > 3 ? std::atoi(words[3]) : 1920;
    const float fieldOfView = count > 4 ? std::atof(words[4]) : 35;
    const int frames = count > 5 ? std::atoi(words[5]) : 1;
    const int samples = count > 6 ? std::atoi(words[6]) : 4;
    const auto display = Display::OpenPicture(width, height, samples);
    if (!display) return 1;
    Application::Start();
    Scenes::Replace("Yard", 0, FillYard);
    Object& eye = Object::Create("camera");
    eye.transform.SetPosition({0, 145, -100});
    eye.transform.LookAt({0, 0, 0});
    eye.Add<Camera>().fieldOfView = fieldOfView;
    // TAPS counts only together with SHADOW, and its mere presence means one tap, whatever its
    // value.
    if (const char* size = std::getenv("SHADOW")) WorldDrawing::SetQuality({.shadowSize = std::atoi(size), .shadowTaps = std::getenv("TAPS") ? 1 : 4});
    double best = 1e9;
    for (int i = 0; i < frames; ++i) {
        const auto start = std::chrono::steady_clock::now();
        Application::Frame(1.0 / 60);
        display->Present();
        // Waits for the graphics card, so the time holds its work and not just the handing over of
        // commands.
        glFinish();
        const double ms = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
        const DrawingStatistics& seen = WorldDrawing::LastFrame();
        best = std::min(best, ms);
        // Prints frames 1, 11, 21 and so on; a run of one frame shows just the best time.
        if (i % 10 == 1) std::printf("%.1f ms, cpu %.2f ms, %d calls, %d models, %d triangles\n", ms, seen.cpuMs, seen.drawCalls, seen.modelsShown, seen.trianglesShown);
    }
    std::printf("best %.1f ms\n", best);
    if (count > 1) display->TakePicture().Save(words[1]);
    Application::Stop();
}
