#include <fstream>
#include <sstream>

#include "engine/data/data_file.h"
#include "tests/framework/example/garden_context.h"
#include "tests/framework/support/project_world.h"

namespace {

std::string Read(const std::filesystem::path& path) {
    std::ostringstream text;
    text << std::ifstream(engine::DataFile::Folder().parent_path() / path).rdbuf();
    return text.str();
}

}

TEST_CASE("The example in docs/framework.md is this one, and it runs") {
    const std::string page = Read("docs/framework.md");
    for (const char* const file : {"garden_model.h", "bee_controller.h", "bee_controller.cpp", "garden_context.h"}) {
        CAPTURE(file);
        const std::string text = Read(std::filesystem::path("tests/framework/example") / file);
        CHECK_FALSE(text.empty());
        CHECK(page.find(text.substr(text.find("\n\n") + 2)) != std::string::npos);
    }

    ProjectWorld world;
    ProjectWorld::Place<GardenContext>("GardenContext");
    world.Frames(1);
    framework::ProjectContext::data.Get<GardenModel>()->flowers.Set(5);
    CHECK(world.log.empty());
}
