#include <cmath>

#include "engine/drawing/model.h"
#include "engine/log/log.h"
#include "engine/maps/map.h"
#include "engine/maps/map_builder.h"

// The ways in which a plan puts things onto the map.
namespace engine {

namespace {

using Templates = std::vector<Ref<Object>>;

struct Copies : MapThings {
    Templates templates;

    static void Describe(Fields<Copies>& fields) { fields("template", &Copies::templates).Required(); }

    void AddTemplatesTo(std::vector<const Object*>& all) const override {
        for (const Ref<Object>& each : templates) {
            if (each) all.push_back(each.Get());
        }
    }

    void PutInto(MapBuilder& map) const final {
        const int missing = templates.empty() ? 0 : PutCopies(map);
        if (missing == 0) return;
        Log::Warning("data/maps/{}.xml: no room for {} of \"{}\"; they are left out", map.plan.Name(), missing,
                     templates[0]->name);
    }
    // Returns how many found no room.
    virtual int PutCopies(MapBuilder& map) const = 0;

    const Object& TakeTurns(std::size_t number) const { return *templates[number % templates.size()]; }
};

// By hand: <place template="farm/barn" at="0 50, 20 50" turn="90"/>
struct Place : Copies {
    std::vector<Vec2> at;
    float turn = 0;  // degrees

    static void Describe(Fields<Place>& fields) {
        fields.Include<Copies>();
        fields("at", &Place::at).Required();
        fields("turn", &Place::turn);
    }
    int PutCopies(MapBuilder& map) const override {
        for (std::size_t i = 0; i < at.size(); ++i) {
            const Object& thing = TakeTurns(i);
            if (const Object* other = map.InTheWay(thing, at[i], turn, 0)) {
                Log::Warning("data/maps/{}.xml: \"{}\" at {} {} stands in \"{}\"", map.plan.Name(), thing.name, at[i].x,
                             at[i].y, other->name);
            }
            map.Put(thing, at[i], turn);
        }
        return 0;
    }
};

// Evenly along a line through points, their x axis along it: fences, hedges, lamps. Templates take turns.
// Where something else stands already, the row has a gap.
struct Line : Copies {
    std::vector<Vec2> points;
    float step = 5;
    float turn = 0;
    float stray = 0;  // up to this far off the line, and turned anyhow

    static void Describe(Fields<Line>& fields) {
        fields.Include<Copies>();
        fields("points", &Line::points).Required();
        fields("step", &Line::step).Range(0.1, 1000);
        fields("turn", &Line::turn);
        fields("stray", &Line::stray);
    }
    int PutCopies(MapBuilder& map) const override {
        std::size_t made = 0;
        for (std::size_t i = 1; i < points.size(); ++i) {
            const Vec2 way = points[i] - points[i - 1];
            const int count = std::max(1, static_cast<int>(std::lround(glm::length(way) / step)));
            const float angle = glm::degrees(std::atan2(-way.y, way.x)) + turn;
            for (int k = 0; k < count; ++k) {
                const float part = (static_cast<float>(k) + 0.5f) / static_cast<float>(count);
                const Vec2 off{map.random.Float(-stray, stray), map.random.Float(-stray, stray)};
                const float own = stray > 0 ? map.random.Float(0, 360) : angle;
                const Object& thing = TakeTurns(made++);
                const Vec2 place = points[i - 1] + way * part + off;
                if (map.HasRoomInRow(thing, place, own, templates)) map.Put(thing, place, own);
                else map.LeaveOut(thing);
            }
        }
        return 0;
    }
};

// One behind the other, each looking at the one before it. Together they just fill the line: a dragon in pieces.
// If they breathe, they do it in a wave from first to last.
struct Chain : Copies {
    std::vector<Vec2> points;

