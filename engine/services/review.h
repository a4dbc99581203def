#pragma once

#include "engine/services/service.h"

namespace engine {

// The store's own form for rating the game. After an error, callers open the store page instead.
class Review : public Service<Review> {
public:
    static std::shared_ptr<Review> MakeLocal();

    virtual void Request(ServiceAnswer answer) = 0;
    // After a request. The answer comes when the form is closed, and never tells whether the player has rated.
    virtual void Launch(ServiceAnswer answer) = 0;
};

}
