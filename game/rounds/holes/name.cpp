/*
 * Writes a hole's name and level on its label. The label is looked up anew on each call, and
 * without one nothing happens.
 */
#include "game/rounds/holes/name.h"

#include "engine/interface/text.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "game/rounds/eatable.h"
#include "game/rounds/holes/hole_label.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

void Name::Describe(engine::Fields<Name>& fields) {
    fields.Include<WorldText>();
    fields("colorList", &Name::colorList);
}

HoleLabel* Name::View() {
    const engine::Object* const label = Label();
    return label ? label->Get<HoleLabel>() : nullptr;
}

void Name::OnStarted() {
    // The tint is drawn once, at the start; an empty list leaves the label's own.
    if (HoleLabel* const view = View(); view && !colorList.empty()) view->name->SetTint(engine::Random::Pick(colorList));
    UpdateName();
}

void Name::UpdateName() {
    HoleLabel* const view = View();
    if (!view) return;
    const auto* const hole = object.Get<IEatable>();
    const int level = hole ? LocalInformation::round.enemiesLevels.Get(*hole) : 0;
    view->name->SetText(object.name);
    // Levels count from 0 in the table and from 1 on the sign: 2 is shown as 3.
    view->level->SetParameter("$", std::to_string(level + 1));
}

void Name::Jump() {
    if (HoleLabel* const view = View()) view->Jump();
}

}
