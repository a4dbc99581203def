#pragma once

#include "engine/services/service.h"

namespace engine {

// Leads out of the game: to web pages, to a mail that only has to be sent, to the game's page in the store.
class Links : public Service<Links> {
public:
    static std::shared_ptr<Links> MakeLocal();

    // http, https and mailto. Anything else is refused with a warning: some addresses come from a server.
    virtual void Open(std::string address) = 0;
    virtual void OpenStorePage() = 0;
};

}
