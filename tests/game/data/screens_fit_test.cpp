#include "engine/events/event_bus.h"
#include "engine/input/screen.h"
#include "engine/interface/on_screen.h"
#include "engine/localisation/localisation.h"
#include "game/shell/game_events.h"
#include "tests/game/rounds/played_round.h"

using namespace engine;
using game::shell::GameEvents;

namespace {

void CheckAllLanguages(PlayedRound& game, const char* screen, const char* mainButton) {
    const PixelRect safe = Screen::SafeArea();
    for (const char* language : {"en", "de", "ru"}) {
        INFO(screen, ", ", std::string(language));
        Localisation::SetLanguage(language);
        game.Seconds(0.1);
        for (const TextOnScreen& text : TextsOnScreen()) {
            INFO(text.text);
            CHECK_FALSE(text.isCutOff);
        }
        bool isThere = false;
        for (const ControlOnScreen& control : ControlsOnScreen()) {
            if (control.object != mainButton) continue;
            isThere = control.isReachable;
            CHECK(control.place.x >= safe.x);
            CHECK(control.place.x + control.place.width <= safe.x + safe.width);
        }
        CHECK(isThere);
    }
    Localisation::SetLanguage("en");
}

}

TEST_CASE("A round's screens fit phones and tablets beside a notch, in every language") {
    struct Case { std::string_view what; int width, height; };
    const Case cases[] = {{"long phone, upright", 1080, 2400}, {"long phone, wide", 2400, 1080}, {"tablet, upright", 1536, 2048},
                          {"tablet, wide", 2048, 1536}, {"small phone", 360, 640}};
    for (const Case& c : cases) {
        INFO(c.what);
        const float notch = static_cast<float>(std::max(c.width, c.height)) / 25;
        Screen::Resize(c.width, c.height, c.height > c.width ? Vec4(0, 0, 0, notch) : Vec4(notch, 0, 0, 0));
        PlayedRound game;
        CheckAllLanguages(game, "round", "Pause");
        EventBus::Broadcast(GameEvents::OpenExitForm);
        game.Seconds(1);
        CheckAllLanguages(game, "pause", "Resume");
        EventBus::Broadcast(GameEvents::CloseExitForm);
        game.Seconds(0.1);
        EventBus::Broadcast(GameEvents::GameOver);
        game.Seconds(5);
        CheckAllLanguages(game, "end", "Again");
    }
    Screen::Resize(1080, 1920);
}
