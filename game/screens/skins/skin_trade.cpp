/*
 * Sells skins and levels for the screens: each try checks the skin's state, pays, changes the
 * shared skin data and plays a sound, returning false before any change if a check fails. Upgrade
 * is the unpaid part of TryUpgrade and can also be called alone to give a level.
 */
#include "game/screens/skins/skin_trade.h"

#include "engine/storage/preferences.h"
#include "game/money/price.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/sound/feedback.h"
#include "game/skins/skins_data_base.h"
#include "game/skins/skins_hints_prefs.h"

namespace game::screens {

using engine::Preferences;
using skins::SkinsDataBase;

namespace {

SkinsDataBase& Base() { return SkinsDataBase::LoadFromResources(); }

void PlayBought() { shell::AudioSystemExtension::Play(engine::Resources::Load<shell::SoundsContainer>()->uiSounds.buyLocation); }

}

bool SkinTrade::CanPay(int coins, int gems) { return money::Price{coins, gems}.IsAffordable(); }

bool SkinTrade::Pay(int coins, int gems) { return money::Pay({coins, gems}); }

bool SkinTrade::TryBuy(int skinId) {
    if (!Base().Has(skinId)) return false;
    const skins::BaseSkin& skin = Base().data[skinId];
    // Pay stands last in the condition, so coins are taken only for a skin that is for sale.
    if (skin.skinType != skins::SkinType::Buy || !Pay(skin.skinCost, 0)) return false;
    Base().OpenSkin(skinId);
    PlayBought();
    return true;
}

bool SkinTrade::TryUpgrade(int skinId) {
    if (!Base().IsOpened(skinId) || !Base().data[skinId].IsHaveMoneyForUpgrade()) return false;
    // The price is read from the current level before Upgrade moves the skin on to the next.
    const skins::SkinLevel& level = Base().data[skinId].GetCurrentLevel();
    if (!Pay(level.zubosToNextLevel, level.hardToNextLevel)) return false;
    Upgrade(skinId);
    PlayBought();
    return true;
}

void SkinTrade::Upgrade(int skinId) {
    Base().data.at(skinId).NextLevel();
    // Saving follows NextLevel so that the stored data holds the new level.
    Base().SaveData();
    skins::SkinsHintsPrefs::SaveLvlUpSkinActive(true);
    Preferences::SetInt(shell::PlayerPrefsController::IsSkinsWarningIcoMap, 1);
    shell::Feedback::DoVibration(engine::Resources::Load<shell::AdditionalSettingsContainer>()->vibration.levelUpSkin);
}

}
