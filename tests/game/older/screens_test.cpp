/*
 * Loads a page of older screens and works it as a finger would: buttons are fired, an age is put
 * into its field, the form for a duel's end is switched on, and the state left behind is read
 * back. Each test makes its RoundWorld before the page. The duel takes its result from
 * LocalInformation::round, so the scores are written before the page is made and the end before
 * the form appears.
 */
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/text.h"
#include "engine/storage/preferences.h"
#include "game/older/meet_window.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/sound/sounds_container.h"
#include "tests/game/rounds/round_world.h"

using namespace engine;
using game::shell::ApplicationController;
using Keys = game::shell::PlayerPrefsController;

namespace {

Object& MakePage() { return Instantiate(*Resources::Load<Object>("samples/older/screens")); }

}

TEST_CASE("Consent is given by whoever has ticked the box, and can be taken back until then") {
    RoundWorld world;
    Object& page = MakePage();
    auto& window = *page.GetBelow<game::older::MeetWindow>();
    int completed = 0;
    window.Init([&] { ++completed; }, false);
    // A button that isn't interactable ignores the press, so OK can be pressed too early without
    // failing the test; completed and the preference tell whether it had any effect.
    const auto press = [&](const char* name) {
        Button& button = *page.Find(name)->Get<Button>();
        if (button.IsInteractable()) button.Fire();
    };
    press("MeetOkButton");
    press("MeetAcceptButton");
    press("MeetWithdrawConsentButton");
    press("MeetOkButton");
    CHECK(completed == 0);
    CHECK(!Preferences::Has(Keys::MeetAccepted));
    press("MeetAcceptButton");
    press("MeetOkButton");
    CHECK(completed == 1);
    CHECK(Preferences::GetBool(Keys::MeetAccepted));
    CHECK(!window.object.IsActive());
}

TEST_CASE("An age that can't be one is mended") {
    RoundWorld world;
    auto& field = *MakePage().Find("Age")->Get<InputField>();
    struct Case { const char* typed; const char* left; };
    const Case cases[] = {{"12", "12"}, {"99", "99"}, {"100", "99"}, {"150", "99"}, {"-3", "1"}, {"0", "0"}, {"old", ""}, {"7th", ""}, {"", ""},
                          {"99999999999999999999999", ""}};
    for (const Case& c : cases) {
        INFO(c.typed);
        field.SetValue(c.typed);
        // SetValue only puts the text in; ended is called by hand as the end of editing. So 150 is
        // cut to 99 and -3 raised to 1, yet 0 stays, and a number too long for an integer leaves
        // the field empty rather than at 99.
        field.ended(field.Value());
        CHECK(field.Value() == c.left);
    }
    field.SetValue("0");
    field.Select();
    CHECK(field.Value().empty());
}

TEST_CASE("The end of a duel names the winner, and his side wears the crown") {
    RoundWorld world;
    game::shell::SoundsContainer* const sounds = ApplicationController::run.soundsController;
    ApplicationController::run.soundsController = Resources::Load<game::shell::SoundsContainer>();
    game::rounds::PlayerControl& player = world.AddPlayer();
    game::rounds::Enemy& rival = world.AddRival("Rival");
    game::rounds::LocalInformation::round.scores[player] = 30;
    game::rounds::LocalInformation::round.scores[rival] = 10;
    Object& page = MakePage();
    CHECK(page.Find("Points")->Get<Text>()->Content() == ".....................30");

    using Goal = game::rounds::RoundEnd::Goal;
    struct Case { Goal goal; bool isTie; const char* label; float crownX; };
    const Case cases[] = {{Goal::Reached, false, "Win", -288}, {Goal::Missed, false, "Lose", 288}, {Goal::Missed, true, "Tie", 0}};
    Object& form = *page.Find("Win Form Pvp");
    for (const Case& c : cases) {
        INFO(c.label);
        // The end has to be set before the form is switched on, and the form goes off after each
        // case so that the next one is shown afresh.
        game::rounds::LocalInformation::round.end = game::rounds::RoundEnd{.goal = c.goal, .isTie = c.isTie};
        form.SetActive(true);
        // Both labels are const char*, so one becomes a std::string to compare the text and not
        // the addresses.
        for (const char* label : {"Win", "Lose", "Tie"}) CHECK(form.Find("Result")->Find(label)->IsActive() == (label == std::string(c.label)));
        Object& crown = *form.Find("Crown");
        CHECK(crown.IsActive() == !c.isTie);
        if (!c.isTie) CHECK(crown.Get<Rectangle>()->AnchoredPosition().x == c.crownX);
        form.SetActive(false);
    }
    // run is static and outlives this test, so the container found at the start is put back.
    ApplicationController::run.soundsController = sounds;
}
