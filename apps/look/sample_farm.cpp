/*
 * Builds one farm scene out of coloured rectangles for the ground, models, holes with pits, and
 * effects, in steps that FillSampleFarm runs one after another. The steps agree by their numbers
 * only: crops repeat the places of the beds, and clearings and bursts those of the holes, so
 * whoever moves one has to move the other. Planting and populating draw from one stream of random
 * numbers, which makes their order matter.
 */
#include "apps/look/sample_farm.h"

#include <functional>

#include "engine/drawing/model.h"
#include "engine/drawing/particles.h"
#include "engine/drawing/pit.h"
#include "engine/drawing/ribbon.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "engine/physics/opening.h"

using namespace engine;

namespace {

// Begins from a fixed number, so that runs can be compared. One more draw in Plant would move the
// animals and people that Populate places after it.
RandomStream random(7);

Model& Place(const char* model, Vec3 at, float turn = 0, float scale = 1) {
    Object& object = Object::Create(model);
    object.transform.SetLocalPosition(at);
    object.transform.SetLocalAngles({0, turn, 0});
    object.transform.SetLocalScale(scale);
    Model& shown = object.Add<Model>();
    shown.SetModel(model);
    return shown;
}

void Dig(Vec3 at, float scale, Color wall, Color rim) {
    Object& object = Object::Create("hole");
    object.transform.SetLocalPosition(at);
    object.transform.SetLocalScale(scale);
    object.Add<Opening>();
    Pit& pit = object.Add<Pit>();
    pit.wall = wall;
    pit.rim = rim;
}

void LayFields() {
    const Color grass(0.49f, 0.77f, 0.31f, 1), meadow(0.56f, 0.81f, 0.35f, 1);
    const Color path(0.93f, 0.80f, 0.58f, 1), edge(0.84f, 0.70f, 0.48f, 1);
    const Color wheat(0.96f, 0.80f, 0.36f, 1), furrow(0.91f, 0.72f, 0.29f, 1);
    const Color soil(0.62f, 0.43f, 0.32f, 1), bed(0.70f, 0.49f, 0.36f, 1);
    Pave(0, {0, 0}, {700, 700}, grass);
    // Nine stripes, 14 wide and 28 apart, with their middles from -126 to 98; the grass shows in
    // between.
    for (int i = -9; i < 9; i += 2) Pave(1, {i * 14.0f, 0}, {14, 700}, meadow);
    // Edges are 2 units wider than paths, which leaves a border of 1 on either side. Both edges
    // share a layer and both paths the next one, so where they cross at (44, 24) no border runs
    // over a path.
    Pave(2, {0, 24}, {700, 17}, edge);
    Pave(2, {44, 0}, {17, 700}, edge);
    Pave(3, {0, 24}, {700, 15}, path);
    Pave(3, {44, 0}, {15, 700}, path);
    Pave(2, {88, -24}, {64, 70}, furrow);
    for (int i = 0; i < 12; ++i) Pave(3, {59.5f + i * 5.2f, -24}, {3, 70}, wheat);
    Pave(2, {-34, -42}, {36, 26}, soil);
    for (int i = 0; i < 5; ++i) Pave(3, {-34, -52 + i * 5.0f}, {34, 2.6f}, bed);
}

void Build() {
    Place("farm/barn", {-30, 0, 50}, 8);
    Place("farm/farmhouse", {12, 0, 50}, 0);
    Place("farm/silo", {-58, 0, 56});
    Place("farm/mill", {76, 0, 60}, -20);
    Place("farm/cottage-green", {-64, 0, 2}, 20);
    Place("farm/greenhouse", {-66, 0, -30}, 90);
    Place("farm/chapel", {8, 0, 100}, 0);
    Place("farm/great-barn", {-44, 0, 100}, 0);
    Place("farm/cottage", {76, 0, -84}, 0);
    Place("farm/well", {-12, 0, 12});
    Place("farm/tractor", {-8, 0, 24}, 90);
    Place("vehicles/van", {18, 0, 27}, -90);
    Place("vehicles/car", {47, 0, -8}, 0);
    Place("vehicles/car-yellow", {40, 0, -32}, 180);
    Place("farm/pick-up", {41, 0, 6}, 180);
    Place("farm/harvester", {70, 0, -20}, 180);
    for (int i = 0; i < 9; ++i) Place("street/fence", {-53 + i * 4.8f, 0, -27});
    for (int i = 0; i < 6; ++i) Place("street/fence", {-15.5f, 0, -54 + i * 4.8f}, 90);
    for (int i = -6; i < 8; ++i) Place("street/lamp-post", {53, 0, i * 22.0f + 8}, 90);
}

void Plant() {
    for (int i = 0; i < 5; ++i) Place("farm/hay-bale", {62 + i * 9.0f, 0, -48 + (i % 2) * 5.0f}, i * 40.0f);
    // The rows have the same depths as the five beds in LayFields, -52 to -32, so that the crops
    // stand on them.
    for (int row = 0; row < 5; ++row) {
        for (int i = 0; i < 9; ++i) {
            const char* const crops[] = {"farm/cabbage", "farm/pumpkin", "farm/sunflower"};
            Place(crops[row % 3], {-49 + i * 3.8f, 0, -52 + row * 5.0f}, random.Float(0, 360));
        }
    }
    const char* const plants[] = {"green/tree-oak", "farm/tree-apple", "green/tree-oak", "green/bush", "green/tree-old-oak"};
    const Vec2 groves[] = {{-20, -72}, {20, -60}, {-78, 30}, {24, 78}, {62, 30}, {-10, 76},
                           {26, -30}, {-84, -60}, {100, 30}, {60, 100}, {-6, -100}};
    for (const Vec2 grove : groves) {
        for (int i = 0; i < 7; ++i) {
            const Vec3 at(grove.x + random.Float(-9, 9), 0, grove.y + random.Float(-8, 8));
            // Seven plants from a list of five begin it again: a grove gets three tree-oak, two
            // tree-apple, one bush and one tree-old-oak.
            Place(plants[i % 5], at, random.Float(0, 360), random.Float(0.85f, 1.2f));
        }
    }
    const char* const flowers[] = {"green/daisy", "green/poppy", "green/tulip", "green/tulip-violet", "farm/mushroom"};
    for (int i = 0; i < 120; ++i) {
        const Vec3 at(random.Float(-12, 34), 0, random.Float(-60, 14));
        // Leaves the place free where DigHoles opens a hole of scale 10. A turn is drawn only for
        // a flower that is placed, so another distance here changes the random numbers that
        // follow, too.
        if (glm::length(at - Vec3(6, 0, -8)) > 11) Place(flowers[i % 5], at, random.Float(0, 360));
    }
}

void Populate() {
    const char* const animals[] = {"farm/cow", "farm/sheep", "farm/pig", "farm/hen", "farm/hen-white", "farm/horse", "animals/duck"};
    for (int i = 0; i < 26; ++i) {
        const Vec3 at(random.Float(-26, 32), 0, random.Float(-24, 14));
        if (glm::length(at - Vec3(6, 0, -8)) > 12) Place(animals[i % 7], at, random.Float(0, 360));
    }
    const char* const people[] = {"farm/farmer", "farm/gardener", "farm/farmer-red"};
    for (int i = 0; i < 9; ++i) Place(people[i % 3], {random.Float(-40, 32), 0, random.Float(14, 34)}, random.Float(0, 360));
}

void AddEffects() {
    const auto play = [](Vec3 at, const std::function<void(Particles&)>& fill) {
        Object& object = Object::Create("effect");
        object.transform.SetPosition(at);
        Particles& particles = object.Add<Particles>();
        particles.Stop();
        // Filled between Stop and Play, so that the effect starts with its values set.
        fill(particles);
        particles.Play();
    };
    play({-4.6f, 8, 24}, [](Particles& smoke) {
        smoke.shape = ParticleShape::Puff;
        smoke.rate = 9, smoke.isLooping = true;
        smoke.lifetime = {1, 1.6f}, smoke.speed = {3, 5}, smoke.size = {1.2f, 2}, smoke.coneAngle = 12;
        smoke.colors = {{1, 0.97f, 0.92f, 0.9f}, {0.93f, 0.9f, 0.9f, 0.7f}, {0.9f, 0.88f, 0.9f, 0}};
        smoke.sizes = {0.4f, 1, 1.6f};
    });
    // Bursts from 3 units below the ground in the hole at (6, -8). A star lives for at least 3
    // seconds, so it outlasts the 45 frames that the sample command runs.
    play({6, -3, -8}, [](Particles& stars) {
        stars.shape = ParticleShape::Star;
        stars.burst = 26, stars.lifetime = {3, 5}, stars.speed = {8, 17}, stars.size = {0.9f, 1.7f};
        stars.coneAngle = 35, stars.gravity = 8, stars.spin = {-200, 200}, stars.radius = 6;
        stars.colors = {{1, 0.95f, 0.5f, 1}, {1, 0.77f, 0.19f, 1}, {1, 0.42f, 0.6f, 0}};
    });
    play({46, 1, 25}, [](Particles& chips) {
        chips.shape = ParticleShape::Chip;
        chips.burst = 40, chips.lifetime = {3, 5}, chips.speed = {6, 16}, chips.size = {0.8f, 1.2f};
        chips.coneAngle = 60, chips.gravity = 10, chips.spin = {-400, 400}, chips.radius = 3;
        chips.colors = {{0.31f, 0.72f, 0.94f, 1}, {1, 0.42f, 0.34f, 1}};
    });
    Line& radar = Object::Create("line").Add<Line>();
    radar.startWidth = radar.endWidth = 1.6f;
    radar.OwnMaterial().pattern = LinePattern::Arrows;
    radar.OwnMaterial().color = {1, 0.42f, 0.34f, 1};
    radar.SetPoint(0, {15, 0.5f, -2});
    radar.SetPoint(1, {40, 0.5f, 21});
}

void DigHoles() {
    Dig({6, 0, -8}, 10, Pit().wall, Pit().rim);
    Dig({46, 0, 25}, 5, {1, 0.42f, 0.34f, 1}, {1, 0.72f, 0.62f, 1});
    Dig({84, 0, -40}, 6, {0.31f, 0.72f, 0.94f, 1}, {0.72f, 0.93f, 1, 1});
    // These three lie below the ground within the first hole, tilted as if falling. SetLocalAngles
    // replaces the turn that Place has set, so the middle number here is the one that counts.
    Place("farm/sheep", {3, -3, -6}, 30).transform.SetLocalAngles({40, 30, 20});
    Place("vehicles/car-small", {11, -1.5f, -4}, 0).transform.SetLocalAngles({38, 230, 8});
    Place("farm/hay-bale", {3, -9, -10}, 0).transform.SetLocalAngles({30, 50, 20});
}

}

// Middle and size are in x and z. A layer lifts the rectangle by 0.02, so layer 3 lies at 0.06;
// without that it would share a plane with what it covers, and neither would be clearly on top.
void Pave(int layer, Vec2 middle, Vec2 size, const Color& paint) {
    const float height = static_cast<float>(layer) * 0.02f;
    auto mesh = std::make_shared<Mesh>();
    // The corners go round the rectangle, and the two triangles below rely on that order for their
    // shape and the side they face. A middle of 44 and a size of 17 give x from 35.5 to 52.5.
    for (const Vec2 corner : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, 1), Vec2(1, -1)}) {
        const Vec2 place = middle + corner * size / 2.0f;
        mesh->vertices.push_back({{place.x, height, place.y}, up, PackColor(paint)});
    }
    mesh->indices = {0, 1, 2, 0, 2, 3};
    mesh->ComputeBounds();
    Model& shown = Object::Create("ground").Add<Model>();
    shown.isGround = true;
    shown.SetMesh(mesh);
}

void FillSampleFarm() {
    LayFields();
    Build();
    Plant();
    Populate();
    AddEffects();
    DigHoles();
}
