#include "game/saving/save_service.h"

#include "engine/application/shared_state.h"
#include "engine/storage/preferences.h"

namespace game::saving {

namespace {

engine::SharedState<std::unique_ptr<SaveHandler>> handler;

std::unique_ptr<SaveHandler> MakeHandler() {
    static engine::FileStore& store = engine::FileStore::Make("SaveService.SaveDirectory", [] {
        if (handler) (*handler)->SaveChanged();
    });
    const SaveParameters defaults;
    const SaveParameters* const authored = engine::Resources::Load<SaveParameters>("SaveParameters");
    const SaveParameters& parameters = authored ? *authored : defaults;
    return std::make_unique<SaveHandler>(store, parameters.rootDirectory, parameters.versionLabel);
}

engine::Task<> SaveAtFrameEnd() {
    co_await engine::EndOfFrame();
    SaveService::SaveNow();
    engine::Preferences::Flush();
}

}

void SaveService::SaveWithFrame() { SaveAtFrameEnd(); }

SaveHandler& SaveService::Handler() {
    if (!*handler) *handler = MakeHandler();
    return **handler;
}

}
