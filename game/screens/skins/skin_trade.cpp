#include "game/screens/skins/skin_trade.h"

#include "engine/events/event_bus.h"
#include "engine/storage/preferences.h"
#include "game/money/money.h"
#include "game/shell/names/game_events.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/sound/feedback.h"
#include "game/skins/skins_data_base.h"

namespace game::screens {

using engine::Preferences;
using money::Money;
using skins::SkinsDataBase;

namespace {

SkinsDataBase& Base() { return SkinsDataBase::LoadFromResources(); }

void PlayBought() { shell::AudioSystemExtension::Play(engine::Resources::Load<shell::SoundsContainer>()->uiSounds.buyLocation); }

}

bool SkinTrade::CanPay(int coins, int gems) { return Money::softMoney->IsHave(coins) && Money::hardMoney->CheckIsHave(gems); }

void SkinTrade::Pay(int coins, int gems) {
    if (gems > 0) Money::hardMoney->Spend(gems);
    if (coins > 0) Money::softMoney->Spend(coins);
    engine::EventBus::Broadcast(shell::GameEvents::UpdatePrice);
    Preferences::Flush();
}

// Given before it is paid: the other way round, a crash would cost the player both.
bool SkinTrade::TryBuy(int skinId) {
    if (!Base().Has(skinId)) return false;
    const skins::BaseSkin& skin = Base().data[skinId];
    if (skin.skinType != skins::SkinType::Buy || !CanPay(skin.skinCost, 0)) return false;
    Base().OpenSkin(skinId);
    Pay(skin.skinCost, 0);
    PlayBought();
    return true;
}

bool SkinTrade::TryUpgrade(int skinId) {
    if (!Base().IsOpened(skinId) || !Base().data[skinId].IsHaveMoneyForUpgrade()) return false;
    const skins::SkinLevel& before = Base().data[skinId].GetCurrentLevel();
    Upgrade(skinId);
    Pay(before.zubosToNextLevel, before.hardToNextLevel);
    PlayBought();
    return true;
}

void SkinTrade::Upgrade(int skinId) {
    Base().data.at(skinId).NextLevel();
    Base().SaveData();
    skins::SkinsHintsPrefs::SaveLvlUpSkinActive(true);
    Preferences::SetInt(shell::PlayerPrefsController::IsSkinsWarningIcoMap, 1);
    shell::Feedback::DoVibration(engine::Resources::Load<shell::AdditionalSettingsContainer>()->vibration.levelUpSkin);
}

}
