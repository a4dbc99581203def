#include "engine/models/model_part.h"

#include <atomic>
#include <cmath>

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtx/quaternion.hpp>
#include <glm/gtx/rotate_vector.hpp>

#include "engine/log/log.h"
#include "engine/models/model_recipe.h"
#include "engine/models/shapes.h"

namespace engine {

namespace {

float Vary(RandomStream& random, float amount) {
    return amount == 0 ? 0 : random.Float(-amount, amount);
}

Mat4 Turn(Vec3 degrees) { return glm::mat4_cast(FromAngles(degrees)); }

// Turns the upright axis into `direction`.
Mat4 Upright(Vec3 direction) { return glm::mat4_cast(glm::rotation(up, glm::normalize(direction))); }

Vec3 ScaleOf(const Mat4& placement) {
    return {glm::length(Vec3(placement[0])), glm::length(Vec3(placement[1])), glm::length(Vec3(placement[2]))};
}

// Cutting an edge off moves it by less than the bevel's own length.
float SeenBevel(float bevel, float tolerance) { return bevel < tolerance * 1.3f ? 0 : bevel; }

struct Solid : ModelPart {
    // `tolerance`: as in the look, in the solid's own units. `roundness` grows where edges that look round get fewer.
    virtual Surface Shape(float tolerance, float& roundness) const = 0;

    void BuildInside(Mesh& mesh, const Mat4& placement, const ModelLook& look, RandomStream&) const override {
        const Vec3 scale = ScaleOf(placement);
        float roundness = look.roundness;
        const Surface surface = Shape(look.tolerance / std::max({scale.x, scale.y, scale.z, 1e-6f}), roundness);
        if (look.tolerance > 0) {
            constexpr float seen = 1.7f;  // tolerances: sprinkles give a doughnut its colour, crumbs don't
            const Vec3 size = surface.Size() * scale;
            if (std::max({size.x, size.y, size.z}) < seen * look.tolerance) return;
        }
        const Vec3 color = look.shade < 0 ? look.color * (1 + look.shade) : glm::mix(look.color, Vec3(1), look.shade);
        surface.AppendTo(mesh, placement, PackColor(Color(color, 1 - look.lamp)), roundness);
    }
};

struct Box : Solid {
    Vec3 size{1};
    float bevel = -1;  // below 0: an eighth of the shortest side, and none where it would be too small to see
    Vec2 top{1, 1};    // how long and deep the upper face is, as a part of the lower one
    Vec2 shift{0, 0};  // how far the upper face is moved

    static void Describe(Fields<Box>& fields) {
        fields.Include<ModelPart>();
        fields("size", &Box::size);
        fields("bevel", &Box::bevel);
        fields("top", &Box::top);
        fields("shift", &Box::shift);
    }
    Surface Shape(float tolerance, float&) const override {
        constexpr float smallest = 0.05f;
        const float own = std::min({size.x, size.y, size.z}) / 8;
        const float edge = bevel >= 0 ? bevel : own < smallest ? 0 : own;
        const float seen = SeenBevel(edge, tolerance);
        // What lay around its rounded edges, such as icing, now has to cover its sharp ones.
        const Vec3 room = Vec3(0.2f, 0.1f, 0.2f) * (edge - seen);
        return shapes::Box(glm::max(size - room, size * 0.8f), seen, top, shift);
    }
};

// The sides that a round thing needs, if `most` are as good as round.
int CountSides(int most, float radius, float tolerance) {
    if (tolerance <= 0) return most;
    const float halfStep = std::acos(1 - std::min(0.6f * tolerance / std::max(radius, 1e-6f), 0.5f));
    return std::min(most, static_cast<int>(std::ceil(glm::pi<float>() / halfStep - 0.01f)));
}

// Below this tolerance a shape is seen from close by: what looks round gets as many sides as it needs, not only those
// that it asks for.
constexpr float near = 0.08f;
constexpr int mostSides = 24;

// With this many sides in place of `before`, how much wider it has to be to look as large.
float WidenFor(int sides, int before) {
    const auto area = [](int count) { return static_cast<float>(count) * std::sin(glm::two_pi<float>() / static_cast<float>(count)); };
    return std::sqrt(area(before) / area(sides));
}

// What is turned on a lathe.
struct Turned : Solid {
    int sides = 10;
    float ribs = 0;          // pulls every other line in by this part of the radius: pumpkins, petals, cogs
    std::string axis = "y";  // "x" and "z" lay it down on its side

