#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/object.h"

namespace game::rounds {

class PlayerControl;

// The points that rise from the player's hole, a text for each bite.
class ScoreTexts {
public:
    explicit ScoreTexts(PlayerControl& hole) : hole(hole) {}

    void StartWaitingScoreAddText(int modifier);  // times what the rival was worth who has just been eaten
    void StartScoreText(int score, const engine::Ref<engine::Object>& scoreTemplate);  // if the mode shows points
    void ShowAddScore(int score, const engine::Ref<engine::Object>& scoreTemplate);    // in any mode

    bool hasAddScoreAnimation = true;

private:
    engine::Routine WaitScoreAddText(int score, engine::Ref<engine::Object> scoreTemplate);

    PlayerControl& hole;
};

}
