#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "apps/playtest/costs.h"
#include "apps/playtest/expectations.h"
#include "apps/playtest/parts.h"
#include "apps/playtest/recording.h"
#include "apps/playtest/report.h"
#include "apps/playtest/script.h"
#include "apps/playtest/scripted_player.h"
#include "engine/input/input.h"
#include "engine/log/log.h"
#include "engine/maths/vectors.h"
#include "engine/platform/display.h"
#include "engine/time/date_time.h"

namespace playtest {

// Plays the game with the lines of a script, through touches and keys only. Its clock is the game's: every frame lasts
// 1/60 s, or what "rate" says, however long the machine takes for it.
class Player {
public:
    // Starts the game, or a template by itself if `sample` names one.
    // `first` are lines on what is authored, which come before its first scene.
    // `date` is what the calendar says. It goes with the script's clock. `samples`: of each pixel; more are smoother.
    Player(int width, int height, unsigned seed, const std::string& sample, const std::vector<Line>& first, engine::DateTime& date,
           int samples = 4);
    ~Player();  // the game ends as if its window was closed

    // Throws a Failure if the line can't be done, or isn't true.
    void Do(const Line& line);
    bool IsTrue(const Line& line) const;  // of "wait until"
    void Favour(const game::progress::ObjectType& things) { scripted.Favour(things); }
    void Spare(const game::progress::ObjectType& landmark) { scripted.Spare(landmark); }
    void LeaveRivals() { scripted.LeaveRivals(); }
    engine::gl::Pixels TakePicture();
    void PlayAsUsual() { scripted = ScriptedPlayer(); }  // nothing of the above

    std::function<void()> onFrame;  // after each
    bool isWatched = false;  // every frame is drawn, as in a window
    std::string pageFolder;  // for the pictures of "page"; empty: none are taken

private:
    Report Describe() const;
    void Frame();
    void DrawFrame();  // the others run unseen, which is much faster
    void WaitFor(double seconds);
    void WaitUntil(const Line& line);

    void Tap(const std::string& target);
    void MoveFinger(engine::Vec2 place, double seconds);
    void Steer(double degrees, double seconds);
    void Release();
    void Press(engine::Key key);
    void Show();
    void Type(const std::string& text);
    void PlayFor(const Line& line);
    void PlayFor(double seconds);
    engine::Vec2 Place(const Line& line) const;  // words 1 and 2 are shares of the screen, from its upper left corner

    void Hide();  // as if another window covered the game
    void Resize(int width, int height);
    void Cover(engine::Vec4 edges);  // pixels that the device covers: left, bottom, right, top

    void Try(const Line& line);
    void Expect(const Line& line);
    void CheckFit();
    void CheckAnswers(const std::string& where);  // prints what is silent when it is tapped
    std::vector<std::string> LastingMisfits();
    // The screen as it is, in every language and shape. One that is about something else has no such button in reach.
    void CheckPage(const std::string& name, const std::string& button);

    void SaveShot(const std::string& file);
    void SaveDescription(const std::string& file);
    void TellCosts(int frames);
    void TellRest(const Line& line);
    void WatchForHitches(const std::string& next);

    std::unique_ptr<engine::Display> display;
    double frameTime = 1.0 / 60;
    double clock = 0;
    engine::DateTime& date;
    std::atomic<int> faults = 0;  // warnings and worse in the log, from any thread
    const engine::LogListener faultCounter{
        [this](const engine::LogEntry& entry) { faults += entry.level != engine::LogLevel::Information; }};
    int unfit = 0;  // what "page" has found
    Expectations expectations;
    ScriptedPlayer scripted;
    PartsWatch parts;
    Film film;
    SoundRecording sound;
    std::optional<HitchWatch> hitches;  // while somebody looks for them

    struct Finger {
        bool isDown = false;
        engine::Vec2 place{0};  // pixels, from the lower left corner
    };
    std::map<int, Finger> hand;
    int finger = 0;  // the one that the script moves
};

}
