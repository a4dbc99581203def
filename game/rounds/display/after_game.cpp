#include "game/rounds/display/after_game.h"

#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/services/device.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/leaderboard_scores.h"
#include "game/rounds/display/retry_button.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/application_controller.h"
#include "game/shell/audio_system.h"
#include "utilities/animations/do_animation.h"

namespace game::rounds {

using shell::ApplicationController;

void AfterGameLeaderBoard::Describe(engine::Fields<AfterGameLeaderBoard>& fields) {
    fields("leaderBoard", &AfterGameLeaderBoard::_leaderBoard).Required();
}

void AfterGameLeaderBoard::Show() {
    AfterGameSubMenu::Show();
    _leaderBoard->Show(ApplicationController::gameController->modeHandler->ranking().Sorted());
}

void AfterGameTimeClock::Describe(engine::Fields<AfterGameTimeClock>& fields) {
    fields("text", &AfterGameTimeClock::_text).Required();
}

void AfterGameTimeClock::Initialize() { _text->SetText(LocalInformation::actionTimer->text()); }

void AfterGameLocationCompletePercentUI::Describe(engine::Fields<AfterGameLocationCompletePercentUI>& fields) {
    fields("text", &AfterGameLocationCompletePercentUI::_text).Required();
    fields("slider", &AfterGameLocationCompletePercentUI::_slider).Required();
}

void AfterGameLocationCompletePercentUI::Initialize() {
    const float percent = LocalInformation::round.isLocationCompleted ? 100 : LocalInformation::CalculatePercent();
    _text->SetText(fmt::format("{:.1f}%", percent));
    _slider->SetFill(percent / 100);
}

void AfterGameMenu::Describe(engine::Fields<AfterGameMenu>& fields) {
    fields("subMenusParent", &AfterGameMenu::_subMenusParent).Required();
    fields("win", &AfterGameMenu::_win).Required();
    fields("lose", &AfterGameMenu::_lose).Required();
    fields("place", &AfterGameMenu::_place).Required();
    fields("score", &AfterGameMenu::_score).Required();
    fields("retryButton", &AfterGameMenu::_retryButton).Required();
}

void AfterGameMenu::Initialize() { _retryButton->Initialize(*LocalInformation::round.gameManagerComp); }

void AfterGameMenu::SetTaskData() {
    _win->SetActive(ApplicationController::isWin);
    _lose->SetActive(!ApplicationController::isWin);
    const BaseGameModeHandler& mode = *ApplicationController::gameController->modeHandler;
    _place->object.Parent()->SetActive(mode.resultParts().place);
    _place->SetText("#" + mode.GetPlaceText());
}

void AfterGameMenu::CountUpScore() {
    const int score = LocalInformation::round.scores.Get(*LocalInformation::player);
    _score->SetText("0");
    TweenValue(_score.Get(), 0, score, 0.9f, [this](int shown) { _score->SetText(std::to_string(shown)); })
        .After(0.4f)
        .Unscaled()
        .OnComplete([this] { PunchScale(_score->transform, engine::Vec3(0.3f), 0.4f, {.back = 0.2f}).Unscaled(); });
}

void AfterGameMenu::Show(bool /*isTutorial*/) {
    engine::Device::Current().KeepScreenOn(false);
    object.SetActive(true);
    for (const engine::Ref<AfterGameSubMenu>& menu : _subMenus) menu->Show();
    CountUpScore();
    shell::AudioSystemExtension::Play(ApplicationController::soundsController->uiSounds.moveAftergame);
}

void AfterGameFactory::Describe(engine::Fields<AfterGameFactory>& fields) {
    fields("menu", &AfterGameFactory::_menu).Required();
    fields("timeClock", &AfterGameFactory::_timeClock).Required();
    fields("leaderBoard", &AfterGameFactory::_leaderBoard).Required();
    fields("locationCompletePercentUI", &AfterGameFactory::_locationCompletePercentUI).Required();
}

AfterGameMenu& AfterGameFactory::GetAfterGame() const {
    return *engine::Instantiate(*_menu, &LocalInformation::round.mainCanvas->object).Get<AfterGameMenu>();
}

void AfterGameFactory::TryAddSubMenus(AfterGameMenu& menu) const {
    const auto add = [&](const engine::Ref<engine::Object>& entry) {
        auto& subMenu = *engine::Instantiate(*entry, &menu.subMenusParent()).Get<AfterGameSubMenu>();
        subMenu.Initialize();
        menu.AddSubMenu(subMenu);
    };
    // One of them fills the screen.
    const ResultParts parts = ApplicationController::gameController->modeHandler->resultParts();
    if (parts.leaderBoard) add(_leaderBoard);
    else if (parts.time) add(_timeClock);
    else if (parts.percent) add(_locationCompletePercentUI);
}

void AfterGameEndAnimation::Describe(engine::Fields<AfterGameEndAnimation>& fields) {
    fields("animation", &AfterGameEndAnimation::_animation).Required();
}

void AfterGameEndAnimation::Show(std::function<void()> onAnimationComplete) {
    _animation->Play([this, onAnimationComplete = std::move(onAnimationComplete)] {
        onAnimationComplete();
        engine::Destroy(&object);
    });
}

}
