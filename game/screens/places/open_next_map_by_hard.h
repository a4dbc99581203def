/*
 * Declares the window that sells the next locked place; OpenFor comes after showing it and before
 * a purchase.
 */
#pragma once

#include "utilities/windows/window_behavior.h"

namespace engine {
class Button;
class ModelPicture;
class Text;
}

namespace game::screens {

class LocationsView;

// Opens the next place before its stars are there, for gems.
class OpenNextMapByHardMenu final : public utilities::windows::WindowBehavior {
public:
    void OpenFor(LocationsView& places);
    void UnlockNextLocationByHard();

    static void Describe(engine::Fields<OpenNextMapByHardMenu>& fields);

protected:
    void Hide() override;

private:
    void UpdateUI();

    engine::Ref<engine::Text> _nextMapName;
    engine::Ref<engine::ModelPicture> _nextMapIcon;
    engine::Ref<engine::Button> _openNextMapByHardButton;
    engine::Ref<engine::Text> _priceText;
    // Told of a purchase; if null, only that step is left out.
    engine::Ref<LocationsView> places;
    // On offer since the last UpdateUI that found a locked place.
    int mapId = 0;
    int _price = 0;  // gems
};

}
