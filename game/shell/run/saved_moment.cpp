/*
 * Keeps one moment as text in the preferences, reads it in either of two formats and works out
 * when a wait ends.
 */
#include "game/shell/run/saved_moment.h"

#include <algorithm>

#include "engine/storage/preferences.h"
#include "utilities/types/date_time_extension.h"

namespace game::shell {

using namespace engine;

bool SavedMoment::Has() const { return Preferences::Has(key); }

std::optional<DateTime> SavedMoment::Get() const {
    const std::string text = Preferences::GetString(key);
    DateTime moment;
    if (utilities::types::TryConvertToDateTime(text, moment)) return moment;
    return utilities::types::ReadDate(text);
}

void SavedMoment::Set(DateTime moment) const {
    Preferences::SetString(key, isElement ? utilities::types::ToXMLString(moment) : ToText(moment));
}
void SavedMoment::Delete() const { Preferences::Delete(key); }

DateTime SavedMoment::EndOf(TimeSpan wait) const {
    const DateTime now = Calendar::now();
    const std::optional<DateTime> begin = Get();
    // Without this write a moment in the future would be cut to the current time at each call, and
    // the end would keep moving away.
    if (begin && *begin > now) Set(now);
    return begin ? std::min(*begin, now) + wait : now;
}

}
