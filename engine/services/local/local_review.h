#pragma once

#include "engine/objects/component_type.h"
#include "engine/services/local/stand_in.h"
#include "engine/services/review.h"

namespace engine {

// A sheet in place of the store's own form. Stores don't show theirs each time, and don't tell; this one does.
class LocalReview final : public Review, public StandIn {
public:
    struct Settings final : StandInSettings {
        Ref<Object> sheet;  // with a ReviewSheet; none: nothing is seen
        static void Describe(Fields<Settings>& fields);
    };

    explicit LocalReview(Settings& settings = SettingsOf<Settings>("services/review")) : StandIn(settings), settings(settings) {}

    void Request(ServiceAnswer answer) override;
    void Launch(ServiceAnswer answer) override;

private:
    Settings& settings;
    bool isRequested = false;  // each request serves one launch
};

class ReviewSheet final : public Component {
public:
    std::function<void()> closed;

    static void Describe(Fields<ReviewSheet>& fields);
    void Close();
};

}
