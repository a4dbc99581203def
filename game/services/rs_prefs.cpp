/*
 * Keeps a copy of remote values in the preferences and renews it from RSController only when that
 * is due.
 */
#include "game/services/rs_prefs.h"

#include "engine/services/remote_configuration.h"
#include "engine/storage/preferences.h"
#include "game/services/rs_controller.h"

namespace game::services {

using engine::Preferences;
using engine::RemoteConfiguration;

namespace {

// Once a fetch has succeeded, the copy is written anew on each reading; while the last one failed
// or is pending, a copy that exists stays.
bool IsKept(std::string_view key) {
    return Preferences::Has(key) && RemoteConfiguration::Current().LastFetch() != RemoteConfiguration::FetchStatus::Success;
}

}

int RSPrefs::GetInt(std::string_view key) {
    // A stored number below 0 is replaced even then.
    if (!IsKept(key) || Preferences::GetInt(key) < 0) Preferences::SetInt(key, RSController::RSGetFirebaseInt(key));
    return Preferences::GetInt(key);
}

bool RSPrefs::GetBool(std::string_view key) {
    if (!IsKept(key)) Preferences::SetBool(key, RSController::RSGetFirebaseBool(key));
    return Preferences::GetBool(key);
}

std::string RSPrefs::GetString(std::string_view key) {
    if (!IsKept(key)) Preferences::SetString(key, RSController::RSGetFirebaseString(key));
    return Preferences::GetString(key);
}

}