    static void Describe(Fields<Turned>& fields) {
        fields.Include<ModelPart>();
        fields("sides", &Turned::sides).Range(3, 48);
        fields("ribs", &Turned::ribs).Range(0, 1);
        fields("axis", &Turned::axis);
    }
    virtual std::vector<Vec2> Profile() const = 0;

    Surface Shape(float tolerance, float& roundness) const override {
        std::vector<Vec2> profile = Profile();
        float widest = 0;
        for (const Vec2& point : profile) widest = std::max(widest, point.x);
        const bool hasRibs = ribs * widest > tolerance;
        const int enough = hasRibs ? sides : CountSides(sides, widest, tolerance);
        const int round = tolerance < near && IsRound(roundness) ? CountSides(mostSides, widest, near) : 0;
        if (tolerance > 0) Coarsen(profile, tolerance, enough, roundness);
        Surface surface = shapes::Lathe(profile, enough, hasRibs ? ribs : 0);
        if (round > enough) surface = FitInto(shapes::Lathe(profile, round, 0), surface);
        if (axis == "y") return surface;
        const float middle = (profile.front().y + profile.back().y) / 2;
        for (Vec3& point : surface.points) {
            const Vec3 lying{point.y - middle, widest - point.x, point.z};
            point = axis == "x" ? lying : Vec3(-lying.z, lying.y, lying.x);
        }
        return surface;
    }

protected:
    bool IsRound(float roundness) const { return ribs == 0 && 360 / static_cast<float>(sides) <= roundness; }

private:
    // Its size counts in play: more sides must not change it.
    static Surface FitInto(Surface finer, const Surface& box) {
        const auto [lowest, highest] = box.Bounds();
        const auto [from, to] = finer.Bounds();
        const Vec3 stretch = (highest - lowest) / glm::max(to - from, 1e-6f);
        for (Vec3& point : finer.points) point = Vec3(lowest.x, point.y, lowest.z) + (point - Vec3(from.x, point.y, from.z)) * stretch;
        return finer;
    }

    // What is seen from the side keeps its area.
    void Coarsen(std::vector<Vec2>& profile, float tolerance, int enough, float& roundness) const {
        const auto area = [&] {
            float sum = 0;
            for (std::size_t i = 1; i < profile.size(); ++i) {
                sum += (profile[i].x + profile[i - 1].x) * std::abs(profile[i].y - profile[i - 1].y);
            }
            return sum;
        };
        const float before = area();
        shapes::Simplify(profile, tolerance);
        const float now = area();
        const float widen = WidenFor(enough, sides) * (now > 0 ? std::clamp(before / now, 1.0f, 1.4f) : 1);
        for (Vec2& point : profile) point.x *= widen;
        const auto angle = [](int count) { return 360 / static_cast<float>(count); };
        if (angle(sides) <= roundness) roundness = std::max(roundness, std::min(angle(enough) + 1, 85.0f));
    }
};

struct Cylinder : Turned {
    float radius = 0.5f;
    float topRadius = -1;  // below 0: the same
    float height = 1;
    float bevel = -1;      // below 0: a sixth of the radius or height