    static void Describe(Fields<Chain>& fields) {
        fields.Include<Copies>();
        fields("points", &Chain::points).Required();
    }
    int PutCopies(MapBuilder& map) const override {
        if (points.empty()) return static_cast<int>(templates.size());
        const auto depthOf = [&](const Ref<Object>& thing) { return map.SizeOf(*thing).y; };
        float depths = 0, length = 0;
        for (const Ref<Object>& thing : templates) depths += depthOf(thing);
        for (std::size_t i = 1; i < points.size(); ++i) length += glm::distance(points[i - 1], points[i]);

        float start = 0;
        for (std::size_t i = 0; i < templates.size(); ++i) {
            const float end = start + depthOf(templates[i]) * length / depths;
            const Vec2 front = PointAt(start), back = PointAt(end), ahead = front - back;
            Object& copy = map.Put(*templates[i], (front + back) / 2.0f, glm::degrees(std::atan2(ahead.x, ahead.y)));
            if (Model* const model = copy.Get<Model>()) model->moment = 1 - static_cast<float>(i % 256) / 255;
            start = end;
        }
        return 0;
    }

private:
    Vec2 PointAt(float distance) const {
        for (std::size_t i = 1; i < points.size(); ++i) {
            const float step = glm::distance(points[i - 1], points[i]);
            if (distance <= step) return glm::mix(points[i - 1], points[i], distance / step);
            distance -= step;
        }
        return points.back();
    }
};

// In rows, as people plant and pile things. Each bed takes the next template.
struct Beds : Copies {
    std::string on;
    std::vector<Vec2> at;  // else anywhere on the kinds `on`
    int beds = 1;
    int columns = 4;
    int rows = 2;
    Vec2 gap{2, 2};  // from one to the next
    float turn = 0;
    Ref<Object> under;    // one unit long and wide, stretched to lie under the whole bed
    float untidy = 0.1f;  // how far things stand off their place, as a part of the gap
    float space = 0.2f;

    static void Describe(Fields<Beds>& fields) {
        fields.Include<Copies>();
        fields("on", &Beds::on);
        fields("at", &Beds::at);
        fields("beds", &Beds::beds).Range(0, 1000);
        fields("columns", &Beds::columns).Range(1, 100);
        fields("rows", &Beds::rows).Range(1, 100);
        fields("gap", &Beds::gap);
        fields("turn", &Beds::turn);
        fields("under", &Beds::under);
        fields("untidy", &Beds::untidy).Range(0, 1);
        fields("space", &Beds::space);
    }
    int PutCopies(MapBuilder& map) const override {
        for (std::size_t i = 0; i < at.size(); ++i) Plant(map, TakeTurns(i), at[i], turn);
        if (!at.empty()) return 0;
        int made = 0;
        for (int round = 0; round < 12 && made < beds; ++round) {
            for (const Vec2 cell : map.Cells(on)) {
                const Vec2 off{map.random.Float(-0.3f, 0.3f), map.random.Float(-0.3f, 0.3f)};
                const Vec2 middle = cell + off * map.plan.cell;
                const float angle = turn + (map.random.Chance(0.5f) ? 90.0f : 0.0f);
                const Object& thing = TakeTurns(made);
                if (!HasRoom(map, thing, middle, angle)) continue;
                Plant(map, thing, middle, angle);
                if (++made == beds) break;
            }
        }
        return (beds - made) * columns * rows;
    }

private:
    Vec2 Size() const { return gap * Vec2(columns, rows); }

    template<class Visit>
    void ForEachPlace(Vec2 middle, float angle, Visit visit) const {
        const float turned = glm::radians(angle);
        const Vec2 along{std::cos(turned), -std::sin(turned)}, across{-along.y, along.x};
        for (int row = 0; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) {
                const Vec2 offset = (Vec2(column, row) - Vec2(columns - 1, rows - 1) / 2.0f) * gap;
                visit(middle + along * offset.x + across * offset.y);
            }
        }
    }
    bool HasRoom(MapBuilder& map, const Object& thing, Vec2 middle, float angle) const {
        bool isFree = !under || !map.InTheWay(*under, middle, angle, space, Size());
        ForEachPlace(middle, angle, [&](Vec2 place) { isFree = isFree && map.IsFree(thing, place, angle, on, space); });
        return isFree;
    }
    void Plant(MapBuilder& map, const Object& thing, Vec2 middle, float angle) const {
        if (under) map.Put(*under, middle, angle, Size());
        ForEachPlace(middle, angle, [&](Vec2 place) {
            const Vec2 off = Vec2(map.random.Float(-untidy, untidy), map.random.Float(-untidy, untidy)) * gap;
            map.Put(thing, place + off, angle + map.random.Float(-untidy, untidy) * 60);
        });
    }
};

// In loose groups that look about: animals, people, mushrooms. With `near`, around copies of those templates.
struct Flocks : Copies {
    std::string on;
    Templates near;
    std::vector<Vec2> at;  // else anywhere
    int flocks = 1;
    int of = 5;
    float gap = 2.5f;  // between neighbours, about
    float space = 0.3f;
    bool isStraight = false;  // stand nearly square to the map, as parked cars and sheds do

