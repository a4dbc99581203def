/*
 * Turns the fields read for a map into a grid of signs, rounded bands, a ground mesh and the
 * things that stand on it. OnLoaded has to run first: it fills in what comes from `like`, splits
 * the plan into rows and prepares the bands, and the lookups by place or cell rest on that. Ground
 * and things can both be made ahead, the mesh by a job and the things one group per call. The
 * matching Take function finishes what was begun, or does the whole work at once if nothing was.
 * Work under way is kept in mutable members, which Take empties, so the next request starts
 * afresh.
 */
#include "engine/maps/map_plan.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/jobs/jobs.h"
#include "engine/log/log.h"
#include "engine/maps/ground.h"
#include "engine/maps/map_builder.h"
#include "engine/scenes/scenes.h"

namespace engine {

void GroundKind::Describe(Fields<GroundKind>& fields) {
    fields("sign", &GroundKind::sign).Required();
    fields("color", &GroundKind::color).Required();
    fields("edge", &GroundKind::edge);
    fields("edgeWidth", &GroundKind::edgeWidth).Range(0, 100);
    fields("patches", &GroundKind::patches);
}

// The line, its bounds and the stretches are not read here: OnLoaded derives them from `points`,
// `isClosed` and `bend`, and must run again if one of these changes.
void GroundBand::Describe(Fields<GroundBand>& fields) {
    fields("points", &GroundBand::points).Required();
    fields("isClosed", &GroundBand::isClosed);
    fields("width", &GroundBand::width).Range(0, 1000);
    fields("bend", &GroundBand::bend).Range(0, 1000);
    fields("color", &GroundBand::color).Required();
    fields("edge", &GroundBand::edge);
    fields("edgeWidth", &GroundBand::edgeWidth).Range(0, 100);
    fields("dashes", &GroundBand::dashes);
    fields("dashLength", &GroundBand::dashLength).Range(0.1, 100);
    fields("dashWidth", &GroundBand::dashWidth).Range(0.1, 100);
    fields("isRaised", &GroundBand::isRaised);
}

void GroundBand::OnLoaded() {
    constexpr int steps = 6;
    const std::size_t count = points.size();
    // A band taken over from another plan may bring its line along, so the old one goes first.
    line.clear();
    for (std::size_t i = 0; i < count; ++i) {
        const Vec2 corner = points[i];
        if (!isClosed && (i == 0 || i == count - 1)) {
            line.push_back(corner);
            continue;
        }
        const Vec2 before = points[(i + count - 1) % count] - corner, after = points[(i + 1) % count] - corner;
        // No corner takes more than half of the way to a neighbour, so two curves on one side
        // cannot overlap. With a bend of 6 and neighbours 10 and 8 away, the cut is min(6, 5, 4) =
        // 4.
        const float cut = std::min({bend, glm::length(before) / 2, glm::length(after) / 2});
        const Vec2 start = corner + Normalized(before) * cut, end = corner + Normalized(after) * cut;
        for (int k = 0; k <= steps; ++k) {
            const float part = static_cast<float>(k) / steps;
            // Mixing two mixes gives a quadratic curve that leaves and arrives along the two
            // sides. With the corner at 0 0, start 4 0 and end 0 4, its middle point is 1 1.
            line.push_back(glm::mix(glm::mix(start, corner, part), glm::mix(corner, end, part), part));
        }
    }
    if (isClosed && !line.empty()) line.push_back(line.front());
    constexpr std::size_t longest = 8;  // steps of a stretch
    stretches.clear();
    // Neighbouring stretches share a point, so that no segment between them is lost: 20 points
    // give 0 to 8, 8 to 16 and 16 to 19. A line of a single point gets no stretch, and so Reaches
    // is false everywhere for it.
    for (std::size_t first = 0; first + 1 < line.size(); first += longest) {
        Stretch& stretch = stretches.emplace_back(first, std::min(first + longest, line.size() - 1), line[first], line[first]);
        for (std::size_t i = first; i <= stretch.last; ++i) {
            stretch.lowest = glm::min(stretch.lowest, line[i]);
            stretch.highest = glm::max(stretch.highest, line[i]);
        }
    }
    lowest = highest = line.empty() ? Vec2(0) : line.front();
    for (const Stretch& stretch : stretches) {
        lowest = glm::min(lowest, stretch.lowest);
        highest = glm::max(highest, stretch.highest);
    }
}

// Tests the box of the whole line first, then that of each stretch, and measures the distance to
// segments only where both are near. A place exactly at the reach does not count.
bool GroundBand::Reaches(Vec2 place, float space) const {
    const float reach = width / 2 + edgeWidth + space;
    const auto isFar = [&](Vec2 low, Vec2 high) {
        return glm::any(glm::lessThan(place, low - reach)) || glm::any(glm::greaterThan(place, high + reach));
    };
    if (isFar(lowest, highest)) return false;
    return std::ranges::any_of(stretches, [&](const Stretch& stretch) {
        if (isFar(stretch.lowest, stretch.highest)) return false;
        for (std::size_t i = stretch.first + 1; i <= stretch.last; ++i) {
            const Vec2 way = line[i] - line[i - 1], offset = place - line[i - 1];
            // The lower limit is for segments of no length, which arise where two curves meet
            // halfway along a side; it prevents a division by zero.
            const float part = glm::clamp(glm::dot(offset, way) / std::max(glm::dot(way, way), 1e-6f), 0.0f, 1.0f);
            const Vec2 gap = offset - way * part;
            if (glm::dot(gap, gap) < reach * reach) return true;
        }
        return false;
    });
}

void GroundRidges::Describe(Fields<GroundRidges>& fields) {
    fields("on", &GroundRidges::on).Required();
    fields("color", &GroundRidges::color).Required();
    fields("top", &GroundRidges::top);
    fields("gap", &GroundRidges::gap).Range(0.5, 100);
    fields("width", &GroundRidges::width).Range(0, 100);
    fields("height", &GroundRidges::height).Range(0, 100);
    fields("isAcross", &GroundRidges::isAcross);
}

void GroundTufts::Describe(Fields<GroundTufts>& fields) {
    fields("on", &GroundTufts::on).Required();
    fields("color", &GroundTufts::color).Required();
    fields("each", &GroundTufts::each).Range(1, 100000);
    fields("height", &GroundTufts::height).Range(0, 100);
    fields("width", &GroundTufts::width).Range(0, 100);
    fields("blades", &GroundTufts::blades).Range(1, 20);
}

void MapPlan::Describe(Fields<MapPlan>& fields) {
    fields("cell", &MapPlan::cell).Range(1, 1000);
    fields("seed", &MapPlan::seed);
    fields("beyond", &MapPlan::beyond).Range(0, 2000);
    fields("haze", &MapPlan::haze).Range(0, 1);
    fields("border", &MapPlan::border);
    fields("like", &MapPlan::like);
    fields("plan", &MapPlan::plan);
    fields("kinds", &MapPlan::kinds);
    fields("bands", &MapPlan::bands);
    fields("ridges", &MapPlan::ridges);
    fields("tufts", &MapPlan::tufts);
    fields("variety", &MapPlan::variety).Range(0, 1);
    fields("clearings", &MapPlan::clearings);
    fields("clearingRadius", &MapPlan::clearingRadius).Range(0, 1000);
    fields("largestInClearing", &MapPlan::largestInClearing).Range(0, 1000);
    fields("spared", &MapPlan::spared);
    fields("largestHole", &MapPlan::largestHole).Range(0, 1000);
    fields("built", &MapPlan::built);
    fields("things", &MapPlan::things);
    fields("scenery", &MapPlan::scenery);
}

// Looks at the rows and not at the text, so it must come after OnLoaded. A plan that has its text
// from `like` passes.
void MapPlan::Validate(std::vector<std::string>& problems) const {
    if (rows.empty()) problems.push_back("It has no plan");
}

// Cell, beyond, haze, border and largestHole are overwritten even if this plan names its own; plan
// text and clearings are taken only where it has none. Of two kinds with the same sign its own
// wins. The other plan must have been through OnLoaded for what it inherits itself to come along.
void MapPlan::TakeGroundOf(const MapPlan& other) {
    const auto join = [](auto& own, const auto& theirs, auto place) { own.insert(place, theirs.begin(), theirs.end()); };
    cell = other.cell;
    beyond = other.beyond;
    haze = other.haze;
    border = other.border;
    largestHole = other.largestHole;
    if (plan.empty()) plan = other.plan;
    if (clearings.empty()) clearings = other.clearings;
    for (const GroundKind& kind : other.kinds) {
        if (std::ranges::find(kinds, kind.sign, &GroundKind::sign) == kinds.end()) kinds.push_back(kind);
    }
    join(bands, other.bands, bands.begin());  // later ones lie on top
    join(ridges, other.ridges, ridges.end());
    join(tufts, other.tufts, tufts.end());
}

const Palette& MapPlan::Colors() const {
    if (colors) return *colors;  // each thing asks
    const Palette* const own = Resources::Load<Palette>(Name() + "/colors");
    // Without colours of its own a plan asks the one it is like, which may pass the question on in
    // turn. The answer is kept, so later calls load nothing.
    return *(colors = own || !like ? &Palette::For(Name() + "/") : &like->Colors());
}

// Holds references to plan and palette, so both must outlive the job. The palette is looked up in
// the constructor, on the caller's side, since Colors() writes to the plan.
class MapPlan::GroundMaking final : public Job {
public:
    explicit GroundMaking(const MapPlan& plan) : plan(plan), colors(plan.Colors()) {}
    std::shared_ptr<const Mesh> mesh;

private:
    void Work() override { mesh = std::make_shared<const Mesh>(MakeGround(plan, colors)); }

