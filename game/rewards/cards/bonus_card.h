#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Image;
class ModelPicture;
class Text;
}

namespace game::rewards {

struct BonusLook;

// How a reward looks wherever one is shown: its picture, how much of it, its name. What a template doesn't have is left out.
class BonusCard : public engine::Component {
public:
    static void Describe(engine::Fields<BonusCard>& fields);

    void Show(const BonusLook& look);

private:
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::ModelPicture> islet;
    engine::Ref<engine::Text> countText;
    engine::Ref<engine::Text> nameText;
};

// A card in a pop-up: each appears a moment after the one before it, as cards are dealt.
class BonusCardEffect : public engine::Component {
public:
    static void Describe(engine::Fields<BonusCardEffect>& fields);
    void OnEnabled() override;

private:
    engine::Routine Reveal();

    std::vector<engine::Ref<engine::Object>> objectsToActivate;
};

}
