#include "game/rounds/display/swallowed_by.h"

#include "engine/interface/text.h"
#include "engine/objects/object.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "utilities/animations/do_animation.h"

namespace game::rounds {

void SwallowedBy::Describe(engine::Fields<SwallowedBy>& fields) {
    fields("words", &SwallowedBy::words).Required();
    fields("comingBack", &SwallowedBy::comingBack).Required();
    fields("animation", &SwallowedBy::animation).Required();
}

void SwallowedBy::Tell(std::string_view name, bool doesComeBack) {
    const auto& example = LocalInformation::round.place->prefabsContainer->swallowedBy;
    auto* const made = LocalInformation::display.Show<SwallowedBy>(example);
    if (!made) return;
    made->words->SetParameter("$", name);
    made->comingBack->SetActive(doesComeBack);
    made->animation->Play([made] { engine::Destroy(&made->object); });
}

}
