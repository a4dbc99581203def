#pragma once

#include <optional>

#include "engine/time/date_time.h"

namespace game::shell {

// A moment among the preferences: when a wait began, or when it will be over.
struct SavedMoment {
    const char* key;
    bool isElement = false;  // in the XML of events and calendars; energy, roulette and gifts have a date as people read it

    bool Has() const;
    std::optional<engine::DateTime> Get() const;  // none, too, if the text can't be read
    void Set(engine::DateTime moment) const;
    void Delete() const;

    // When a wait that began at the saved moment is over. If the clock was set back since, it begins anew; without a moment
    // it is over.
    engine::DateTime EndOf(engine::TimeSpan wait) const;
};

}
