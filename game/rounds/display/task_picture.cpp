/*
 * Shows the model that belongs to a task's goal and makes room for it by narrowing the rectangles
 * beside it. Show and Hide both end in SetShown, which gives the room back when the picture goes.
 */
#include "game/rounds/display/task_picture.h"

#include "engine/interface/model_picture.h"
#include "engine/interface/rectangle.h"
#include "game/progress/level_rules.h"
#include "game/progress/maps_data_base.h"

namespace game::rounds {

void TaskPicture::Describe(engine::Fields<TaskPicture>& fields) { fields("beside", &TaskPicture::beside).Required(); }

void TaskPicture::Show(const progress::TaskGoal& task, int map) {
    const std::string& thing = progress::MapsDataBase::GetDesign(map).levelsData->PictureOf(task.typeObject);
    // A goal without a picture has an empty name, which loads nothing and hides the picture.
    const auto* const shown = thing.empty() ? nullptr : engine::Resources::Load<engine::Object>(thing);
    SetShown(shown);
    if (!shown) return;
    // Landmarks are built for who looks at the map; people, animals and cars look the other way.
    constexpr float aboutFace = 180;
    auto& picture = *object.Get<engine::ModelPicture>();
    picture.SetTurn(task.typeObject.IsUnique() ? 0 : aboutFace);
    picture.SetSubject(shown);
}

void TaskPicture::Hide() { SetShown(false); }

void TaskPicture::SetShown(bool isShown) {
    // The offsets below change by a difference, so a repeated call in the same state would shift
    // the neighbours once more. With a width of 120, a right offset of -20 goes to -140 and back
    // to -20.
    if (isShown == object.IsActiveSelf()) return;
    const float room = object.Get<engine::Rectangle>()->Size().x;
    for (const auto& each : beside) each->SetOffsetMax(each->OffsetMax() - engine::Vec2(isShown ? room : -room, 0));
    object.SetActive(isShown);
}

}
