#include "game/shell/run/saved_moment.h"

#include <algorithm>

#include "engine/storage/preferences.h"
#include "utilities/types/date_time_extension.h"

namespace game::shell {

using namespace engine;

bool SavedMoment::Has() const { return Preferences::Has(key); }

std::optional<DateTime> SavedMoment::Get() const {
    DateTime moment;
    if (!utilities::types::TryConvertToDateTime(Preferences::GetString(key), moment)) return {};
    return moment;
}

void SavedMoment::Set(DateTime moment) const { Preferences::SetString(key, utilities::types::ToXMLString(moment)); }
void SavedMoment::Delete() const { Preferences::Delete(key); }

DateTime SavedMoment::EndOf(TimeSpan wait) const {
    const DateTime now = Calendar::now();
    const std::optional<DateTime> begin = Get();
    if (begin && *begin > now) Set(now);
    return begin ? std::min(*begin, now) + wait : now;
}

}