    static void Describe(Fields<Flocks>& fields) {
        fields.Include<Copies>();
        fields("on", &Flocks::on).Required();
        fields("near", &Flocks::near);
        fields("at", &Flocks::at);
        fields("flocks", &Flocks::flocks).Range(0, 2000);
        fields("of", &Flocks::of).Range(1, 1000);
        fields("gap", &Flocks::gap).Range(0.1, 100);
        fields("space", &Flocks::space);
        fields("isStraight", &Flocks::isStraight);
    }
    int PutCopies(MapBuilder& map) const override {
        std::vector<MapBuilder::Spot> spots;
        for (const Vec2 place : at) spots.push_back({place, 0});
        for (const Ref<Object>& thing : near) map.AddSpotsOf(*thing, spots);
        const bool isAnywhere = spots.empty();
        if (isAnywhere) {
            for (const Vec2 cell : map.Cells(on)) spots.push_back({cell, 0});
        }
        const int count = at.empty() ? flocks : static_cast<int>(at.size());
        if (spots.empty()) return count * of;

        int missing = 0;
        std::size_t next = 0;
        for (int i = 0; i < count; ++i) {
            int left = of;
            for (int attempt = 0; attempt < 200 && left > 0; ++attempt) {
                const MapBuilder::Spot& spot = spots[next % spots.size()];
                const float angle = map.random.Float(0, 6.28f);
                float distance = isAnywhere ? map.random.Float(0, 0.35f * map.plan.cell) : 0;
                // Beside the thing, and a little further off each time that there was no room.
                if (spot.radius > 0) distance = spot.radius + Reach(of) + 0.5f * static_cast<float>(attempt % 50);
                left -= Gather(map, spot.middle + Vec2(std::cos(angle), std::sin(angle)) * distance, left);
                if (isAnywhere || attempt % 12 == 11) ++next;
            }
            missing += left;
            ++next;
        }
        return missing;
    }

private:
    // How far from its middle the last of so many stands.
    float Reach(int count) const { return gap * 0.6f * std::sqrt(static_cast<float>(count)); }

    // From the middle outwards along a spiral, wherever there is room. Returns how many found some.
    int Gather(MapBuilder& map, Vec2 middle, int count) const {
        constexpr float golden = 2.39996f;
        const float start = map.random.Float(0, 6.28f);
        int made = 0;
        for (int i = 0; i < count * 2 + 6 && made < count; ++i) {
            const float angle = start + golden * static_cast<float>(i);
            const Vec2 off{map.random.Float(-0.2f, 0.2f), map.random.Float(-0.2f, 0.2f)};
            const Vec2 place = middle + Vec2(std::cos(angle), std::sin(angle)) * Reach(i) + off * gap;
            const Object& thing = *templates[map.random.Int(0, static_cast<int>(templates.size()))];
            float turn = map.random.Float(0, 360);
            if (isStraight) turn = std::floor(turn / 90) * 90 + map.random.Float(-6, 6);
            if (!map.IsFree(thing, place, turn, on, space)) continue;
            map.Put(thing, place, turn);
            ++made;
        }
        return made;
    }
};

}

void RegisterMaps() {
    AssetTypes::Add<MapPlan>("MapPlan");
    ComponentTypes::Add<Map>("Map");

    RecordTypes<MapThings>::Add<Place>("place");
    RecordTypes<MapThings>::Add<Line>("line");
    RecordTypes<MapThings>::Add<Chain>("chain");
    RecordTypes<MapThings>::Add<Beds>("beds");
    RecordTypes<MapThings>::Add<Flocks>("flocks");
}

}
