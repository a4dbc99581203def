#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/record_types.h"
#include "engine/data/resources.h"
#include "engine/models/mesh.h"
#include "engine/models/palette.h"

namespace engine {

class MapBuilder;

// What one sign of the plan means for the ground.
struct GroundKind {
    std::string sign;
    Paint color;
    Paint edge;          // a band along its border, such as a shore; none without a colour
    float edgeWidth = 2;  // world units
    Paint patches;       // large, soft-edged ones of another shade

    static void Describe(Fields<GroundKind>& fields);
};

// A band through points, its corners rounded: a road, a path, a brook. Things strewn by the plan keep off it.
struct GroundBand {
    std::vector<Vec2> points;
    bool isClosed = false;
    float width = 4;
    float bend = 6;  // radius of the corners
    Paint color;
    Paint edge;
    float edgeWidth = 0;
    Paint dashes;    // along the middle
    float dashLength = 3;
    float dashWidth = 0.6f;  // wide and short ones are the sleepers of a railway
    bool isRaised = false;   // also lies on flat things that are no higher than 0.01

    std::vector<Vec2> line;  // the points with the corners rounded
    Vec2 lowest{0}, highest{0};  // of the line
    struct Stretch {
        std::size_t first, last;  // points of the line
        Vec2 lowest, highest;     // of them
    };
    std::vector<Stretch> stretches;  // so that a place is compared with those near it alone

    void OnLoaded();
    bool Reaches(Vec2 place, float space) const;  // whether the band comes nearer than this

    static void Describe(Fields<GroundBand>& fields);
};

// Low ridges side by side on all ground of one kind: wheat, furrows, mown grass.
struct GroundRidges {
    std::string on;
    Paint color;
    Paint top;
    float gap = 3;  // from one to the next
    float width = 2;
    float height = 0.5f;
    bool isAcross = false;  // along z instead of x

    static void Describe(Fields<GroundRidges>& fields);
};

// Blades of grass and the like, for the eye only: holes cut them away with the ground.
struct GroundTufts {
    std::string on;
    Paint color;
    float each = 60;    // square units of ground for one tuft
    float height = 1;
    float width = 0.5f;  // of one blade
    int blades = 3;

    static void Describe(Fields<GroundTufts>& fields);
};

// Puts things onto the map, made from templates.
class MapThings {
public:
    virtual ~MapThings() = default;
    virtual void PutInto(MapBuilder& map) const = 0;
    virtual void AddTemplatesTo(std::vector<const Object*>&) const {}
};

// A place drawn as a plan, data/maps/NAME.xml: a sign for each cell, what the signs mean, and what stands where.
//
//     <MapPlan cell="18" seed="3">
//         <plan>
//             tt..
//             t.ww
//         </plan>
//         <kinds> <kind sign="." color="grass"/> ... </kinds>
//         <things> <flock template="farm/duck" on="w" flocks="4" of="5"/> ... </things>
//     </MapPlan>
//
// The ways to put things stand in map_things.cpp. Where they need chance, it comes from the seed.
//
// The same place at another hour is a plan that is `like` the first: <MapPlan like="town"> has its ground, what is built
// there and the scenery around it, and only names what differs.
struct MapPlan : Asset {
    static constexpr const char* folder = "maps";
    static constexpr char outside = '#';  // the sign of all ground beyond the plan

    float cell = 18;
    int seed = 1;
    float beyond = 0;  // how far the ground goes on around the plan
    float haze = 0.45f;  // how pale all is there: nobody can eat it
    Paint border;       // a line where the plan ends, for ground that would go over into its own paler shade
    std::string plan;
    std::vector<GroundKind> kinds;
    std::vector<GroundBand> bands;
    std::vector<GroundRidges> ridges;
    std::vector<GroundTufts> tufts;
    float variety = 0.1f;  // how much things of one template differ in their colour
    // Around these points chance puts only small things: the nearer, the smaller.
    std::vector<Vec2> clearings;
    float clearingRadius = 20;
    float largestInClearing = 3.5f;  // at its edge
    std::vector<Vec2> spared;  // chance puts nothing large near them, as something is to be seen there
    float largestHole = 31.5f;  // its radius: chance puts nothing deeper into corners than such a hole gets
    using Things = std::vector<std::unique_ptr<MapThings>>;
    Things built;    // stands there before all else, also in plans like this one
    Things things;   // only here
    Things scenery;  // around it, and in plans like this one
    const MapPlan* like = nullptr;

    static void Describe(Fields<MapPlan>& fields);
    void OnLoaded() override;
    void Validate(std::vector<std::string>& problems) const override;
    void LetGoOfUnused() override;

    // The plan's middle is the origin, its first row the northernmost.
    int Columns() const { return columns; }
    int Rows() const { return static_cast<int>(rows.size()); }
    Vec2 Size() const { return Vec2(Columns(), Rows()) * cell; }
    // Of the folder of models that has the map's name: they paint its ground and all that stands on it.
    const Palette& Colors() const;
    // The ground's mesh, for one who shows it. If somebody has said before that it will be needed, a worker has made it.
    std::shared_ptr<const Mesh> TakeGround() const;
    void GetGroundReady() const;
    void PutThings(MapBuilder& map) const;
    // The things below an object of their own, for the place that they stand on. If somebody has said before that they will be
    // needed, they are there already; until then they get no call.
    Object& TakeThings() const;
    bool GetMoreThingsReady() const;               // the next kind; false: there are no more
    std::vector<const Object*> Templates() const;  // of all that it puts
    char Sign(int column, int row) const;
    Vec2 CellMiddle(int column, int row) const;

    // How much of each kind is at a place: the four cells around it, blended. Borders run where two are equal.
    struct Blend {
        char signs[4];
        float parts[4];
        float PartOf(char sign) const;
    };
    Blend BlendAt(Vec2 place) const;
    char SignAt(Vec2 place) const;
    // Whether a band comes nearer than this.
    bool IsOnBand(Vec2 place, float space) const;

private:
    class GroundMaking;
    class ThingsMaking;

    void TakeGroundOf(const MapPlan& other);
    void AddShared(Things MapPlan::*shared, std::vector<const MapThings*>& all) const;
    std::vector<const MapThings*> AllThings() const;  // in their order

    std::vector<std::string> rows;
    int columns = 0;
    mutable const Palette* colors = nullptr;  // once somebody has asked
    mutable std::shared_ptr<GroundMaking> groundMaking;
    mutable std::shared_ptr<ThingsMaking> thingsMaking;
};

}
