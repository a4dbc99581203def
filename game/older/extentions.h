#pragma once

#include <string>

#include "engine/interface/rectangle.h"
#include "game/boosters/booster_parameters.h"
#include "game/shell/advertisements/first_free.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/screen/screen_orientation.h"
#include "game/shell/sound/feedback.h"
#include "game/shell/sound/menu_music.h"

namespace engine {
class AudioClip;
class Image;
class Text;
}

namespace game::older {

// Once one toolbox for everything, so its names are found here, too. Today each tool lies with its purpose.
class Extentions : public shell::UserStatsPrefs,
                   public shell::ScreenOrientation,
                   public shell::MenuMusic,
                   public shell::Feedback,
                   public shell::GameADSUtility,
                   public shell::FirstFree {
public:
    // On a source of the camera's own, which goes when the clip is over. With `noRepeat` one that plays already begins
    // anew; from `noRepeatCount` of these on, that is all.
    static void PlaySound(engine::Object& mainCamera, engine::AudioClip& audioClip, bool loop = false, float volume = 1,
                          bool noRepeat = false, int noRepeatCount = 1);
    static void StopSound(const engine::AudioClip& audioClip, engine::Object& mainCamera);

    static const boosters::BoosterParameters* GetBoosterContainer(shell::BoosterType booster);
    template<class T>
    static const T& GetCurrentBoosterCharacteristics(shell::BoosterType booster) {  // throws for a booster with other ones
        return dynamic_cast<const T&>(CurrentLevelOf(booster));
    }

    // A price in coins: pale while it can't be paid; a press counts once it can. Today a button that can't be pressed is grey.
    static void SetAsPurchasable(engine::Text& text, engine::Image& image, int price, engine::Color thisColor);

private:
    static const boosters::BosterConfig& CurrentLevelOf(shell::BoosterType booster);
};

struct ComponentExtension {
    static engine::Rectangle* GetRectTransform(const engine::Component& component) { return component.object.Get<engine::Rectangle>(); }
};

// A place in an authored order, which reads as the thing that stands there.
struct OrderElement {
    int id = 0;

    operator int() const { return id; }
    std::string ToString() const;  // "3: Honey", or "99" when there is no such skin
};

}
