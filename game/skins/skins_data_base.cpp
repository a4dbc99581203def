#include "game/skins/skins_data_base.h"

namespace game::skins {

engine::EnumNames<SkinType> NamesOf(SkinType) {
    using enum SkinType;
    return {{"Opened", Opened}, {"Buy", Buy}, {"Stars", Stars}, {"RewardOnly", RewardOnly}, {"Closed", Closed}};
}

void SkinLevel::Describe(engine::Fields<SkinLevel>& fields) {
    fields("model", &SkinLevel::modelTemplate).Required();
    fields("speed", &SkinLevel::speed).Range(0, 1000);
}

void BaseSkin::Describe(engine::Fields<BaseSkin>& fields) {
    fields("name", &BaseSkin::name).Required();
    fields("skinType", &BaseSkin::skinType);
    fields("level", &BaseSkin::level).Range(0, 100);
    fields("levels", &BaseSkin::levelData).Required();
}

void SkinsDataBase::Describe(engine::Fields<SkinsDataBase>& fields) {
    fields("selectedSkin", &SkinsDataBase::selectedSkin).Range(0, 1000);
    fields("rewardWithBoosterCoefficient", &SkinsDataBase::rewardWithBoosterCoefficient).Range(1, 100000);
    fields("rewardWithoutBoosterCoefficient", &SkinsDataBase::rewardWithoutBoosterCoefficient).Range(1, 100000);
    fields("skins", &SkinsDataBase::data).Required();
}

}
