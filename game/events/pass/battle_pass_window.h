#pragma once

#include "engine/flow/routine.h"
#include "utilities/components/template_list.h"
#include "utilities/windows/window_behavior.h"

namespace engine {
class ModelPicture;
class ScrollView;
class Slider;
class Text;
}
namespace game::rewards {
class BonusCard;
}

namespace game::events {

class BattlePassModel;

// Which toys to find, and the presents that they bring, stage by stage.
class BattlePassWindow final : public utilities::windows::WindowBehavior {
public:
    static void Describe(engine::Fields<BattlePassWindow>& fields);
    void Initialize() override;

protected:
    void Show() override;
    void Hide() override;

private:
    engine::Routine Watch();
    void Update();
    void UpdateStages();
    void UpdateTask();
    void UpdateTimer();
    void ShowSummary();
    void NextStage();
    void TellOfScrolling();
    int TargetStage() const;
    engine::Vec2 WayTo(int stage) const;  // to have it first in the row

    engine::Ref<engine::ScrollView> stagesScroll;
    engine::Ref<utilities::components::TemplateList> stages;
    engine::Vec2 stageSizeOpen{0};          // from one to the next: on a wide screen, on an upright one
    engine::Ref<engine::Object> separator;  // stands among them, before the open one
    engine::Ref<engine::Object> end;        // of the row

    engine::Ref<engine::ModelPicture> toy;  // what the open stage asks for
    engine::Ref<engine::Text> task;
    engine::Ref<engine::Slider> slider;
    engine::Ref<engine::Text> text;
    engine::Ref<engine::Text> textStageNumber;  // how many are done
    engine::Ref<engine::Object> done;           // all stages are
    engine::Ref<engine::Text> timer;
    std::vector<engine::Ref<rewards::BonusCard>> summary;  // what the better row holds in all

    BattlePassModel* model = nullptr;
};

}
