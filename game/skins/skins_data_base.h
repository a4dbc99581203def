#pragma once

#include <string>
#include <vector>

#include "engine/data/resources.h"
#include "engine/events/event.h"
#include "game/skins/base_skin.h"

namespace game::skins {

// All looks of holes. A skin's number is its place in the list: append only. An operation with a number that isn't
// there does nothing.
class SkinsDataBase : public engine::Asset {
public:
    static constexpr const char* resource = "GlobalSkins";
    static constexpr int noSkin = 250;
    static void Describe(engine::Fields<SkinsDataBase>& fields);
    void Validate(std::vector<std::string>& problems) const override;
    void OnLoaded() override;

    static SkinsDataBase& LoadFromResources() { return *engine::Resources::Load<SkinsDataBase>(); }

    BaseSkin& currentSkin() { return data.at(selectedSkin); }
    bool Has(int skinId) const { return skinId >= 0 && skinId < static_cast<int>(data.size()); }
    int GetOpenedCount() const;
    bool IsOpened(int skinId) const { return Has(skinId) && data[skinId].skinType == SkinType::Opened; }

    void OpenSkin(int skinId);  // and puts it on
    void OpenSkinWithLevel(int skinId);  // at its last level
    void CloseSkin(int skinId);

    // On sale: by the stars in all, or by the end of its map.
    void CheckStarsToUnlockSkins();
    void OpenSkinInLocation(int locationId);
    int GetSkinInLocation(int locationId) const;

    void SaveData() const;
    void LoadData();  // the first start, and saves of the oldest form, included

    // Levels of players who come from a version before skins had abilities. Once, at the start of the game.
    void UpgradeSkinsFromLegacy();
    static void OnLegacySkinsUpgraded();

    int selectedSkin = 0;
    // One in so many things that the player eats holds a coin, with and without the reward booster.
    float rewardWithBoosterCoefficient = 70;
    float rewardWithoutBoosterCoefficient = 70;
    std::vector<SkinGrowth> growth;
    std::vector<BaseSkin> data;

    inline static engine::Event<int> skinOnSale;         // by stars: it wants to be shown
    inline static engine::Event<BaseSkin&> skinUpgraded;
    inline static engine::Event<> skinsOpened;           // one more is owned

private:
    void PutOnSale(int skinId);
    void CheckPreviousSave();
};

}
