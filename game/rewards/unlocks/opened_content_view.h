/*
 * Holds the window for opened content and the asset that names a window template for each kind.
 * Users load the asset, instantiate the template they need and call Show on the copy; Hide ends
 * it.
 */
#pragma once

#include <functional>

#include "engine/data/resources.h"
#include "engine/objects/object.h"

namespace engine {
class Button;
}

namespace game::rewards {

class BonusCard;
struct BonusLook;

// "New booster!": its picture and name, until the player has seen enough.
class OpenedContentView : public engine::Component {
public:
    void Show(const BonusLook& look, std::function<void()> whenClosed);
    void Hide();

    static void Describe(engine::Fields<OpenedContentView>& fields);

private:
    engine::Ref<BonusCard> content;
    engine::Ref<engine::Button> closeButton;
    // Empty if nothing is to follow, and emptied by Hide.
    std::function<void()> onClosed;
};

// The template for each kind.
class OpenedContentPopUpFactory : public engine::Asset {
public:
    static constexpr const char* resource = "OpenedContentPopUpFactory";
    static void Describe(engine::Fields<OpenedContentPopUpFactory>& fields);

    engine::Ref<OpenedContentView> location;
    engine::Ref<OpenedContentView> skin;
    engine::Ref<OpenedContentView> booster;
};

}
