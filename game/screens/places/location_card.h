#pragma once

#include <functional>
#include <string>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Button;
class ModelPicture;
class Slider;
class Text;
}

namespace game::screens {

enum class LocationCardStateType {
    Active, Inactive,                  // open, and chosen or not
    Locked,
    CompleteActive, CompleteInactive,  // all its stars are there
    RefreshActive, RefreshInactive,    // its tasks were renewed before
    Soon,                              // no place, only a promise
};

// What a card says, whichever look it has.
struct LocationCardValues {
    std::string descriptionTerm;  // while it is locked
    int starsToUnlock = 0;        // still missing; 0: it opens by a reward
    int day = 0;                  // of the calendar, which gives it; 0: none does
    int stars = 0;
    int maxStars = 0;
    int rank = 1;         // how often its tasks were renewed, and one
    int refreshCost = 0;  // what renewing them pays
};

// The part of a card that its state changes. What a look doesn't have is left out.
class LocationCardLook : public engine::Component {
public:
    void Fill(const LocationCardValues& values);
    engine::Button* Refresh() const { return refresh.Get(); }

    static void Describe(engine::Fields<LocationCardLook>& fields);

private:
    engine::Ref<engine::Text> description;
    engine::Ref<engine::Object> starsHint;
    engine::Ref<engine::Text> starsCountToUnlock;
    engine::Ref<engine::Text> day;
    engine::Ref<engine::Text> starsCountText;
    engine::Ref<engine::Slider> starsSlider;
    engine::Ref<engine::Text> rankedStarsCountText;
    engine::Ref<engine::Text> refreshHardCountText;
    engine::Ref<engine::Button> refresh;
};

// A place in the list of places. Each of its looks is made when it is first needed, and shows what was said before.
class LocationCardView : public engine::Component {
public:
    int mapId = -1;

    void Init(std::function<void()> onClick, std::function<void()> onRefresh);
    void SetPlace(const std::string& nameTerm, const engine::Object* islet);
    void SetValues(LocationCardValues values);
    void UpdateWarningState(bool isActive);  // nobody has looked at it yet
    bool isActiveWarning() const;

    LocationCardStateType currentState() const { return _currentState; }
    void SetState(LocationCardStateType state);
    // Its partner in the same pair: chosen or not. Locked ones stay as they are.
    void Choose(bool isChosen);
    void LightUp();  // out of the dark, once the window in front of it has gone

    static void Describe(engine::Fields<LocationCardView>& fields);

private:
    LocationCardLook* LookFor(LocationCardStateType state);
    engine::Routine Celebrate(float after);

    engine::Ref<engine::Text> locationName;
    engine::Ref<engine::ModelPicture> ico;
    engine::Ref<engine::Object> chosen;
    engine::Ref<engine::Object> warningIco;

    engine::Ref<engine::Object> open;  // the templates of its looks
    engine::Ref<engine::Object> locked;
    engine::Ref<engine::Object> promised;
    engine::Ref<engine::Object> complete;
    engine::Ref<engine::Object> refreshed;
    engine::Ref<engine::Object> soon;
    engine::Ref<engine::Object> opening;  // stars over a place that is bought

    struct Look {
        const engine::Object* original;
        engine::Ref<LocationCardLook> made;
    };
    std::vector<Look> looks;
    LocationCardValues values;
    LocationCardStateType _currentState = LocationCardStateType::Locked;
    std::function<void()> onRefresh;
};

}
