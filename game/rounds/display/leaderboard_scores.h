#pragma once

#include <span>
#include <vector>

#include "engine/objects/component_type.h"
#include "game/rounds/holes/hole_table.h"

namespace engine {
class Text;
}

namespace game::rounds {

class LeaderboardScoreLine : public engine::Component {
public:
    static void Describe(engine::Fields<LeaderboardScoreLine>& fields);

    // The first place is 0.
    void Show(int place, const HoleTable<int>::Entry& entry, const engine::Color* ownColor);  // null: another's
    void Clear();

    engine::Text& number() const { return *_number; }
    engine::Text& nick() const { return *_nick; }
    engine::Text& score() const { return *_score; }

private:
    engine::Ref<engine::Text> _number;
    engine::Ref<engine::Text> _nick;
    engine::Ref<engine::Text> _score;
    engine::Ref<engine::Object> _ownMark;  // is shown on the player's line
    engine::Ref<engine::Object> _crown;    // in place of the first one's number, as above his hole
};

// The round's board: five best holes, and a sixth line for a player who isn't among them.
class LeaderboardScores : public engine::Component {
public:
    static void Describe(engine::Fields<LeaderboardScores>& fields);
    void OnEnabled() override;

    void Show(std::span<const HoleTable<int>::Entry> sorted);  // best first

    int scoresCount() const { return static_cast<int>(_scoreLines.size()); }
    LeaderboardScoreLine& GetLine(int index) const { return *_scoreLines.at(index); }

private:
    engine::Ref<engine::Text> _title;  // what is counted: levels stand at the holes
    std::vector<engine::Ref<LeaderboardScoreLine>> _scoreLines;
    int _playersPlace = 0;  // when it was last shown
};

}
