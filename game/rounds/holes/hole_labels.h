#pragma once

#include "engine/flow/recycled.h"
#include "engine/maths/area.h"
#include "engine/objects/component_type.h"
#include "game/rounds/display/free_screen.h"
#include "game/rounds/holes/rivalry.h"

namespace engine {
class Camera;
}

namespace game::rounds {

class HoleLabel;
class IEatable;

// Puts the labels of all holes beside them. As long as a part of a hole is in view that can swallow
// the player, or that he can swallow nearby, its level can be read: the sign moves along the rim to where there is room, clear
// of boards, buttons, the thumb, other signs and the player's own mouth. It stays on its side while it can. The most dangerous
// and the nearest come first; in a crowd the others are smaller. Other signs stay at their rim or go, and so do names where they
// would lie on something.
class HoleLabels : public engine::Component {
public:
    static void Describe(engine::Fields<HoleLabels>& fields);
    void OnLateFrame() override;

    // With eyes and leaves, which stand up at the far side.
    static engine::Area OnScreen(const engine::Object& hole, const engine::Camera& camera);

    // Whether a board there covers much of a hole that matters to the player: a danger, and prey nearby. Or, if nothing is seen
    // through the board, any rival.
    bool IsHidden(const engine::Area& board, bool isOpaque) const;

private:
    struct Seen {
        HoleLabel* label;
        engine::Vec2 middle;  // of its hole on the screen
        engine::Area hole;    // with what stands around it
        Rivalry rivalry;
        bool isPlayer;
        bool isHelper;
        bool isUrgent;
        float farness;         // from the player
        bool isSmall = false;  // in a crowd

        int Rank() const;
        engine::Vec2 AtRim(engine::Vec2 sign, float angle) const;
        bool IsAtRim(engine::Vec2 place, engine::Vec2 sign, float angle) const;
    };
    void Add(IEatable& hole, const engine::Camera& camera);
    void MakeRoom();
    void PlaceSign(const Seen& seen);
    void PlaceName(const Seen& seen);
    static bool IsNear(const Seen& seen);
    bool HasRoom(const Seen& seen, engine::Vec2 sign) const;  // where the sign is
    float ChooseAngle(const Seen& seen, engine::Vec2 sign, bool isNew) const;
    engine::Vec2 FindRoom(const Seen& seen, engine::Vec2 sign, float angle) const;

    float rivalsAngle = 90;    // where signs belong while there is room, in degrees: above the hole
    float playersAngle = 270;  // below it
    float staysFor = 0.4f;     // seconds without room there, before a sign changes sides
    float glidesFor = 0.1f;    // seconds, for most of the way there

    engine::RecycledVector<Seen> inView;
    FreeScreen screen;  // without what the signs take, as soon as they have their places
};

}
