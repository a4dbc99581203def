/*
 * Shows a task's landmark beside its words, or gives the words that space. A map's level data lead
 * from the task's object type to a picture resource. Without an entry the landmark is null, which
 * hides the object just as Hide does.
 */
#include "game/rounds/display/landmark_picture.h"

#include "engine/interface/model_picture.h"
#include "engine/interface/rectangle.h"
#include "game/progress/level_rules.h"
#include "game/progress/maps_data_base.h"

namespace game::rounds {

void LandmarkPicture::Describe(engine::Fields<LandmarkPicture>& fields) { fields("words", &LandmarkPicture::words).Required(); }

void LandmarkPicture::Show(const progress::TaskGoal& task, int map) {
    const auto& pictures = progress::MapsDataBase::GetDesign(map).levelsData->pictures;
    const auto found = pictures.find(task.typeObject.uniqueObjectType);
    const engine::Object* const landmark = found == pictures.end() ? nullptr : engine::Resources::Load<engine::Object>(found->second);
    SetShown(landmark);
    if (landmark) object.Get<engine::ModelPicture>()->SetSubject(landmark);
}

void LandmarkPicture::Hide() { SetShown(false); }

void LandmarkPicture::SetShown(bool isShown) {
    // The offset below is moved, not set, so a repeated call would move it again. With a width of
    // 80, showing takes 80 from the words' right side and hiding gives 80 back.
    if (isShown == object.IsActiveSelf()) return;
    const float room = object.Get<engine::Rectangle>()->Size().x;
    words->SetOffsetMax(words->OffsetMax() - engine::Vec2(isShown ? room : -room, 0));
    object.SetActive(isShown);
}

}
