#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Button;
class Text;
}

namespace game::rewards {

class OpenedContentView;

// A skin that is given is worn at once, at its first level. So it is shown, and who likes his former one better has that back.
class GivenSkinView : public engine::Component {
public:
    // Does nothing while that one is still worn.
    static void Show(int formerSkin);

    static void Describe(engine::Fields<GivenSkinView>& fields);

private:
    void WearAgain();

    engine::Ref<OpenedContentView> view;
    engine::Ref<engine::Button> back;
    engine::Ref<engine::Text> backWords;
    int former = 0;
};

}
