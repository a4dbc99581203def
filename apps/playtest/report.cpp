#include "apps/playtest/report.h"

#include "apps/playtest/script.h"
#include "engine/drawing/world_drawing.h"
#include "engine/objects/lifecycle.h"
#include "engine/physics/physics.h"
#include "engine/scenes/scenes.h"
#include "engine/time/time.h"

namespace playtest {

Report DescribeGame() {
    Report report;
    report["scene"] = engine::Scenes::Current().name;
    report["time"] = {{"game", engine::Time::Game()}, {"real", engine::Time::Real()}, {"scale", engine::Time::Scale()}};
    report["texts"] = Report::array();
    report["buttons"] = Report::object();
    const engine::DrawingStatistics drawn = engine::WorldDrawing::LastFrame();
    report["frame"] = {{"drawCalls", drawn.drawCalls},
                       {"objects", engine::Lifecycle::LivingObjects()},
                       {"bodiesMoving", engine::Physics::MovingBodies()},
                       {"cpuMs", drawn.cpuMs}};
    return report;
}

engine::Vec2 PlaceOfButton(const std::string& target) { throw Failure("there is no button " + target); }

}