    static void Describe(Fields<Cylinder>& fields) {
        fields.Include<Turned>();
        fields("radius", &Cylinder::radius).Range(0, 1000);
        fields("topRadius", &Cylinder::topRadius);
        fields("height", &Cylinder::height).Range(0, 1000);
        fields("bevel", &Cylinder::bevel);
    }
    std::vector<Vec2> Profile() const override {
        const float edge = bevel < 0 ? std::min(radius, height) / 6 : bevel;
        return shapes::Cylinder(radius, topRadius < 0 ? radius : topRadius, height, edge);
    }
};

struct Cone : Cylinder {
    Cone() { topRadius = 0; }
    static void Describe(Fields<Cone>& fields) { fields.Include<Cylinder>(); }
};

struct Ball : Turned {
    Vec3 size{1};
    int rows = 6;

    static void Describe(Fields<Ball>& fields) {
        fields.Include<Turned>();
        fields("size", &Ball::size);
        fields("rows", &Ball::rows).Range(2, 24);
    }
    std::vector<Vec2> Profile() const override { return shapes::Ball(std::max(size.x, size.z) / 2, size.y, rows); }
    Surface Shape(float tolerance, float& roundness) const override {
        const float widest = std::max({size.x, size.z, 1e-6f});
        const int round = CountSides(mostSides, widest / 2, near);
        if (tolerance < near && round > sides && IsRound(roundness)) {
            const std::vector<Vec2> profile = shapes::Ball(WidenFor(round, sides), size.y, std::max(rows, round / 2));
            Surface surface = shapes::Lathe(profile, round, 0);
            for (Vec3& point : surface.points) point *= Vec3(size.x / 2, 1, size.z / 2);
            return surface;
        }
        Surface surface = Turned::Shape(tolerance, roundness);
        for (Vec3& point : surface.points) point *= Vec3(size.x / widest, 1, size.z / widest);
        if (tolerance > 0 && ribs == 0) roundness = std::max(roundness, 120.0f);
        return surface;
    }
};

struct Capsule : Turned {
    float radius = 0.5f;
    float height = 2;
    int rows = 4;

    static void Describe(Fields<Capsule>& fields) {
        fields.Include<Turned>();
        fields("radius", &Capsule::radius).Range(0, 1000);
        fields("height", &Capsule::height).Range(0, 1000);
        fields("rows", &Capsule::rows).Range(2, 24);
    }
    std::vector<Vec2> Profile() const override { return shapes::Capsule(radius, height, rows); }
};

struct Lathe : Turned {
    std::vector<Vec2> outline;  // "radius height, radius height", from the bottom to the top; a ring, if it ends where it began

    static void Describe(Fields<Lathe>& fields) {
        fields.Include<Turned>();
        fields("outline", &Lathe::outline).Required();
    }
    std::vector<Vec2> Profile() const override { return outline; }
};

struct Extrusion : Solid {
    std::vector<Vec2> outline;  // "x y, x y, x y"
    float depth = 1;            // along z
    float bevel = 0;

    static void Describe(Fields<Extrusion>& fields) {
        fields.Include<ModelPart>();
        fields("outline", &Extrusion::outline).Required();
        fields("depth", &Extrusion::depth).Range(0, 1000);
        fields("bevel", &Extrusion::bevel).Range(0, 100);
    }
    Surface Shape(float tolerance, float&) const override {
        return shapes::Extrusion(outline, depth, SeenBevel(bevel, tolerance));
    }
};

// A round pole between two points: legs, rails, handles.
struct Bar : Solid {
    Vec3 from{0};
    Vec3 to{0, 1, 0};
    float radius = 0.1f;
    float endRadius = -1;  // below 0: the same
    int sides = 6;

