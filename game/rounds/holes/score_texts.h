#pragma once

#include <map>

#include "engine/objects/object.h"

namespace game::rounds {

class AddScoreView;
class PlayerControl;

// The points that rise beside the player's hole.
class ScoreTexts {
public:
    explicit ScoreTexts(PlayerControl& hole) : hole(hole) {}

    void StartWaitingScoreAddText(int modifier);  // times what the rival was worth who has just been eaten
    void StartScoreText(int score, const engine::Ref<engine::Object>& scoreTemplate);  // if the mode shows points
    void ShowAddScore(int score, const engine::Ref<engine::Object>& scoreTemplate);    // in any mode

    bool hasAddScoreAnimation = true;

private:
    PlayerControl& hole;
    std::map<int, engine::Ref<AddScoreView>> shown;  // the last ones made from each template
};

}