    const MapPlan& plan;
    const Palette& colors;
};

void MapPlan::GetGroundReady() const {
    if (!groundMaking) Jobs::Add(groundMaking = std::make_shared<GroundMaking>(*this));
}

std::shared_ptr<const Mesh> MapPlan::TakeGround() const {
    const std::shared_ptr<GroundMaking> making = std::exchange(groundMaking, nullptr);
    if (making) making->Finish();
    // Makes the mesh here if nobody asked for it before, or if the job left none.
    return making && making->mesh ? making->mesh : std::make_shared<const Mesh>(MakeGround(*this, Colors()));
}

void MapPlan::AddShared(Things MapPlan::*shared, std::vector<const MapThings*>& all) const {
    // The plan it is like comes first, so along a chain the most basic plan's things are put
    // before those of its variants.
    if (like) like->AddShared(shared, all);
    for (const auto& each : this->*shared) all.push_back(each.get());
}

// The order decides the result: what is put earlier takes the room, and all draw on the same
// random numbers. The `things` of a `like` plan are left out.
std::vector<const MapThings*> MapPlan::AllThings() const {
    std::vector<const MapThings*> all;
    AddShared(&MapPlan::built, all);
    for (const auto& each : things) all.push_back(each.get());
    AddShared(&MapPlan::scenery, all);
    return all;
}

void MapPlan::PutThings(MapBuilder& map) const {
    for (const MapThings* const each : AllThings()) each->PutInto(map);
}

// Puts the things group by group below a root that waits, and owns that root until Take hands it
// over. It is not copyable, as two copies would destroy the same root.
class MapPlan::ThingsMaking {
public:
    explicit ThingsMaking(const MapPlan& plan) : root(&Waiting()), builder(plan, *root), all(plan.AllThings()) {}
    ThingsMaking(const ThingsMaking&) = delete;
    ~ThingsMaking() { Destroy(root.Get()); }

