/*
 * Keeps the energy as two saved values, a count and the moment when the tank will be full, and
 * derives everything else from them. Count first grants what is due, so the other methods go
 * through it before they read the moment. Changes end in Change, which saves the count, adjusts
 * the moment and then tells the listeners. The length of a wait is held steady while a moment is
 * pending.
 */
#include "game/money/game_energy.h"

#include <algorithm>

#include "engine/application/shared_state.h"
#include "engine/log/log.h"
#include "engine/storage/preferences.h"
#include "game/money/energy_popup_panel.h"
#include "game/services/analytics_controller.h"
#include "game/services/energy_settings_container.h"
#include "game/services/rs_controller.h"
#include "game/services/rs_prefs.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/run/saved_moment.h"
#include "utilities/windows/windows_service.h"

namespace game::money {

using namespace engine;
using services::EnergySettingsContainer;
using services::RSController;
using utilities::windows::WindowsService;

namespace {

constexpr shell::SavedMoment fullMoment{"EnergyTimer"};  // when every missing unit will be back; absent when none is
constexpr const char* minutesToReset = "MinutesToResetEnergy";
constexpr const char* isEnabled = "IsEnableEnergyForPlayer";

const EnergySettingsContainer& Settings() { return EnergySettingsContainer::LoadFromResources(); }

// Grants the units that have come back since somebody looked.
void TakeWhatIsDue() {
    const int count = EnergyPrefs::LoadCount(), missing = EnergyPrefs::getMaxEnergy() - count;
    if (missing <= 0) {
        if (fullMoment.Has()) fullMoment.Delete();
        return;
    }
    const DateTime now = Calendar::now();
    const TimeSpan period = EnergyPrefs::Period();
    // Without a saved moment the wait counts as over, and all missing units are granted.
    const DateTime full = fullMoment.Get().value_or(now);
    const DateTime latest = now + missing * period;  // a clock that was set back makes no wait longer
    if (full > latest) fullMoment.Set(latest);
    const TimeSpan left = std::min(full, latest) - now;
    // Rounds up, as a unit begun is still missing. With 2 of 5, a period of 30 minutes and 50
    // minutes left, 2 are still missing and the count becomes 3.
    const int stillMissing = left.count() <= 0 ? 0 : static_cast<int>((left + period - TimeSpan(1)) / period);
    if (stillMissing == missing) return;
    EnergyPrefs::SaveCount(count + missing - stillMissing);
    if (stillMissing == 0) fullMoment.Delete();
    // Told last: listeners ask for the count and come back in here, where the saved values must
    // already agree.
    GameEnergy::onUpdate();
}

// The moment moves with the count; without one nothing is pending.
void Change(int count, int units) {
    const auto full = fullMoment.Get();
    EnergyPrefs::SaveCount(count);
    if (count >= EnergyPrefs::getMaxEnergy()) fullMoment.Delete();
    else if (full) fullMoment.Set(*full - units * EnergyPrefs::Period());
    GameEnergy::onUpdate();
}

}

int EnergyPrefs::getMaxEnergy() { return Preferences::GetInt("MaxEnergyValue", 5); }
int EnergyPrefs::LoadCount() { return Preferences::GetInt("CountEnergy", getMaxEnergy()); }
void EnergyPrefs::SaveCount(int count) {
    Preferences::SetInt("CountEnergy", count);
    FileStore::SaveFrame();
}

TimeSpan EnergyPrefs::Period() {
    const int remote = RSController::RSGetFirebaseInt("energyFillTime");
    // A new length is taken over only while no moment is pending; otherwise the units already
    // waited for would be recounted with another period.
    if (!fullMoment.Has() && Preferences::GetInt(minutesToReset, -1) != remote) Preferences::SetInt(minutesToReset, remote);
    const std::chrono::seconds period =
        std::chrono::minutes(Preferences::GetInt(minutesToReset, remote)) + std::chrono::seconds(Settings().GetSecondsToReset());
    // At least a second, because TakeWhatIsDue divides by it.
    return std::max(period, std::chrono::seconds(1));
}

bool GameEnergy::IsEnable() {
    if (!Preferences::Has(isEnabled)) {
        // Saved data under this key marks an old user, so the first call decides which of the two
        // settings applies.
        const bool isOldUser = Preferences::Has("DataMaps");
        Preferences::SetBool(isEnabled, isOldUser ? RSController::RSGetFirebaseBool("energyIsOldUsers") : Settings().GetEnableOnNewUsers());
    }
    return Preferences::GetBool(isEnabled);
}

int GameEnergy::Count() {
    TakeWhatIsDue();
    return EnergyPrefs::LoadCount();
}

int GameEnergy::Max() { return EnergyPrefs::getMaxEnergy(); }

std::optional<TimeSpan> GameEnergy::TimeToNext() {
    // Count comes before the moment is read, as it may move or delete it.
    const int missing = Max() - Count();
    const auto full = fullMoment.Get();
    if (missing <= 0 || !full) return {};
    // Takes off the periods of the later units: with 3 missing, 30 minutes each and 80 minutes to
    // a full tank, the next comes in 20.
    return *full - (missing - 1) * EnergyPrefs::Period() - Calendar::now();
}

bool GameEnergy::IsHaveEnoughtEnergy() {
    if (!IsEnable() || Count() > 0) return true;
    shell::rateUs->SetRateUsScore(0);
    OpenEnergyPanel();
    services::AnalyticsController::Send("energy_tryPlayNoEnergy", "Value", 1);
    return false;
}

bool GameEnergy::HaveToLoseEnergyOnThisLevel() { return IsEnable() && isNewestLevelPlayed(); }

bool GameEnergy::LoseEnergy() {
    const int count = Count();
    if (count == 0) return false;
    Log::Information("LOSE ENERGY");
    const TimeSpan period = EnergyPrefs::Period();
    // A loss adds one period to the wait already running, or starts one from now. If the count is
    // still at the maximum afterwards, Change deletes the moment again.
    fullMoment.Set(fullMoment.Get().value_or(Calendar::now()) + period);
    Change(count - 1, 0);
    return true;
}

void GameEnergy::AddEnergy(int amount) {
    if (IsEnable()) Change(Count() + amount, amount);
}

void GameEnergy::SetEnergy(int count) {
    if (!IsEnable()) return;
    // Deleted first so that Period can take over the remote length for the fresh wait.
    fullMoment.Delete();
    const TimeSpan period = EnergyPrefs::Period();
    fullMoment.Set(Calendar::now() + (Max() - count) * period);
    Change(count, 0);
}

void GameEnergy::FillUp() { Change(Max(), 0); }

int GameEnergy::CountForAdvertisement() { return Settings().GetEnergyCountForReward(); }
void GameEnergy::AddForAdvertisement() {
    const int units = CountForAdvertisement();
    // If the maximum cuts the sum, the tank is full and Change drops the moment, so moving it by
    // all the units does no harm.
    Change(std::min(Count() + units, Max()), units);
}

bool GameEnergy::IsPaidInCoins() { return RSController::RSGetFirebaseBool("isEnergyCoins"); }
int GameEnergy::GetPriceResetAll() {
    return IsPaidInCoins() ? RSController::RSGetFirebaseInt("energyMaxFillPrice") : services::RSPrefs::GetInt("energyMaxFillPriceHard");
}

void GameEnergy::OpenEnergyPanel() { WindowsService::Show<EnergyPopupPanel>(); }
void GameEnergy::CloseEnergyPanel() { WindowsService::Hide<EnergyPopupPanel>(); }

}
