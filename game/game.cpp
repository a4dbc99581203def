#include "game/game.h"

#include "engine/application/application.h"
#include "engine/scenes/scenes.h"

namespace game {

void Start() {
    engine::Application::Start();
    engine::Scenes::Load(0);
}

void Stop() {
    engine::Application::Quit();
    engine::Application::Stop();
}

}
