/*
 * Watches what stands over the player's pit and doesn't fit, and shows a sign about it. Each
 * physics step Choose casts rays down to find such a thing, AdviceOn works out the level it needs,
 * and OnPhysicsStep changes the sign once there has been advice for longer than patience. Sign and
 * OnScreen read the advice that is shown, not the one still waiting.
 */
#include "game/rounds/holes/too_large.h"

#include "engine/interface/rectangle.h"
#include "engine/interface/text.h"
#include "engine/objects/object.h"
#include "engine/physics/collider.h"
#include "engine/physics/opening.h"
#include "engine/time/time.h"
#include "game/boosters/boosters_controller.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/hole_growth.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"

namespace game::rounds {

void TooLarge::Describe(engine::Fields<TooLarge>& fields) {
    fields.Include<WorldText>();
    fields("patience", &TooLarge::patience).Range(0, 10);
}

void TooLarge::OnPhysicsStep() {
    const Advice advice = Choose();
    // Only a step without advice sets the clock back. Going from one large thing straight to
    // another keeps it running, and the sign changes at once.
    waited = advice.part ? waited + engine::Time::FrameTime() : 0;
    const Advice next = waited > patience ? advice : Advice();
    if (next == shown) return;
    // The old part is hidden while shown still names it; Sign below needs the new one.
    if (shown.part) ShowPart(shown.part, false);
    shown = next;
    if (!shown.part) return;
    ShowPart(shown.part, true);
    // Levels count from 0 here and from 1 on the sign: level 4 is written as 5.
    if (const engine::Object* const sign = Sign()) sign->GetBelow<engine::Text>()->SetParameter("$", std::to_string(shown.level + 1));
}

engine::Object* TooLarge::Sign() {
    const engine::Object* const label = shown.part ? Label() : nullptr;
    return label ? label->Find(shown.part) : nullptr;
}

engine::Area TooLarge::OnScreen() {
    const engine::Object* const sign = Sign();
    return sign ? sign->Get<engine::Rectangle>()->OnScreen() : engine::Area();
}

TooLarge::Advice TooLarge::Choose() {
    constexpr float highest = 100;
    constexpr engine::Vec3 flat(1, 0, 1);
    // The middle comes first, and the first spot with advice wins. The others lie half a radius
    // out, to catch things that leave the middle free.
    constexpr engine::Vec3 spots[] = {{0, 0, 0}, {0, 0, -0.5f}, {0.5f, 0, 0}, {0, 0, 0.5f}, {-0.5f, 0, 0}};  // in radii
    const float radius = object.Get<engine::Opening>()->Radius();
    const engine::Vec3 middle = transform.Position() * flat;
    for (const engine::Vec3 spot : spots) {
        engine::Physics::RayCastAll(middle + spot * radius + engine::up * highest, -engine::up, highest, hits);
        for (const engine::RayHit& hit : hits) {
            const auto* const food = hit.collider->object.Get<ObjScore>();
            if (!food || !food->isActive || !food->physics.Stands()) continue;
            // Under the middle of the pit whatever is hit counts; at the other spots its own
            // middle has to be over the pit, so that a thing that only reaches in at the edge
            // gives no sign.
            const bool isOverPit = spot == engine::Vec3(0) || glm::distance(middle, food->physics.Middle() * flat) < radius;
            if (const Advice advice = isOverPit ? AdviceOn(*food) : Advice(); advice.part) return advice;
        }
    }
    return {};
}

TooLarge::Advice TooLarge::AdviceOn(const ObjScore& food) const {
    const float perSize = object.Get<engine::Opening>()->radiusPerScale * boosters::BoostersController::SizeKoef();
    const auto radiusAt = [&](int level) { return perSize * HoleGrowth::SizeOfLevel(level); };
    const int own = LocalInformation::round.playerLevel();
    const int last = static_cast<int>(LocalInformation::round.place->levelsLimits.size()) - 1;
    const float needed = food.physics.PitBelowMiddle();
    if (needed <= radiusAt(own)) return {};
    // Takes the first level above his own that is wide enough: if 3 is needed and the next levels
    // give 2.5, 2.9 and 3.2, it is the third of them. The search ends at the last level even if
    // that is still too narrow.
    int level = own + 1;
    while (level < last && radiusAt(level) < needed) ++level;
    return {radiusAt(own) >= food.physics.PitBelowEnd() ? "Almost" : "Sign", level};
}

}
