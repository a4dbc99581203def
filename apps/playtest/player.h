#pragma once

#include <atomic>
#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include <nlohmann/json.hpp>

#include "apps/playtest/costs.h"
#include "apps/playtest/report.h"
#include "apps/playtest/script.h"
#include "apps/playtest/scripted_player.h"
#include "engine/input/input.h"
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
    void PlayAsUsual() { scripted = ScriptedPlayer(); }  // nothing of the above

    std::function<void()> onFrame;  // after each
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
    void PlayFor(const Line& line);
    void PlayFor(double seconds);
    void PlayTutorial(const Line& line);
    void Try(const Line& line);
    void Remember();
    void Expect(const Line& line);
    void CheckFit();
    void CheckAnswers(const std::string& where);  // prints what is silent when it is tapped
    std::vector<std::string> LastingMisfits();
    // The screen as it is, in every language and shape. One that is about something else has no such button in reach.
    void CheckPage(const std::string& name, const std::string& button);
    // What speaks against "PATH OPERATION VALUE" from the given word on: nothing if it is true.
    std::optional<std::string> Objection(const Line& line, std::size_t first) const;
    void Type(const std::string& text);
    void Hide();  // as if another window covered the game
    void Release();
    void Press(engine::Key key);
    void Resize(int width, int height);
    void Cover(engine::Vec4 edges);  // pixels that the device covers: left, bottom, right, top
    void Grow(const Line& line);
    void Meet(const Line& line);
    void TellCosts(int frames);
    void TellRest(double seconds);
    void WatchForHitches(const std::string& next);
    void AddToHitches();  // a frame; waits until it would be over in play, so that workers are as far as they would be
    void TellHitches(const std::string& next);  // those of the frames since the last call
    void SavePicture(const std::string& file);
    void Film(const Line& line);
    void SaveTaken(const std::string& file);  // the last frame, if it was drawn
    void SaveDescription(const std::string& file);
    void Record(const std::string& file);

    engine::Vec2 Place(const Line& line) const;  // words 1 and 2 are shares of the screen, from its upper left corner

    std::unique_ptr<engine::Display> display;
    double frameTime = 1.0 / 60;
    double clock = 0;
    engine::DateTime& date;
    Report remembered;  // for "was.PATH"
    std::atomic<int> faults = 0;  // warnings and worse in the log, from any thread
    int unfit = 0;  // what "page" has found
    struct {
        std::string name;
        int every = 0;  // 0: nobody films
        int frame = 0;
    } film;
    std::string soundFile;  // empty: nobody listens
    std::vector<std::int16_t> recording;
    ScriptedPlayer scripted;

    std::optional<Hitches> hitches;  // while somebody looks for them
    std::string hitchesSince;
    std::vector<std::uint8_t> lastPicture;
    std::chrono::steady_clock::time_point frameEnd;

    struct Finger {
        bool isDown = false;
        engine::Vec2 place{0};  // pixels, from the lower left corner
    };
    std::map<int, Finger> hand;
    int finger = 0;  // the one that the script moves
};

}
