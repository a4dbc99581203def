#include "game/screens/register_screens.h"

#include "game/screens/action_timer_ui.h"
#include "game/screens/action_ui.h"
#include "game/screens/after_game.h"
#include "game/screens/back_button.h"
#include "game/screens/confetti.h"
#include "game/screens/last_seconds.h"
#include "game/screens/pause_form_view.h"
#include "game/screens/retry_button.h"
#include "game/screens/start_timer.h"

namespace game::screens {

void RegisterScreens() {
    using engine::ComponentTypes;
    ComponentTypes::Add<ActionTimerUI>("ActionTimerUI");
    ComponentTypes::Add<ActionUIInitializer>("ActionUIInitializer");
    ComponentTypes::Add<AfterGameEndAnimation>("AfterGameEndAnimation");
    ComponentTypes::Add<AfterGameFactory>("AfterGameFactory");
    ComponentTypes::Add<AfterGameLeaderBoard>("AfterGameLeaderBoard");
    ComponentTypes::Add<AfterGameMenu>("AfterGameMenu");
    ComponentTypes::Add<AfterGameTimeClock>("AfterGameTimeClock");
    ComponentTypes::Add<BackButton>("BackButton");
    ComponentTypes::Add<ClosePauseButton>("ClosePauseButton");
    ComponentTypes::Add<Confetti>("Confetti");
    ComponentTypes::Add<GameActionUI>("GameActionUI");
    ComponentTypes::Add<JoystickCanvas>("JoystickCanvas");
    ComponentTypes::Add<LastSeconds>("LastSeconds");
    ComponentTypes::Add<PauseFormTaskInfoTap>("PauseFormTaskInfoTap");
    ComponentTypes::Add<PauseFormView>("PauseFormView");
    ComponentTypes::Add<RetryButton>("RetryButton");
    ComponentTypes::Add<StartTimer>("StartTimer");
}

}
