#include "engine/services/local/local_review.h"

#include "engine/objects/object.h"

namespace engine {

std::shared_ptr<Review> Review::MakeLocal() { return std::make_shared<LocalReview>(); }

void LocalReview::Settings::Describe(Fields<Settings>& fields) {
    fields.Include<StandInSettings>();
    fields("sheet", &Settings::sheet);
}

void LocalReview::Request(ServiceAnswer answer) {
    const Conduct conduct = Begin("Request");
    Later([this, conduct, answer = std::move(answer)] {
        isRequested = conduct == Conduct::Works;
        answer(ErrorOf(conduct));
    });
}

void LocalReview::Launch(ServiceAnswer answer) {
    const Conduct conduct = Begin("Launch");
    const std::string error = std::exchange(isRequested, false) ? ErrorOf(conduct) : "not requested";
    Later([this, error, answer = std::move(answer)] {
        if (!error.empty() || !settings.sheet) return answer(error);
        Object& sheet = Instantiate(*settings.sheet);
        sheet.KeepAcrossLoads();
        sheet.Get<ReviewSheet>()->closed = [answer] { answer(""); };
    });
}

void ReviewSheet::Describe(Fields<ReviewSheet>& fields) { fields.Operation("Close", &ReviewSheet::Close); }

void ReviewSheet::Close() {
    const std::function<void()> tell = std::exchange(closed, {});
    DestroyAtFrameEnd(&object);
    if (tell) tell();
}

}