    static void Describe(Fields<Bar>& fields) {
        fields.Include<ModelPart>();
        fields("from", &Bar::from);
        fields("to", &Bar::to);
        fields("radius", &Bar::radius).Range(0, 1000);
        fields("endRadius", &Bar::endRadius);
        fields("sides", &Bar::sides).Range(3, 24);
    }
    Surface Shape(float tolerance, float& roundness) const override {
        const int enough = CountSides(sides, radius, tolerance);
        const float widen = WidenFor(enough, sides);
        if (tolerance > 0) roundness = std::max(roundness, 85.0f);
        const Vec2 profile[] = {{radius * widen, 0}, {(endRadius < 0 ? radius : endRadius) * widen, glm::distance(from, to)}};
        Surface surface = shapes::Lathe(profile, enough, 0);
        if (from == to) return surface;
        const Mat4 placement = glm::translate(Mat4(1), from) * Upright(to - from);
        for (Vec3& point : surface.points) point = Vec3(placement * Vec4(point, 1));
        return surface;
    }
};

struct Group : ModelPart {
    static void Describe(Fields<Group>& fields) { fields.Include<ModelPart>(); }
};

// The parts inside it several times, each a step further; the middle of the row stands at `at`.
struct Row : ModelPart {
    int count = 2;
    Vec3 step{1, 0, 0};

    static void Describe(Fields<Row>& fields) {
        fields.Include<ModelPart>();
        fields("count", &Row::count).Range(0, 200);
        fields("step", &Row::step);
    }
    void BuildInside(Mesh& mesh, const Mat4& placement, const ModelLook& look, RandomStream& random) const override {
        for (int i = 0; i < count; ++i) {
            const Vec3 offset = step * (static_cast<float>(i) - static_cast<float>(count - 1) / 2);
            ModelPart::BuildInside(mesh, glm::translate(placement, offset), look, random);
        }
    }
};

// The parts inside it around the upright axis, their far side outwards.
struct Ring : ModelPart {
    int count = 6;
    float radius = 1;
    float arc = 360;  // degrees

    static void Describe(Fields<Ring>& fields) {
        fields.Include<ModelPart>();
        fields("count", &Ring::count).Range(1, 200);
        fields("radius", &Ring::radius);
        fields("arc", &Ring::arc).Range(-360, 360);
    }
    void BuildInside(Mesh& mesh, const Mat4& placement, const ModelLook& look, RandomStream& random) const override {
        const bool isClosed = std::abs(arc) == 360;
        const float step = arc / static_cast<float>(isClosed ? count : std::max(count - 1, 1));
        for (int i = 0; i < count; ++i) {
            const Mat4 turned = placement * Turn({0, step * static_cast<float>(i), 0});
            ModelPart::BuildInside(mesh, glm::translate(turned, {0, 0, radius}), look, random);
        }
    }
};

// The parts inside it strewn evenly over a dome, upright on its surface; with height 0, over a round bed.
struct Sprinkle : ModelPart {
    int count = 8;
    Vec3 size{1, 0, 1};
    float reach = 0.85f;  // 1 goes down to the dome's edge

    static void Describe(Fields<Sprinkle>& fields) {
        fields.Include<ModelPart>();
        fields("count", &Sprinkle::count).Range(0, 500);
        fields("size", &Sprinkle::size);
        fields("reach", &Sprinkle::reach).Range(0, 1);
    }
    void BuildInside(Mesh& mesh, const Mat4& placement, const ModelLook& look, RandomStream& random) const override {
        constexpr float golden = 137.508f;  // degrees: neighbours never line up
        const Vec3 half{size.x / 2, size.y, size.z / 2};
        for (int i = 0; i < count; ++i) {
            const float distance = reach * std::sqrt((static_cast<float>(i) + 0.5f) / static_cast<float>(count));
            const float angle = glm::radians(golden * static_cast<float>(i));
            const Vec3 unit{distance * std::cos(angle), std::sqrt(1 - distance * distance), distance * std::sin(angle)};
            const Vec3 outwards = half.y > 0 ? unit / half : up;
            ModelPart::BuildInside(mesh, glm::translate(placement, unit * half) * Upright(outwards), look, random);
        }
    }
};

// Another model, painted anew: <use model="farm/car"> <recolor paint="blue"/> </use> makes blue what it calls "paint".
struct Use : ModelPart {
    ModelRecipe* model = nullptr;
    std::map<std::string, Paint> recolor;
    mutable std::atomic<bool> isEndless = false;