    // Tells whether more are left after this one: three groups give true, true, false. Further
    // calls put nothing and return false.
    bool PutNext() {
        if (next < all.size()) all[next++]->PutInto(builder);
        return next < all.size();
    }
    Object& Take() {
        while (PutNext()) {}
        // Emptying `root` keeps the destructor from destroying what was handed over. Take itself
        // does not make it active.
        return *std::exchange(root, nullptr);
    }
    // If begun at change 5, it is still awaited at 5 and 6, and no longer at 7.
    bool IsAwaited() const { return root && scene >= Scenes::Changes() - 1; }  // a comic may come first

private:
    static Object& Waiting() {
        Object& root = Object::Create("Things");
        root.SetActive(false);
        root.KeepAcrossLoads();
        return root;
    }

    // Must stay declared before `builder`, whose constructor is given the object: members are
    // initialised in this order.
    Ref<Object> root;
    MapBuilder builder;
    std::vector<const MapThings*> all;
    std::size_t next = 0;
    int scene = Scenes::Changes();
};

bool MapPlan::GetMoreThingsReady() const {
    if (!thingsMaking) thingsMaking = std::make_shared<ThingsMaking>(*this);
    return thingsMaking->PutNext();
}

Object& MapPlan::TakeThings() const {
    const std::shared_ptr<ThingsMaking> making = std::exchange(thingsMaking, nullptr);
    // The temporary dies at the end of this line, but the object lives on, because Take has
    // emptied its root.
    return making ? making->Take() : ThingsMaking(*this).Take();
}

// Another place was shown than the one that was to come.
void MapPlan::LetGoOfUnused() {
    // This is the owner, so letting go also destroys the root of what was put so far.
    if (thingsMaking && !thingsMaking->IsAwaited()) thingsMaking = nullptr;
}

std::vector<const Object*> MapPlan::Templates() const {
    std::vector<const Object*> templates;
    const auto add = [&](const Things& part) {
        for (const auto& each : part) each->AddTemplatesTo(templates);
    };
    // Follows the whole chain for what is shared, but adds only this plan's own `things`, as
    // AllThings does. A template used twice is listed twice.
    for (const MapPlan* shared = this; shared; shared = shared->like) {
        add(shared->built);
        add(shared->scenery);
    }
    add(things);
    return templates;
}

void MapPlan::OnLoaded() {
    // Has to come first: the text, bands and kinds used below may be the other plan's.
    if (like) TakeGroundOf(*like);
    for (std::string_view left = plan; !left.empty();) rows.emplace_back(NextPart(left, '\n'));
    for (GroundBand& band : bands) band.OnLoaded();
    for (const std::string& row : rows) {
        columns = std::max(columns, static_cast<int>(row.size()));
        for (const char sign : row) {
            const auto means = [sign](const GroundKind& kind) { return kind.sign == std::string_view(&sign, 1); };
            if (std::any_of(kinds.begin(), kinds.end(), means)) continue;
            Log::Error("data/maps/{}.xml: no kind of ground has the sign {}; it is drawn as the first kind", Name(), sign);
            // Adding the kind also means that each unknown sign is reported once, and that every
            // sign in the rows has a kind afterwards.
            kinds.push_back(kinds.empty() ? GroundKind{} : kinds.front());
            kinds.back().sign = sign;
        }
    }
}

char MapPlan::Sign(int column, int row) const {
    // Rows may differ in length; what a short one lacks counts as outside, like all beyond the
    // plan.
    if (row < 0 || row >= Rows() || column < 0 || column >= static_cast<int>(rows[row].size())) return outside;
    return rows[row][column];
}

Vec2 MapPlan::CellMiddle(int column, int row) const {
    // Rows count southwards while y grows northwards, hence the minus. With 5 columns, 3 rows and
    // a cell of 18, column 0 in row 0 lies at -36 18, and column 4 in row 2 at 36 -18.
    return (Vec2(column, -row) + Vec2(1 - Columns(), Rows() - 1) / 2.0f) * cell;
}

float MapPlan::Blend::PartOf(char sign) const {
    float part = 0;
    for (int i = 0; i < 4; ++i) {
        if (signs[i] == sign) part += parts[i];
    }
    return part;
}

MapPlan::Blend MapPlan::BlendAt(Vec2 place) const {
    // Waves in the place looked up make borders wander, a fifth of a cell to either side.
    const Vec2 wave{std::sin(place.y * 0.13f + 1) + std::sin(place.y * 0.31f),
                    std::sin(place.x * 0.11f) + std::sin(place.x * 0.29f + 2)};
    // Apart from the wave this undoes CellMiddle: whole numbers are the middles of cells, so -36
    // 18 in that example gives 0 0.
    const Vec2 inCells = (place + wave * (cell * 0.08f)) / cell * Vec2(1, -1) + Vec2(Columns() - 1, Rows() - 1) / 2.0f;
    // Rounds down, not towards zero, so that the parts stay between 0 and 1 west and north of the
    // first cell too: -0.3 becomes cell -1 and part 0.7.
    const Vec2 first = glm::floor(inCells);
    const Vec2 part = inCells - first;
    const int column = static_cast<int>(first.x), row = static_cast<int>(first.y);
    // The four weights add up to 1. A part of 0.25 0.5 gives 0.375, 0.125, 0.375 and 0.125.
    return {{Sign(column, row), Sign(column + 1, row), Sign(column, row + 1), Sign(column + 1, row + 1)},
            {(1 - part.x) * (1 - part.y), part.x * (1 - part.y), (1 - part.x) * part.y, part.x * part.y}};
}

// Compares sums by sign, not single cells: with weights 0.36, 0.24, 0.24 and 0.16 and the signs g,
// w, w, w, the answer is w with 0.64. On a tie the sign that comes first stays.
char MapPlan::SignAt(Vec2 place) const {
    const Blend blend = BlendAt(place);
    char best = outside;
    float most = -1;
    for (const char sign : blend.signs) {
        if (const float part = blend.PartOf(sign); part > most) {
            best = sign;
            most = part;
        }
    }
    return best;
}

bool MapPlan::IsOnBand(Vec2 place, float space) const {
    return std::any_of(bands.begin(), bands.end(), [&](const GroundBand& band) { return band.Reaches(place, space); });
}

}
