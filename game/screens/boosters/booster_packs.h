#pragma once

#include <vector>

#include "engine/data/resources.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/component_type.h"
#include "game/shell/names/booster_type.h"

namespace engine {
class Button;
class Image;
class Sprite;
class Text;
}
namespace utilities::components {
class TemplateList;
}

namespace game::screens {

// Several boosters for coins, so many of each type. The more skins the player has, the nearer the price to its upper end.
struct BoostersPackParameters {
    const engine::Sprite* icon = nullptr;
    engine::Term nameTerm;
    std::vector<shell::BoosterType> boosters;
    int count = 4;
    int minSoftPrice = 0;
    int maxSoftPrice = 0;

    bool IsAllBoostersInPackOpened() const;
    int GetPrice() const;
    static void Describe(engine::Fields<BoostersPackParameters>& fields);
};

// What is on sale: a card shows the first of its packs whose boosters are all open, or nothing.
class BoosterPacksContainer : public engine::Asset {
public:
    static constexpr const char* resource = "BoosterPacks";

    struct Card {
        std::string name;  // in reports
        std::vector<BoostersPackParameters> packs;
        const BoostersPackParameters* Choose() const;
        static void Describe(engine::Fields<Card>& fields);
    };
    std::vector<Card> cards;

    static void Describe(engine::Fields<BoosterPacksContainer>& fields);
    void Validate(std::vector<std::string>& problems) const override;
};

class BoostersPacksList;

class BoostersPack : public engine::Component {
public:
    void Show(const BoostersPackParameters& pack, BoostersPacksList& list);
    void PurchaseBySoft();

    static void Describe(engine::Fields<BoostersPack>& fields);

private:
    const BoostersPackParameters* _parameters = nullptr;
    engine::Ref<BoostersPacksList> _list;
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Text> nameText;
    engine::Ref<utilities::components::TemplateList> descriptions;  // a line for each type
    engine::Ref<engine::Button> purchaseButton;
    engine::Ref<engine::Text> priceText;
};

// All packs. It follows the purse while it is open.
class BoostersPacksList : public engine::Component {
public:
    static void Describe(engine::Fields<BoostersPacksList>& fields);
    void OnEnabled() override;

    void Buy(const BoostersPackParameters& pack);

private:
    void UpdateView(int coins);

    engine::Ref<utilities::components::TemplateList> cards;
};

}
