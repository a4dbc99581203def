#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "engine/objects/object.h"
#include "game/progress/map_data.h"

namespace engine {
class ScrollView;
}

namespace game::screens {

class LocationCardView;

// One of the two lists of places.
class LocationsCardsSwitchButton : public engine::Component {
public:
    void SetFront(bool isFront);
    void UpdateWarningState(bool isActive) { _warningIco->SetActive(isActive); }
    void ShowNewLabel(bool isShown) { _newLabel->SetActive(isShown); }

    static void Describe(engine::Fields<LocationsCardsSwitchButton>& fields);

private:
    engine::Ref<engine::Object> _activeState;
    engine::Ref<engine::Object> _warningIco;
    engine::Ref<engine::Object> _newLabel;
};

// The cards of the places: common ones in one list, special ones and a promise in the other. Each list is made when it
// is first shown. One card is chosen: that of the place that the player will see next. The tutorial's place is the first of the
// common ones, for a player who has one.
class LocationsCardsView : public engine::Component {
public:
    using Type = progress::LocationsCardsDisplayType;
    static constexpr int tutorialMap = -1;

    std::function<void(int mapId)> onCardClick;
    std::function<void(int mapId)> onRefresh;  // without one, no card offers it
    std::function<void(Type)> onSwitched;      // by the player

    void Show(int selectedMap);
    void Hide();
    void SwitchTo(Type type);
    void SwitchToCommon() { SwitchTo(Type::Common); }
    void SwitchToSpecial() { SwitchTo(Type::Special); }
    void SelectCardWithMap(int mapId);
    void OnMapOpened(int mapId);
    void LightUp(int mapId);  // it was bought: one sees what the gems were for
    bool IsCommon() const { return _currentDisplayType == Type::Common; }

    // Opened, and not looked at yet. The one that the menu shows was.
    static bool IsHaveNewOpenedLocation();

    static void Describe(engine::Fields<LocationsCardsView>& fields);
    void OnCreated() override;
    void OnCanvasChanged() override;

private:
    static constexpr int promisedMap = -2;  // it doesn't exist yet

    std::vector<engine::Ref<LocationCardView>>& Cards(Type type) { return lists[static_cast<int>(type)]; }
    static std::vector<int> MapsOf(Type type);
    bool MakeCards(Type type, int most);  // some more of them; true once all are there
    LocationCardView& MakeCard(int mapId, std::function<void()> refresh);
    LocationCardView& MakePlaceCard(int mapId);
    LocationCardView& MakePromise();
    LocationCardView& MakeTutorialCard();
    void ApplyStartCardState(LocationCardView& card) const;
    LocationCardView* Find(int mapId) const;
    void ShowList(Type type);
    void UpdateMarks();
    void StartCardsBounceAnimation();
    void TryCancelCardsBounceAnimation();
    engine::Routine Open(Type type);
    engine::Routine ShowChosen();

    engine::Ref<engine::Object> card;
    engine::Ref<engine::ScrollView> scroll;
    engine::Ref<engine::Object> entries;
    engine::Ref<LocationsCardsSwitchButton> commonButton;
    engine::Ref<LocationsCardsSwitchButton> specialButton;
    float _startScale = 0.8f;  // of the cards as they pop up

    std::vector<engine::Ref<LocationCardView>> lists[2];
    std::optional<Type> _currentDisplayType;
    engine::RoutineHandle opening;
    int _selectedMap = 0;
};

}
