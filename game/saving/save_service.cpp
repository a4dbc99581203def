/*
 * Makes the one SaveHandler on first use and hands it to the static calls of SaveService. The
 * folder comes from the authored parameters, or from the defaults without them.
 */
#include "game/saving/save_service.h"

#include "engine/application/shared_state.h"

namespace game::saving {

namespace {

engine::SharedState<std::unique_ptr<SaveHandler>> handler;

std::unique_ptr<SaveHandler> MakeHandler() {
    const auto handOver = [] {
        // The store may outlive or precede the handler, so this checks that there is one to
        // collect changes from.
        if (handler) (*handler)->SaveChanged();
    };
    static engine::FileStore& store = engine::FileStore::Make("SaveService.SaveDirectory", handOver, engine::FileStore::Kept::Together);
    const SaveParameters defaults;
    const SaveParameters* const authored = engine::Resources::Load<SaveParameters>("SaveParameters");
    const SaveParameters& parameters = authored ? *authored : defaults;
    return std::make_unique<SaveHandler>(store, parameters.rootDirectory, parameters.versionLabel);
}

}

SaveHandler& SaveService::Handler() {
    if (!*handler) *handler = MakeHandler();
    return **handler;
}

}
