/*
 * Keeps rewards that are already paid for as XML text in numbered save slots until the player has
 * them. Keep fills a free slot, and Claim or Settle empties it again. If the object dies before
 * either has happened, its destructor hands the slot to GiveSoon, which gives the reward a frame
 * later. What a killed game left behind is read back and given by GiveForgotten.
 */
#include "game/rewards/cards/paid_reward.h"

#include <utility>

#include "engine/data/record_types.h"
#include "engine/data/xml_text.h"
#include "engine/flow/task.h"
#include "engine/log/log.h"
#include "engine/scenes/scenes.h"
#include "game/rewards/cards/bonus_gift.h"
#include "game/rewards/cards/kept_fields.h"
#include "game/saving/save_service.h"
#include "game/shell/scenes/build_scenes.h"
#include "game/shell/scenes/load_screen_link.h"
#include "game/shell/windows/pop_up_controller.h"

namespace game::rewards {

using saving::SaveKey;
using saving::SaveService;

namespace {

SaveKey KeyOf(int slot) { return {fmt::format("Reward_{}", slot), "PaidRewards"}; }
std::string Stored(int slot) { return SaveService::Load(std::string(), KeyOf(slot)); }
void Forget(int slot) { SaveService::Save(std::string(), KeyOf(slot)); }

// Leaves the save in the frame in which the player gets it.
void Give(int slot) {
    const std::string text = Stored(slot);
    pugi::xml_document document;
    if (text.empty()) return;
    // The slot is emptied before the text is read or the reward given, so one that can't be read
    // or fails in GetBonus isn't tried again at each start. The text is still in hand for the log.
    Forget(slot);
    const std::shared_ptr<BaseBonus> reward = document.load_string(text.c_str()) ? KeptFields::Read(document.document_element()) : nullptr;
    if (!reward) return engine::Log::Error("A reward that was paid for can't be read, and is lost: {}", text);
    engine::FileStore::SaveFrame();
    engine::Guarded("A reward that was paid for", [&] { reward->GetBonus(); });
}

// Takes the slot by value, because the PaidReward whose destructor starts this is gone by the next
// frame.
engine::Task<> GiveSoon(int slot) {
    co_await engine::NextFrame();
    Give(slot);
}

bool IsMapFree() {
    const bool isMap = engine::Scenes::Current().buildIndex == static_cast<int>(shell::BuildScenes::Map);
    // The load screen must have faded completely, or the present would open behind it.
    return isMap && shell::LoadScreenLink::Opacity() == 0 && shell::PopUpController::IsScreenFree();
}

// The routine's own pointer keeps the present alive while it waits. If the routine is dropped
// first, the last owner goes and the destructor gives the reward instead.
engine::Routine ClaimOnMap(std::shared_ptr<PaidReward> present) {
    co_await engine::Until(&IsMapFree);
    present->Claim();
}

}

void KeptFields::Write(BaseBonus& reward, pugi::xml_node parent) {
    // The element is named after the registered type, which is how Read finds the class to make.
    // The flag tells the direction, false for writing and true for reading, so one Keep method per
    // reward serves both.
    KeptFields kept(parent.append_child(std::string(engine::RecordTypes<BaseBonus>::NameOf(reward)).c_str()), false);
    reward.Keep(kept);
}

std::shared_ptr<BaseBonus> KeptFields::Read(pugi::xml_node element) {
    const auto* const type = engine::RecordTypes<BaseBonus>::Find(element.name());
    if (!type) return nullptr;
    std::shared_ptr<BaseBonus> reward = type->make();
    KeptFields kept(element, true);
    reward->Keep(kept);
    return reward;
}

std::shared_ptr<PaidReward> PaidReward::Keep(std::shared_ptr<BaseBonus> reward) {
    // Takes the lowest empty slot, so gaps are filled first: with 0 and 2 in use, the new reward
    // goes to 1.
    int slot = 0;
    while (!Stored(slot).empty()) ++slot;
    pugi::xml_document document;
    KeptFields::Write(*reward, document);
    SaveService::Save(engine::TextOf(document), KeyOf(slot));
    engine::FileStore::SaveFrame();
    return std::shared_ptr<PaidReward>(new PaidReward(std::move(reward), slot));
}

PaidReward::~PaidReward() {
    if (!isGiven) GiveSoon(slot);  // a game that quits has no next frame, and leaves it to the next start
}

void PaidReward::Claim(const std::function<void()>& then, bool withSound) {
    // The callback holds the object, so the caller may drop its own pointer meanwhile. isGiven is
    // set before anything else, or the destructor would give the reward a second time.
    reward->Claim([self = shared_from_this(), then] {
        self->isGiven = true;
        Forget(self->slot);
        if (then) then();
    }, withSound);
}

void PaidReward::HandOver(Bonuses won) {
    if (won.empty()) return;
    const auto present = std::make_shared<BonusGift>(std::move(won));
    present->offersFilm = false;
    engine::StartPersistentRoutine(ClaimOnMap(Keep(present)));
}

void PaidReward::Settle() {
    // Setting the flag also keeps the destructor from giving the price back. A second call finds
    // it set and does nothing.
    if (std::exchange(isGiven, true)) return;
    Forget(slot);
    engine::FileStore::SaveFrame();  // or who dies in this second has it back, and what he paid for, too
}

int PaidReward::OwedGems() {
    int gems = 0;
    for (int slot = 0; SaveService::Has(KeyOf(slot)); ++slot) {
        pugi::xml_document document;
        // Looks at the root element only: slots with 5 gems, a gift and 10 gems add up to 15,
        // whatever the gift contains. An empty slot fails to parse and is passed over.
        if (document.load_string(Stored(slot).c_str())) gems += document.child("BonusAddHardMoney").attribute("count").as_int();
    }
    return gems;
}

void PaidReward::GiveForgotten() {
    for (int slot = 0; SaveService::Has(KeyOf(slot)); ++slot) Give(slot);
}

}
