#pragma once

#include "engine/events/event.h"
#include "game/shell/windows/base_button_listener.h"
#include "utilities/windows/window_behavior.h"

namespace game::screens {

class LocationsCardsView;

// All places. A tap chooses one; the menu behind comes back with it when this closes.
class LocationsView final : public utilities::windows::WindowBehavior {
public:
    inline static engine::Event<> onHidden;

    void Close();
    void OpenUnlockMenu();
    void OnNewMapOpened(int mapId);  // for gems, from here

    static void Describe(engine::Fields<LocationsView>& fields);
    void OnCreated() override;

protected:
    void Show() override;

private:
    static int GetActiveLocation();  // that the menu behind shows
    void ChangeMap(int newMap);
    void UpdateUnlockButton();

    engine::Ref<LocationsCardsView> _cardsView;
    engine::Ref<engine::Object> _unlockButton;
    engine::Ref<engine::Object> confetti;  // for a place that was bought
    int _currentMap = 0;
    int _shownMap = 0;  // in the menu behind
};

// The door to it, with a mark while something has opened that nobody has looked at, and "New" until the special places were seen.
class OpenLocationsViewButton : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<OpenLocationsViewButton>& fields);
    void OnStarted() override;

protected:
    void OnClick() override;

private:
    void UpdateWarning();
    void OnNewMapOpen(bool isOpen);
    static engine::Routine ReadIslets();

    engine::Ref<engine::Object> _warningIco;
    engine::Ref<engine::Object> _newLabel;
};

}
