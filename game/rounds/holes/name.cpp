#include "game/rounds/holes/name.h"

#include "engine/drawing/camera.h"
#include "engine/input/screen.h"
#include "engine/interface/canvas.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/rectangle.h"
#include "engine/interface/text.h"
#include "engine/localisation/localised_text.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "engine/physics/opening.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

void Name::Describe(engine::Fields<Name>& fields) {
    fields.Include<WorldText>();
    fields("colorList", &Name::colorList);
}

namespace {

// From 0 while they keep clear of each other to 1 when one lies deep in the other.
float Overlap(const engine::Area& name, const engine::Area& other) {
    const engine::Area common = name.Common(other);
    if (common.IsEmpty()) return 0;
    const engine::Vec2 share = common.Size() / glm::max(name.Size(), 1.0f);
    constexpr float deep = 0.35f;
    return std::min(std::min(share.x, share.y) / deep, 1.0f);
}

engine::Area OnScreen(const engine::Opening& pit, const engine::Camera& camera) {
    const engine::Vec3 place = pit.transform.Position(), corner = engine::Vec3(1, 0, 1) * pit.Radius();
    return {engine::Vec2(camera.ToScreen(place - corner)), engine::Vec2(camera.ToScreen(place + corner))};
}

// The same for the name of this hole.
float HiddenByName(const engine::Area& name, const engine::Object& hole) {
    auto* const other = hole.IsActive() ? hole.Get<Name>() : nullptr;
    const engine::Text* const words = other ? other->Shown() : nullptr;
    return words ? Overlap(name, words->OnScreen()) : 0;
}

// The same for clock, bar and boards, which have a canvas each beside that of the names.
float HiddenByDisplay(const engine::Area& name, const engine::Object& label) {
    const engine::Object* const names = label.Parent();
    const engine::Object* const display = names ? names->Parent() : nullptr;
    if (!display) return 0;
    float hidden = 0;
    for (const engine::Object* const part : display->Children()) {
        if (part == names || !part->IsActive() || !part->Get<engine::Canvas>()) continue;
        const engine::Area board = part->Get<engine::Rectangle>()->OnScreen();
        const bool isGlow = board.Size().x > 0.9f * static_cast<float>(engine::Screen::Width());  // it hides nothing
        if (!isGlow) hidden = std::max(hidden, Overlap(name, board));
    }
    return hidden;
}

}

void Name::OnLateFrame() {
    const auto& player = LocalInformation::player;
    engine::Text* const own = Shown();
    auto* const group = own ? own->object.GetInParents<engine::CanvasGroup>() : nullptr;
    if (!group || !player) return;
    if (&player->object == &object) return KeepOffRivals();
    const bool isDanger = ShowStrength() == Rivalry::Danger;
    const engine::Area place = own->OnScreen();
    const auto farness = [&](const engine::Transform& hole) { return glm::distance(hole.Position(), player->transform.Position()); };
    const auto isBelow = [&](const Enemy& rival) {
        const bool isOtherDanger = RivalryWith(rival) == Rivalry::Danger;
        return isDanger == isOtherDanger ? farness(rival.transform) > farness(transform) : isOtherDanger;
    };
    float hidden = std::max(isDanger ? 0 : HiddenByName(place, player->object), HiddenByDisplay(place, group->object));
    for (const engine::Ref<Enemy>& rival : LocalInformation::round.enemies) {
        if (rival && &rival->object != &object && isBelow(*rival)) hidden = std::max(hidden, HiddenByName(place, rival->object));
    }
    group->SetAlpha(1 - hidden);
}

void Name::KeepOffRivals() {
    constexpr float faintest = 0.15f;
    const engine::Camera* const camera = engine::Camera::Main();
    const engine::Text* const own = Shown();
    if (!camera || !own) return;
    float hidden = 0;
    for (const engine::Ref<Enemy>& rival : LocalInformation::round.enemies) {
        const auto* const pit = rival && rival->object.IsActive() ? rival->object.Get<engine::Opening>() : nullptr;
        if (!pit) continue;
        hidden = std::max(hidden, Overlap(own->OnScreen(), OnScreen(*pit, *camera)));
        if (RivalryWith(*rival) == Rivalry::Danger) hidden = std::max(hidden, HiddenByName(own->OnScreen(), rival->object));
    }
    own->object.GetInParents<engine::CanvasGroup>()->SetAlpha(1 - (1 - faintest) * hidden);
}

Rivalry Name::ShowStrength() {
    const auto* const hole = object.Get<IEatable>();
    const Rivalry rivalry = hole ? RivalryWith(*hole) : Rivalry::None;
    ShowPart("Prey", rivalry == Rivalry::Prey);
    ShowPart("Danger", rivalry == Rivalry::Danger);
    return rivalry;
}

void Name::OnStarted() {
    if (engine::Text* text = Shown(); text && !colorList.empty()) text->SetTint(engine::Random::Pick(colorList));
    UpdateName();
}

void Name::UpdateName() {
    const auto* const hole = object.Get<IEatable>();
    const int level = hole ? LocalInformation::round.enemiesLevels.Get(*hole) : 0;
    engine::LocalisedText shownLevel;
    shownLevel.SetParameter("$", std::to_string(level + 1));
    shownLevel.SetTerm("UI/LevelNumber");
    SetText(fmt::format("{}\n {}", object.name, shownLevel.Text()));
}

void Name::Jump() {
    engine::Text* const words = Shown();
    engine::Object* const plate = words ? words->object.Parent() : nullptr;
    if (!plate) return;
    engine::Tweens::Complete(plate->transform);
    PunchScale(plate->transform, engine::Vec3(0.45f, 0.45f, 0), 0.6f, {.back = 0.3f});
}

}
