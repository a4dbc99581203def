/*
 * Keeps the player's name in the preferences and in the input field beside it. OnCreated sees to
 * it that a name is stored, OnStarted shows it, and OnSaveName checks, shows and stores what was
 * typed.
 */
#include "game/screens/settings/save_player_name.h"

#include "engine/interface/input_field.h"
#include "engine/objects/object.h"
#include "engine/storage/preferences.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"

namespace game::screens {

using engine::Preferences;

namespace {

constexpr const char* playerName = shell::PlayerPrefsController::PlayerName;
const std::string& DefaultName() { return shell::ApplicationController::run.settingsContainer->defaultName; }

// U+0400 to U+04FF: in UTF-8 these begin with D0 to D3.
bool HasCyrillicLetter(const std::string& text) {
    // Looks for any one of the four bytes. Later bytes of a UTF-8 character are 80 to BF, so they
    // can't match by chance.
    return text.find_first_of("\xD0\xD1\xD2\xD3") != std::string::npos;
}

}

void SavePlayerName::OnCreated() {
    // Writes only when the key is missing, so a name chosen earlier stays.
    if (!Preferences::Has(playerName)) Preferences::SetString(playerName, DefaultName());
    object.Get<engine::InputField>()->ended.Add(this, &SavePlayerName::OnSaveName);
}

void SavePlayerName::OnStarted() { object.Get<engine::InputField>()->SetValue(Preferences::GetString(playerName, DefaultName())); }

void SavePlayerName::OnSaveName(const std::string& text) {
    // One Cyrillic letter is enough to replace the whole name, not just that letter.
    const std::string name = text.empty() || HasCyrillicLetter(text) ? DefaultName() : text;
    object.Get<engine::InputField>()->SetValue(name);
    Preferences::SetString(playerName, name);
    Preferences::Flush();
}

}
