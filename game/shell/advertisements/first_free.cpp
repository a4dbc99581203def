/*
 * Tells whether the first superbooster or gift is still free, from a flag stored on the device and
 * a remote switch.
 */
#include "game/shell/advertisements/first_free.h"

#include "engine/storage/preferences.h"
#include "game/services/rs_controller.h"
#include "game/shell/names/preference_keys.h"

namespace game::shell {

using engine::Preferences;
using Keys = PlayerPrefsController;

namespace {

// The stored flag is checked first; once it is set, the remote value isn't asked for.
bool IsFirstFree(const char* usedKey, std::string_view remoteKey) {
    return !Preferences::GetBool(usedKey) && services::RSController::RSGetFirebaseBool(remoteKey);
}

}

bool FirstFree::IsNeedFirstSuperboosterFree() { return IsFirstFree(Keys::IsFirstSuperboosterUsed, "isFirstSuperboosterFree"); }
// Stores the opposite of its argument: false marks the free one as used.
void FirstFree::SetIsNeedFirstSuperboosterFree(bool value) { Preferences::SetBool(Keys::IsFirstSuperboosterUsed, !value); }
bool FirstFree::IsNeedFirstGiftFree() { return IsFirstFree(Keys::IsFirstGiftUsed, "isFirstGiftFree"); }
void FirstFree::SetIsNeedFirstGiftFree(bool value) { Preferences::SetBool(Keys::IsFirstGiftUsed, !value); }

}
