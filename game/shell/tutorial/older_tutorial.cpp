/*
 * Marks the four parts of an earlier tutorial as done in the preferences, and tells from them
 * whether it was played.
 */
#include "game/shell/tutorial/older_tutorial.h"

#include <algorithm>

#include "engine/storage/preferences.h"
#include "game/shell/names/preference_keys.h"

namespace game::shell {

using engine::Preferences;

namespace {

constexpr const char* parts[] = {"AFTERGAME", "MAIN_MENU", "RULETTE", "MAIN_MENU_TWO"};  // 0 is open, 100 done

}

void OlderTutorial::Skip() {
    for (const char* const part : parts) Preferences::SetInt(part, 100);
    Preferences::SetBool(PlayerPrefsController::IsFirstSpined, true);
}

bool OlderTutorial::IsCompleted() {
    // One part above 0 is enough: MAIN_MENU at 100 alone counts.
    return std::ranges::any_of(parts, [](const char* part) { return Preferences::GetInt(part) > 0; });
}

}
