#include "game/rounds/holes/too_large.h"

#include "engine/interface/text.h"
#include "engine/objects/object.h"
#include "engine/physics/collider.h"
#include "engine/time/time.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

void TooLarge::Describe(engine::Fields<TooLarge>& fields) {
    fields.Include<WorldText>();
    fields("patience", &TooLarge::patience).Range(0, 10);
}

void TooLarge::OnPhysicsStep() {
    const int level = LevelAbove();
    waited = level < 0 ? 0 : waited + engine::Time::FrameTime();
    const int shown = waited > patience ? level : -1;
    if (shown == shownLevel) return;
    shownLevel = shown;
    engine::Text* const words = shown >= 0 ? Shown() : nullptr;
    if (words) words->SetParameter("$", std::to_string(shown + 1));
    ShowPart("Sign", shown >= 0);
}

int TooLarge::LevelAbove() {
    constexpr float highest = 100;
    const engine::Vec3 middle = transform.Position() * engine::Vec3(1, 0, 1);
    engine::Physics::RayCastAll(middle + engine::up * highest, -engine::up, highest, hits);
    for (const engine::RayHit& hit : hits) {
        const auto* const food = hit.collider->object.Get<ObjScore>();
        if (food && food->isActive && food->foodLevel > LocalInformation::round.playerLevel()) return food->foodLevel;
    }
    return -1;
}

}
