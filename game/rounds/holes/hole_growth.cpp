/*
 * Turns a level into a scale, and carries a hole's scale towards a target frame by frame until it
 * is close or the hole is gone.
 */
#include "game/rounds/holes/hole_growth.h"

#include "engine/maths/smoothing.h"
#include "engine/time/time.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"

namespace game::rounds {

float HoleGrowth::SizeOfLevel(int level) {
    const GameController& place = *LocalInformation::round.place;
    return place.levelsLimits.at(level) * (level > 0 ? place.holeSizeUpKoef : 1);
}

engine::Routine HoleGrowth::LevelUpPlayer(engine::Ref<IEatable> hole, float scale, float targetSize) {
    constexpr float closeEnough = 0.1f;
    // Starts from rest in each run and lasts through its waits.
    float velocity = 0;
    while (hole) {
        scale = engine::Smoothed(scale, targetSize, velocity, 1, engine::Time::FrameTime());
        engine::Transform& transform = hole->getTransform();
        transform.SetLocalScale(scale);
        // Keeps the hole at height 0 of its parent while it grows.
        transform.SetLocalPosition(transform.LocalPosition() * engine::Vec3(1, 0, 1));
        // The rest isn't added: on the way from 1 to 3 it may end at 2.91.
        if (std::abs(scale - targetSize) < closeEnough) co_return;
        co_await engine::EndOfFrame();
    }
}

}
