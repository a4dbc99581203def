/*
 * Stores hint flags in Preferences: one for each skin's card, under a key with its index, and two
 * for the skins as a whole.
 */
#pragma once

#include <fmt/format.h>

#include "engine/storage/preferences.h"

namespace game::skins {

// Marks of what the player hasn't looked at yet.
struct SkinsHintsPrefs {
    static void SaveCardHintActive(int skinId, bool value) { engine::Preferences::SetBool(CardKey(skinId), value); }
    static bool LoadCardHintActive(int skinId) { return engine::Preferences::GetBool(CardKey(skinId)); }
    static void SaveNewSkinActive(bool value) { isNew.Set(value); }
    static bool LoadNewSkinActive() { return isNew.Get(); }
    static void SaveLvlUpSkinActive(bool value) { canLevelUp.Set(value); }
    static bool LoadLvlUpSkinActive() { return canLevelUp.Get(); }

private:
    static constexpr engine::Preference<bool> isNew{"NewSkinHint"};
    static constexpr engine::Preference<bool> canLevelUp{"LvlUpSkinHint", true};
    // As the index is in the key, a skin that moves within the list takes over the mark of
    // another.
    static std::string CardKey(int skinId) { return fmt::format("IsSkinCardWarning_{}", skinId); }
};

}