    static void Describe(Fields<Use>& fields) {
        fields.Include<ModelPart>();
        fields("model", &Use::model).Required();
        fields("recolor", &Use::recolor);
    }
    void BuildInside(Mesh& mesh, const Mat4& placement, const ModelLook& look, RandomStream& random) const override {
        if (!model) return;
        if (look.IsPartOf(*model)) {
            if (!isEndless.exchange(true)) Log::Error("data/models/{}.xml contains itself; the part is left out", model->Name());
            return;
        }
        Palette own;
        own.below = look.palette;
        for (const auto& [name, paint] : recolor) own.colors[name] = look.palette->Find(paint.name);
        ModelLook painted = look;
        painted.palette = &own;
        model->BuildSized(mesh, placement, painted, random);
    }
};

}

void ModelPart::Describe(Fields<ModelPart>& fields) {
    fields("at", &ModelPart::at);
    fields("turn", &ModelPart::turn);
    fields("scale", &ModelPart::scale);
    fields("mirror", &ModelPart::mirror);
    fields("color", &ModelPart::color);
    fields("shade", &ModelPart::shade).Range(-1, 1);
    fields("roundness", &ModelPart::roundness).Range(0, 180);
    fields("varySize", &ModelPart::varySize).Range(0, 1);
    fields("varyTurn", &ModelPart::varyTurn).Range(0, 180);
    fields("varyLean", &ModelPart::varyLean).Range(0, 90);
    fields("varyShade", &ModelPart::varyShade).Range(0, 1);
    fields("varyHue", &ModelPart::varyHue).Range(0, 180);
    fields("", &ModelPart::parts);
}

void ModelPart::Build(Mesh& mesh, const Mat4& placement, ModelLook look, RandomStream& random) const {
    if (!color.name.empty()) {
        const Color own = look.palette->Find(color.name);
        look.color = own;
        look.lamp = 1 - own.a;
    }
    if (roundness >= 0) look.roundness = roundness;

    for (const bool isLeft : {false, true}) {
        for (const bool isBehind : {false, true}) {
            if ((isLeft && mirror.find('x') == mirror.npos) || (isBehind && mirror.find('z') == mirror.npos)) continue;
            ModelLook varied = look;
            varied.shade += shade + Vary(random, varyShade);
            const float hue = glm::radians(Vary(random, varyHue));
            if (hue != 0) varied.color = glm::rotate(varied.color, hue, glm::normalize(Vec3(1)));
            const float lean = Vary(random, varyLean);
            Mat4 own = glm::scale(placement, {isLeft ? -1 : 1, 1, isBehind ? -1 : 1});
            own = glm::translate(own, at) * Turn(turn) * Turn({lean, Vary(random, varyTurn), Vary(random, varyLean)});
            BuildInside(mesh, glm::scale(own, scale * (1 + Vary(random, varySize))), varied, random);
        }
    }
}

void ModelPart::BuildInside(Mesh& mesh, const Mat4& placement, const ModelLook& look, RandomStream& random) const {
    for (const auto& part : parts) part->Build(mesh, placement, look, random);
}

void RegisterModels() {
    AssetTypes::Add<Palette>("Palette");
    AssetTypes::Add<ModelRecipe>("Model");

    using Parts = RecordTypes<ModelPart>;
    Parts::Add<Box>("box");
    Parts::Add<Cylinder>("cylinder");
    Parts::Add<Cone>("cone");
    Parts::Add<Ball>("ball");
    Parts::Add<Capsule>("capsule");
    Parts::Add<Lathe>("lathe");
    Parts::Add<Extrusion>("extrusion");
    Parts::Add<Bar>("bar");
    Parts::Add<Group>("group");
    Parts::Add<Row>("row");
    Parts::Add<Ring>("ring");
    Parts::Add<Sprinkle>("sprinkle");
    Parts::Add<Use>("use");
}

}
