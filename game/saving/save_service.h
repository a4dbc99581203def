#pragma once

#include "engine/data/resources.h"
#include "game/saving/save_handler.h"

namespace game::saving {

// Names the folder of the saved values. A new version label begins anew, and leaves the old folder alone.
struct SaveParameters final : engine::Asset {
    std::string rootDirectory = "UserData";
    std::string versionLabel = "V_01";

    static void Describe(engine::Fields<SaveParameters>& fields) {
        fields("rootDirectory", &SaveParameters::rootDirectory);
        fields("versionLabel", &SaveParameters::versionLabel);
    }
};

// Small typed values by key and group, which never leave this device. A key is followed by its groups, outermost first.
//
//     SaveService::Save(5, "Day", "BattlePass");
//     const int day = SaveService::Load(0, "Day", "BattlePass");
//
// A saved value counts at once and is on disk about a second later. It reads as the type it was saved with.
// Fields that save themselves are in observed_save.h. Main thread only.
class SaveService {
public:
    template<class... KeyAndGroup>
    static bool Has(const KeyAndGroup&... key) { return Handler().Has(SaveKey(key...)); }
    template<class T, class... KeyAndGroup>
    static void Save(const T& value, const KeyAndGroup&... key) { Handler().Save(SaveKey(key...), engine::ToBinary(value)); }
    template<class T, class... KeyAndGroup>
    static T Load(T defaultValue, const KeyAndGroup&... key) { return Handler().Load(std::move(defaultValue), SaveKey(key...)); }

    // Once the first scene has loaded.
    static void StartSaving() { Handler().Start(); }
    // At once, instead of with the next pass. `co_await` it to know that all saved values are safe.
    static engine::OnDisk SaveNow() { return Handler().SaveChanged(); }

private:
    static SaveHandler& Handler();
};

}
