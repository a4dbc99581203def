/*
 * Helpers for sounds on the camera, for booster parameters and for showing prices. Sounds live as
 * audio sources added to the camera object: PlaySound adds or restarts them, and StopSound finds
 * them again by their clip. The booster helpers go from a booster's type to its parameters, and
 * from there to the entry for its present level.
 */
#include "game/older/extentions.h"

#include "engine/flow/routine.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/objects/object.h"
#include "engine/sound/audio_source.h"
#include "engine/storage/preferences.h"
#include "game/boosters/boosters_controller.h"
#include "game/money/money.h"
#include "game/shell/names/preference_keys.h"
#include "game/skins/skins_data_base.h"

namespace game::older {

namespace {

engine::Routine DestroyAfterClip(engine::AudioSource& source) {
    // Real seconds, since sound goes on when game time is slowed or stopped.
    co_await engine::RealSeconds(source.clip->Length());
    engine::Destroy(&source);
}

}

void Extentions::PlaySound(engine::Object& mainCamera, engine::AudioClip& audioClip, bool loop, float volume, bool noRepeat,
                           int noRepeatCount) {
    // Sounds count as on until something else is stored.
    if (engine::Preferences::GetInt(shell::PlayerPrefsController::Sounds, 1) != 1) return;
    if (noRepeat) {
        int restarted = 0;
        for (engine::AudioSource* const source : mainCamera.GetAll<engine::AudioSource>()) {
            if (source->clip != &audioClip) continue;
            source->Play();
            // With a count of 2 and one source at hand, that one restarts and a second is added
            // below. The next call restarts both and returns here.
            if (++restarted == noRepeatCount) return;
        }
    }
    auto& source = mainCamera.Add<engine::AudioSource>();
    source.clip = &audioClip;
    source.volume = volume;
    source.isLooping = loop;
    source.Play();
    // A looping source gets no such end and stays until StopSound or its camera removes it.
    if (!loop) source.StartRoutine(DestroyAfterClip(source));
}

void Extentions::StopSound(const engine::AudioClip& audioClip, engine::Object& mainCamera) {
    for (engine::AudioSource* const source : mainCamera.GetAll<engine::AudioSource>()) {
        if (source->clip == &audioClip) engine::Destroy(source);
    }
}

const boosters::BoosterParameters* Extentions::GetBoosterContainer(shell::BoosterType booster) {
    return boosters::BoosterParameters::LoadFromResources(booster);
}

const boosters::BosterConfig& Extentions::CurrentLevelOf(shell::BoosterType booster) {
    // The level index must lie within configs: at() throws for any other.
    return *GetBoosterContainer(booster)->configs.at(boosters::BoostersController::GetBoosterLevelIndex(booster));
}

void Extentions::SetAsPurchasable(engine::Text& text, engine::Image& image, int price, engine::Color thisColor) {
    const bool isPayable = money::Money::softMoney->IsHave(price);
    // Only the opacity changes, to a half; the colour itself is kept.
    text.SetTint(isPayable ? thisColor : engine::Color(engine::Vec3(thisColor), 0.5f));
    // Touches are only switched on here, so an image that should wait for the money has to begin
    // without them.
    if (isPayable) image.SetTakesTouches(true);
}

std::string OrderElement::ToString() const {
    const auto& skins = engine::Resources::Load<skins::SkinsDataBase>()->data;
    // The bounds are tested before the list is read, so -1 gives "-1".
    return id < 0 || id >= static_cast<int>(skins.size()) ? std::to_string(id) : fmt::format("{}: {}", id, skins[id].name);
}

}
