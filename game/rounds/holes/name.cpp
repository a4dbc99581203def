#include "game/rounds/holes/name.h"

#include "engine/interface/text.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

void Name::Describe(engine::Fields<Name>& fields) {
    fields.Include<WorldText>();
    fields("colorList", &Name::colorList);
}

void Name::OnStarted() {
    if (engine::Text* text = Shown(); text && !colorList.empty()) text->SetTint(engine::Random::Pick(colorList));
    UpdateName();
}

void Name::UpdateName() {
    const auto* const hole = object.Get<IEatable>();
    const int level = hole ? LocalInformation::round.enemiesLevels.Get(*hole) : 0;
    SetText(fmt::format("{}\n lvl {}", object.name, level + 1));
}

}
