#pragma once

#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "engine/tweens/tween.h"
#include "game/shell/names/booster_type.h"

namespace engine {
class Image;
class Sprite;
class Text;
}

namespace game::rounds {

// What the player has found in this round: coins, paid as soon as it is over, and boosters, which he has at once. Each hops
// out of the hole and flies here, which is only for show. On the result the counter runs down while its coins fly off.
class CollectAdditionalZubos : public engine::Component {
public:
    static CollectAdditionalZubos* Current();  // null without a display

    // A coin pops up where it is, hops to its sign and shrinks to its size. The world may stand still meanwhile.
    static engine::Routine Fly(engine::Ref<engine::Object> coin, const engine::Image& to);

    void AddZubos(int count);
    void AddBooster(shell::BoosterType type, bool isByAbility);

    static void Describe(engine::Fields<CollectAdditionalZubos>& fields);
    void OnStarted() override;

private:
    void Clear();
    void Pay();
    void CatchAll();  // what is still in the air
    void ShowZubos(int count);
    void ShowCount(engine::Text& counter, int count) const;
    void ShowBoosters();
    engine::Ref<engine::Object> PopUp(const engine::Sprite* sign);  // from nothing, in the middle of the screen
    static engine::Tween Hop(const engine::Ref<engine::Object>& thing, const engine::Image& to);
    engine::Routine ArriveZubos(int count);
    engine::Routine ArriveBooster(shell::BoosterType type);

    bool isPaid = false;
    int shownZubos = 0;
    engine::Color boosterTint{1};  // another one for what a skin has found beyond the usual
    std::vector<engine::Ref<engine::Object>> inTheAir;
    engine::Ref<engine::Object> flying;  // template
    engine::Ref<engine::Object> counters;
    engine::Ref<engine::Object> inRound;  // one of these two holds them
    engine::Ref<engine::Object> onResult;
    engine::Ref<engine::Image> zuboIcon;
    engine::Ref<engine::Text> zubosCount;
    engine::Ref<engine::Image> boosterIcon;
    engine::Ref<engine::Text> boostersCount;
    engine::Ref<engine::Object> forLater;
    const engine::Sprite* anyBooster = nullptr;  // until it is known what comes in this round
};

}
