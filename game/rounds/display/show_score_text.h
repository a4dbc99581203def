#pragma once

#include <string>

#include "engine/objects/component_type.h"

namespace engine {
class Text;
}

namespace game::rounds {

// One thing that a round has reached, and below it the best so far, or that this is the best now.
class ScoresObjectsContainer : public engine::Component {
public:
    static void Describe(engine::Fields<ScoresObjectsContainer>& fields);

    void Show(const std::string& value, const std::string& best, bool isNew);

private:
    engine::Ref<engine::Text> value;
    engine::Ref<engine::Text> bestGO;
    engine::Ref<engine::Object> newGO;
};

// What the player has reached in a round, as the mode counts it. The bests are kept for each place and mode.
class ShowScoreText : public engine::Component {
public:
    static void Describe(engine::Fields<ShowScoreText>& fields);

    void OnEnabled() override;

    static float BestPercent();

private:
    engine::Ref<ScoresObjectsContainer> _place;
    engine::Ref<ScoresObjectsContainer> _kills;
    engine::Ref<ScoresObjectsContainer> _points;
    engine::Ref<ScoresObjectsContainer> _percent;
    engine::Ref<ScoresObjectsContainer> _time;
};

}
