/*
 * Holds small parts for showing skins and prices: level labels, price tags, ability tables, the
 * current skin as model or picture, and hint signs. Some are passive and show what a caller passes
 * to Show or SetSkin. Others read the current skin from ApplicationController themselves, on
 * enabling or, for WornSkin, each frame. SkinAbilityUI fills a list of SkinStat rows, and the hint
 * controller redraws from saved flags when UpdateSkinsHint is broadcast.
 */
#include "game/screens/skins/skin_widgets.h"

#include <cmath>

#include <fmt/format.h>

#include "engine/drawing/model.h"
#include "engine/events/event_bus.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/text.h"
#include "engine/localisation/grammar.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/skins/ability.h"
#include "game/skins/skin_view.h"
#include "game/skins/skins_data_base.h"
#include "game/skins/skins_hints_prefs.h"
#include "utilities/components/template_list.h"

using namespace engine;
using game::shell::GameEvents;
using game::skins::BaseSkin;
using game::skins::SkinsHintsPrefs;
using game::skins::SkinStatViewParameters;

namespace game::screens {

void SkinLevelLabel::Describe(Fields<SkinLevelLabel>& fields) {
    fields("number", &SkinLevelLabel::number).Required();
    fields("awake", &SkinLevelLabel::awake).Required();
}

void SkinLevelLabel::Show(const BaseSkin& skin) { Show(skin, skin.level); }
// The level may be one the skin hasn't reached yet, as the evolve popup passes; number, tint and
// awake sign follow that level, not the skin's own.
void SkinLevelLabel::Show(const BaseSkin& skin, int level) {
    constexpr Color gold(1, 0.77f, 0.19f, 1), white(1);
    const bool isAwake = skin.IsHaveAbility(level);
    number->SetParameter("$", std::to_string(skin.GetShowedLevel(level)));
    number->SetTint(isAwake ? gold : white);
    awake->SetActive(isAwake);
}

void SkinSkillsLinks::Describe(Fields<SkinSkillsLinks>& fields) { fields("sign", &SkinSkillsLinks::sign).Required(); }

void SkinSkillsLinks::Show(const BaseSkin& skin) {
    object.SetActive(skin.skill != nullptr);
    if (skin.skill) sign->SetSprite(skin.skill);
}

void SkinPrice::Describe(Fields<SkinPrice>& fields) {
    fields("soft", &SkinPrice::soft).Required();
    fields("softText", &SkinPrice::softText).Required();
    fields("hard", &SkinPrice::hard).Required();
    fields("hardText", &SkinPrice::hardText).Required();
}

void SkinPrice::Show(const money::Price& price) {
    const auto& [coins, gems] = price;
    // A price of 500 coins and 0 gems shows the coin part alone; 0 and 0 hides the whole tag.
    object.SetActive(coins > 0 || gems > 0);
    soft->SetActive(coins > 0);
    softText->SetText(std::to_string(coins));
    hard->SetActive(gems > 0);
    hardText->SetText(std::to_string(gems));
}

void SkinStat::Describe(Fields<SkinStat>& fields) {
    fields("ico", &SkinStat::ico).Required();
    fields("words", &SkinStat::words).Required();
    fields("currentBar", &SkinStat::currentBar);
    fields("nextBar", &SkinStat::nextBar);
    fields("isPercent", &SkinStat::isPercent);
}

void SkinStat::SetIco(const Sprite* icon) { ico->SetSprite(icon); }
void SkinStat::SetTerm(const std::string& term) { words->SetTerm(term); }
void SkinStat::SetNumbers(float current, float deltaToNext, bool withPlus, bool isMax) {
    // Reads isPercent for the unit, so the percent flag must be set before the numbers.
    words->SetParameter("$", NumbersText(current, deltaToNext, withPlus, isMax, isPercent ? PercentSign() : ""));
}

void SkinStat::SetBar(float current, float next) {
    currentBar->SetFill(current);
    nextBar->SetFill(next);
}

std::string SkinStat::NumbersText(float current, float deltaToNext, bool withPlus, bool isMax, std::string_view unit) {
    // Rounds to hundredths: 1.254 becomes 1.25. Adding 0.0 turns a negative zero, as from -0.003,
    // into plain zero, so no stray minus sign is printed.
    const auto rounded = [](float value) { return static_cast<float>(std::nearbyint(value * 100.0) / 100 + 0.0); };
    const float delta = rounded(deltaToNext);
    const std::string text = NumberText(rounded(current)).append(unit);
    // Rounded deltas move in steps of 0.01, so this catches only zero: 0.004 shows no bracket,
    // 0.006 shows 0.01.
    if (std::abs(delta) < 0.001) return text;
    const std::string most = isMax ? Localisation::Translate("Skins/Max") + " " : "";
    return text + fmt::format(" (<color=#93f500>{}{}{}{}</color>)", most, withPlus ? "+" : "", NumberText(delta), unit);
}

void SkinAbilityUI::Describe(Fields<SkinAbilityUI>& fields) {
    fields("description", &SkinAbilityUI::description).Required();
    fields("stats", &SkinAbilityUI::stats).Required();
    fields("content", &SkinAbilityUI::content);
    fields("lock", &SkinAbilityUI::lock);
    fields("lockLevel", &SkinAbilityUI::lockLevel);
    fields("sign", &SkinAbilityUI::sign);
}

void SkinAbilityUI::SetSkin(const BaseSkin& skin) {
    object.SetActive(skin.ability != nullptr);
    if (!skin.ability) return;
    const skins::SkinLevel& level = skin.GetCurrentLevel();
    const std::vector<SkinStatViewParameters> now = skin.ability->GetCharacteristicViewParameters(level.abilityLevel);
    const bool isAwake = level.isHaveAbility;
    // Compares with the next level only when the ability is awake and a next level exists, which
    // also keeps level + 1 within levelData. Otherwise next equals now, the deltas are 0 and the
    // rows show plain values.
    const std::vector<SkinStatViewParameters> next =
        isAwake && !skin.IsMaxLevel() ? skin.ability->GetCharacteristicViewParameters(skin.levelData[skin.level + 1].abilityLevel) : now;
    description->SetTerm(skin.ability->description);
    // Rows are paired by place, so both lists need the same stats in the same order. A value of 2
    // now and 2.5 next gives 2 with +0.5 behind it.
    std::size_t place = 0;
    stats->Show<SkinStat>(now, [&](SkinStat& row, const SkinStatViewParameters& each) {
        row.SetIco(each.icon);
        row.SetTerm(each.term);
        row.SetPercent(each.isPercent);
        row.SetNumbers(each.value, next[place++].value - each.value, true);
    });
    // A screen may leave these parts out, so each is tested; where present they dim and lock an
    // ability still asleep.
    if (content) content->SetAlpha(isAwake ? 1 : 0.6f);
    if (lock) lock->SetActive(!isAwake);
    if (sign) sign->SetActive(isAwake);
    if (lockLevel) lockLevel->SetParameter("$", std::to_string(skin.GetEvolveLevelId()));
}

void SkinAbilityUI::SetNextLevel(const BaseSkin& skin) {
    object.SetActive(skin.ability != nullptr);
    if (!skin.ability) return;
    description->SetTerm(skin.ability->description);
    // At the last level the index stays on the last entry: level 4 of 5 entries gives min(5, 4) =
    // 4. The rows get that level's values without a delta.
    const int abilityLevel = skin.levelData[std::min(skin.level + 1, skin.levelCount() - 1)].abilityLevel;
    stats->Show<SkinStat>(skin.ability->GetCharacteristicViewParameters(abilityLevel), [](SkinStat& row, const SkinStatViewParameters& each) {
        row.SetIco(each.icon);
        row.SetTerm(each.term);
        row.SetPercent(each.isPercent);
        row.SetNumbers(each.value);
    });
}

void WornSkin::Describe(Fields<WornSkin>& fields) {
    fields("eyes", &WornSkin::eyes);
    fields("inItsColor", &WornSkin::inItsColor).Required();
}

void WornSkin::OnFrame() {
    const Ref<Object>& look = shell::ApplicationController::run.skinsData->currentSkin().GetCurrentLevel().modelTemplate;
    // Comparing templates each frame catches a change of skin or level without an event, and
    // rebuilds only when the look differs.
    if (look != worn) Wear(look);
}

void WornSkin::Wear(const Ref<Object>& look) {
    // Stored before the copy is made, so a look that yields no object isn't tried again every
    // frame.
    worn = look;
    Destroy(shown.Get());
    shown = shell::MakeFrom(look, &object);
    if (!shown) return;
    // The copy takes this object's layer throughout, so cameras that pick by layer treat both
    // alike.
    shown->ForEachBelow([this](Object& each) { each.layer = object.layer; });
    for (const char* const part : {"Eyes", "Arrow"}) {
        if (Object* const hidden = shown->Find(part)) hidden->SetActive(false);
    }
    if (Object* const crest = shown->Find("Crest")) crest->SetActive(true);
    if (eyes) eyes->SetActive(true);
    const auto* const view = shown->Get<skins::SkinView>();
    for (const Ref<Model>& each : inItsColor) {
        each->object.SetActive(true);
        // Without a SkinView the models are still switched on but keep their tint.
        if (view) each->tint = view->rim;
    }
}

void WornSkinPicture::OnEnabled() {
    // Read on enabling only: a skin changed while this is visible appears the next time it is
    // enabled.
    const BaseSkin& skin = shell::ApplicationController::run.skinsData->currentSkin();
    object.Get<engine::ModelPicture>()->SetSubject(skin.GetCurrentLevel().modelTemplate.Get());
}

void SkinPauseInfo::Describe(Fields<SkinPauseInfo>& fields) {
    fields("abilityUI", &SkinPauseInfo::abilityUI).Required();
    fields("skinPreview", &SkinPauseInfo::skinPreview).Required();
    fields("skinName", &SkinPauseInfo::skinName).Required();
}

void SkinPauseInfo::OnEnabled() {
    const BaseSkin& skin = shell::ApplicationController::run.skinsData->currentSkin();
    abilityUI->SetSkin(skin);
    skinPreview->SetSubject(skin.preview.Get());
    skinName->SetTerm(skin.GetSkinNameTerm());
}

void SkinsButtonHintController::Describe(Fields<SkinsButtonHintController>& fields) {
    fields("redWarning", &SkinsButtonHintController::redWarning).Required();
    fields("lvlUpWarning", &SkinsButtonHintController::lvlUpWarning).Required();
}

void SkinsButtonHintController::OnEnabled() {
    EventBus::AddWhileEnabled(GameEvents::UpdateSkinsHint, this, &SkinsButtonHintController::UpdateWarning);
    // Broadcasts sent while disabled didn't arrive, so the flags are read once now.
    UpdateWarning();
}

void SkinsButtonHintController::UpdateWarning() {
    const bool isNew = SkinsHintsPrefs::LoadNewSkinActive();
    const BaseSkin& skin = shell::ApplicationController::run.skinsData->currentSkin();
    redWarning->SetActive(isNew);
    // The level sign needs the saved flag and enough money for the current skin at this moment,
    // and gives way to the new-skin sign.
    lvlUpWarning->SetActive(!isNew && SkinsHintsPrefs::LoadLvlUpSkinActive() && skin.IsHaveMoneyForUpgrade());
}

void SkinsButtonHintController::OnSkinsMenuOpened() {
    // Both flags are saved before the broadcast, since UpdateWarning reads them back.
    SkinsHintsPrefs::SaveNewSkinActive(false);
    SkinsHintsPrefs::SaveLvlUpSkinActive(false);
    EventBus::Broadcast(GameEvents::UpdateSkinsHint);
}

}
