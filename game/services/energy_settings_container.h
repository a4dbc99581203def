#pragma once

#include "engine/data/resources.h"

namespace game::services {

// How energy comes back. The remote configuration may change two of the values, and takes its defaults from here.
class EnergySettingsContainer : public engine::Asset {
public:
    static constexpr const char* resource = "energy_containter";
    static const EnergySettingsContainer& LoadFromResources();  // as in the code below, if it is missing
    static void Describe(engine::Fields<EnergySettingsContainer>& fields);

    bool defaultEnableOnOldUsers() const { return _enableOnOldUsers; }
    int defaultMinutesToReset() const { return _minutesToReset; }
    bool GetEnableOnNewUsers() const { return _enableOnNewUsers; }
    int GetSecondsToReset() const { return _secondsToReset; }
    int GetEnergyCountForReward() const { return _energyCountForReward; }

private:
    bool _enableOnOldUsers = true;  // for players who have come with an older version
    bool _enableOnNewUsers = true;
    int _minutesToReset = 10;  // for one unit, together with the seconds
    int _secondsToReset = 0;
    int _priceResetAllStars = 0;  // isn't asked
    int _energyCountForReward = 2;  // for an advertisement
};

}
