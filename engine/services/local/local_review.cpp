/*
 * Answers review requests without showing a form. A Request that works sets a flag when its answer
 * comes, and Launch uses it up, so a Launch before that answer gets "not requested".
 */
#include "engine/services/local/local_review.h"

namespace engine {

std::shared_ptr<Review> Review::MakeLocal() { return std::make_shared<LocalReview>(); }

void LocalReview::Request(ServiceAnswer answer) {
    const Conduct conduct = Begin("Request");
    Later([this, conduct, answer = std::move(answer)] {
        isRequested = conduct == Conduct::Works;
        answer(ErrorOf(conduct));
    });
}

void LocalReview::Launch(ServiceAnswer answer) {
    const Conduct conduct = Begin("Launch");
    // The flag is cleared even if the launch then fails; another try needs a new Request.
    const std::string error = std::exchange(isRequested, false) ? ErrorOf(conduct) : "not requested";
    Later([error, answer = std::move(answer)] { answer(error); });
}

}
