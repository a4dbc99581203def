/*
 * Turns script lines into touches, keys and frames of a running game. Do picks a method by the
 * first word of a line, and whatever takes time ends up in Frame, where clock, calendar, display
 * and recorders move on together. A line that can't be done or isn't true throws a Failure, which
 * Try swallows for the line it wraps. The touch commands share `hand` and `finger`: a finger that
 * one line puts down stays down for the next ones, until it is released, taps or the game is
 * hidden.
 */
#include "apps/playtest/player.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <iostream>
#include <ranges>
#include <utility>

#include "apps/playtest/answers.h"
#include "apps/playtest/authored_values.h"
#include "apps/playtest/page.h"
#include "apps/playtest/staging.h"
#include "engine/application/application.h"
#include "engine/application/rest.h"
#include "engine/application/window_loop.h"
#include "engine/input/onlooker.h"
#include "engine/input/screen.h"
#include "engine/interface/misfits.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/on_screen.h"
#include "engine/interface/touches.h"
#include "engine/jobs/jobs.h"
#include "engine/localisation/localisation.h"
#include "engine/maths/random.h"
#include "engine/sound/sound_output.h"
#include "engine/storage/preferences.h"
#include "engine/time/slices.h"
#include "engine/time/time.h"
#include "game/game.h"

namespace playtest {

// `date` is kept as a reference and moves on with each frame, so the caller's object must outlive
// the player.
Player::Player(int width, int height, unsigned seed, const std::string& sample, const std::vector<Line>& first, engine::DateTime& date,
               int samples)
    : display(engine::Display::OpenPicture(width, height, samples)), date(date) {
    // A constructor that throws gets no destructor call, so game::Stop isn't reached for a game
    // that never started.
    if (!display) throw Failure("this machine can't draw pictures");
    display->isWatched = false;
    engine::Random::SetSeed(seed);
    // Frames follow each other faster than threads can answer, and the same script must play the same game.
    engine::Jobs::SetThreadCount(0);
    engine::Slices::areWhole = true;
    // Holds `first` by reference, so it is good only while this constructor runs. Do uses the
    // members, which are all built by now.
    const auto prepare = [&] { for (const Line& line : first) Do(line); };
    if (sample.empty()) game::Start(prepare);
    else game::StartSample(sample, prepare);
}

// The members go after this body has run, so the display still exists while the game stops.
Player::~Player() {
    if (hitches) hitches->Tell("");
    game::Stop();
    engine::SoundOutput::Close();
}

// The first match wins, so a special form has to stand before the general one: "wait until" before
// "wait", "favour rivals" before "favour". A key other than back or debug matches nothing and ends
// at the last branch.
void Player::Do(const Line& line) {
    const std::string& command = Word(line, 0);
    // Told before the line is done, so that the frames it causes are counted after it.
    if (hitches && (command == "tap" || command == "key")) hitches->Tell(line.text);
    if (command == "wait" && line.words.size() > 1 && line.words[1] == "until") WaitUntil(line);
    else if (command == "wait") WaitFor(Number(line, 1));
    else if (command == "try") Try(line);

    else if (command == "tap") Tap(Word(line, 1));
    else if (command == "hold") MoveFinger(Place(line), 0);
    else if (command == "move") MoveFinger(Place(line), Number(line, 3));
    else if (command == "steer") Steer(Number(line, 1), Number(line, 2));
    else if (command == "release") Release();
    else if (command == "finger") finger = static_cast<int>(Number(line, 1));
    else if (command == "key" && Word(line, 1) == "back") Press(engine::Key::Back);
    else if (command == "key" && Word(line, 1) == "debug") Press(engine::Key::DebugView);
    else if (command == "type") Type(Word(line, 1));

    else if (command == "play") PlayFor(line);
    else if (command == "favour" && Word(line, 1) == "rivals") scripted.Hunt();
    else if (command == "favour") scripted.Favour(game::progress::ObjectType::Named(Word(line, 1)));
    else if (command == "stay") scripted.StayWithin(static_cast<float>(Number(line, 1)));
    else if (command == "grow") Grow(line);
    else if (command == "meet") Meet(line);
    else if (command == "tutorial") PlayTutorial(line);

    else if (command == "hide") Hide();
    else if (command == "show") Show();
    else if (command == "size") Resize(static_cast<int>(Number(line, 1)), static_cast<int>(Number(line, 2)));
    else if (command == "notch") Cover({Number(line, 1), Number(line, 2), Number(line, 3), Number(line, 4)});
    else if (command == "rate") frameTime = 1 / Number(line, 1);
    else if (command == "threads") engine::Jobs::SetThreadCount(static_cast<int>(Number(line, 1)));
    else if (command == "date") date = Date(line, date);
    else if (command == "asset") SetAssetField(Word(line, 1), Word(line, 2), Word(line, 3));
    else if (command == "remote") SetRemoteValue(Word(line, 1), Word(line, 2));

    else if (command == "remember") expectations.Remember(Describe());
    else if (command == "expect") Expect(line);
    else if (command == "fits") CheckFit();
    else if (command == "answers") CheckAnswers(Word(line, 1));
    else if (command == "page") CheckPage(Word(line, 1), Word(line, 2));

    else if (command == "shot") SaveShot(Word(line, 1));
    else if (command == "film") film.Begin(line);
    else if (command == "record") sound.Begin(Word(line, 1));
    else if (command == "dump") SaveDescription(Word(line, 1));
    else if (command == "costs") TellCosts(static_cast<int>(Number(line, 1)));
    else if (command == "rests") TellRest(line);
    else if (command == "parts") parts.Begin(line);
    else if (command == "hitches") WatchForHitches(line.text);
    else throw Failure("there is no command \"" + command + "\"");
}

void Player::Type(const std::string& text) {
    engine::Input::TypeText(text);
    Frame();
}

// The hand is emptied along with the engine's touches. If a finger still counted as down here,
// MoveFinger would send moves without a new touch after the game is shown again.
void Player::Hide() {
    engine::Application::Pause();
    engine::Input::CancelTouches();
    hand.clear();
}

// As on a phone that has needed the graphics card's memory for others meanwhile.
void Player::Show() {
    display->LoseContext();
    engine::Application::Resume();
}

void Player::Release() {
    engine::Input::TouchUp(finger);
    hand[finger].isDown = false;
    Frame();
}

// Down and up get a frame each, so that the game sees the key held in one frame and let go in a
// later one.
void Player::Press(engine::Key key) {
    engine::Input::KeyDown(key);
    Frame();
    engine::Input::KeyUp(key);
    Frame();
}

void Player::Resize(int width, int height) {
    display->Resize(width, height);
    Frame();
}

void Player::Cover(engine::Vec4 edges) {
    engine::Screen::Resize(display->Width(), display->Height(), edges);
    Frame();
}

// Bytes that aren't valid UTF-8 are replaced in the file; by default the library would throw on
// them.
void Player::SaveDescription(const std::string& file) {
    DrawFrame();
    Report report = Describe();
    report["misfits"] = engine::Misfits();
    std::ofstream(file) << report.dump(2, ' ', false, nlohmann::json::error_handler_t::replace) << '\n';
}

Report Player::Describe() const {
    Report report = DescribeGame();
    report["faults"] = faults.load();
    report["unfit"] = unfit;
    return report;
}

// Clock and date move on even when the application is ending, and only the rest is left out.
// Otherwise the loops that wait for the clock, such as WaitFor, would never finish.
void Player::Frame() {
    clock += frameTime;
    date += std::chrono::round<engine::TimeSpan>(std::chrono::duration<double>(frameTime));
    engine::Calendar::SetNow(date);
    if (engine::Application::IsEnding()) return;
    display->ReadEvents();
    // This frame is drawn if anyone needs its picture. The earlier value is kept and put back
    // below, so that a wish for one frame doesn't make the following ones slow.
    const bool wasWatched =
        std::exchange(display->isWatched, display->isWatched || isWatched || film.WantsNextFrame() || parts.WantsNextFrame() || hitches);
    const auto before = engine::Time::FrameCount();
    // When watched, one call may not bring a new engine frame, so it is repeated until the count
    // has moved. The script's clock has still gone on by just one frame.
    do {
        engine::Application::Frame(frameTime);
    } while (isWatched && engine::Time::FrameCount() == before && !engine::Application::IsEnding());  // scenes take longer to change then
    if (hitches) hitches->AddFrame(display->TakePicture().bytes, frameTime);
    display->isWatched = wasWatched;
    parts.EndFrame();
    film.AddFrame(*display);
    if (onFrame) onFrame();
    sound.AddFrame(frameTime);
}

// The half frame rounds to the nearest number of frames and absorbs what adding up fractions gets
// wrong. At 1/60 s, 0.1 s takes 6 frames: after 5 the clock is at 0.083, and 0.092 is still below
// 0.1; after 6 it is past it.
void Player::WaitFor(double seconds) {
    for (const double end = clock + seconds; clock + frameTime / 2 < end;) Frame();
}

// Word 2 says what to ask for, as word 1 is "until". Text is looked up before the costly report is
// made. An unknown word throws at once, so a misspelt line doesn't wait until its limit.
bool Player::IsTrue(const Line& line) const {
    const std::string& what = Word(line, 2);
    if (what == "text") return engine::IsTextInView(Word(line, 3));
    const Report report = Describe();
    if (what == "scene") return report["scene"] == Word(line, 3);
    if (what == "round") return report["round"]["state"] == Word(line, 3);
    if (what.find('.') != what.npos) return !expectations.Objection(report, line, 2);
    throw Failure("a script can wait until scene, text, round or what expect knows");
}

// The last word is the limit in seconds. At 60 frames a second it asks about ten times a second,
// so what is true for less than 6 frames can go unnoticed. With a limit of 0 it fails without
// asking.
void Player::WaitUntil(const Line& line) {
    const double limit = Number(line, line.words.size() - 1);
    for (const double end = clock + limit; clock < end;) {
        if (IsTrue(line)) return;
        for (int i = 0; i < 6; ++i) Frame();  // asking costs more than a frame
    }
    throw Failure(fmt::format("it didn't come within {} s", limit));
}

void Player::Tap(const std::string& target) {
    while (engine::Touches::IsScreenNew()) Frame();  // who taps has seen what he taps on
    // Looked up only after the waiting, since a button may still move while its screen is new.
    const engine::Vec2 place = PlaceOfButton(target);
    engine::Input::TouchDown(finger, place);
    WaitFor(0.1);
    engine::Input::TouchUp(finger);
    hand[finger].isDown = false;
    WaitFor(0.05);
}

// With 0 seconds the finger jumps to the place in a single frame. Otherwise it glides from where
// it was last, and if it was up, it touches down there first. Half a second at 1/60 s makes 30
// moves, the last of them exactly on `place`.
void Player::MoveFinger(engine::Vec2 place, double seconds) {
    Finger& moved = hand[finger];
    const engine::Vec2 from = seconds > 0 ? moved.place : place;
    if (!std::exchange(moved.isDown, true)) engine::Input::TouchDown(finger, from);
    const int frames = std::max(1, static_cast<int>(std::lround(seconds / frameTime)));
    for (int i = 1; i <= frames; ++i) {
        moved.place = glm::mix(from, place, static_cast<float>(i) / static_cast<float>(frames));
        engine::Input::TouchMove(finger, moved.place);
        Frame();
    }
}

// 0 is away from the camera, 90 to the right. The thumb stays down.
void Player::Steer(double degrees, double seconds) {
    const engine::Vec2 size(engine::Screen::Width(), engine::Screen::Height());
    // Places count from the lower left corner, so this is the middle of the width, a quarter of
    // the way up. On 1080 x 1920 pixels it is (540, 480), and the thumb goes 108 pixels from
    // there.
    const engine::Vec2 rest = size * engine::Vec2(0.5f, 0.25f);
    // A thumb that isn't down yet touches at the rest point first. That costs one frame more than
    // `seconds`.
    if (!hand[finger].isDown) MoveFinger(rest, 0);
    const double angle = glm::radians(degrees);
    const float reach = 0.1f * std::min(size.x, size.y);
    MoveFinger(rest + reach * engine::Vec2(std::sin(angle), std::cos(angle)), frameTime);
    // The move above has used one frame. For 0.1 s at 1/60 s, 5 more follow, 6 in all.
    WaitFor(seconds - frameTime);
}

void Player::PlayFor(const Line& line) {
    const Skill* const skill = FindSkill(line.words.size() > 2 ? line.words[2] : "practised");
    if (!skill) throw Failure("nobody plays like a " + line.words[2]);
    scripted.SetSkill(*skill);
    // After a number of seconds the thumb stays down, and later lines go on from there. Only a
    // whole round ends with a release.
    if (Word(line, 1) != "round") return PlayFor(Number(line, 1));
    // Seconds of the game's clock, half an hour, so that a round that never ends can't hold up the
    // script.
    constexpr double longest = 1800;
    for (const double end = clock + longest; clock < end && DescribeRound()["state"] == "playing";) PlayFor(1);
    Release();
}

// Asks for a new direction every 0.1 s. Without one it just waits, and a thumb that is down stays
// where it is.
void Player::PlayFor(double seconds) {
    constexpr double step = 0.1;
    for (const double end = clock + seconds; clock + step / 2 < end;) {
        if (const std::optional<double> direction = scripted.Direction()) Steer(*direction, step);
        else WaitFor(step);
    }
}

// For lines that may come too late, such as a tap on what has gone.
void Player::Try(const Line& line) {
    try {
        // The same line without the word "try", under its old number and text. Only a Failure is
        // swallowed; what the line did before it failed remains done.
        Do({line.number, {line.words.begin() + 1, line.words.end()}, line.text});
    } catch (const Failure&) {
    }
}

void Player::Expect(const Line& line) {
    if (const std::optional<std::string> objection = expectations.Objection(Describe(), line, 1)) throw Failure(*objection);
}

void Player::CheckFit() {
    const std::vector<std::string> misfits = LastingMisfits();
    if (!misfits.empty()) throw Failure(fmt::format("{}", fmt::join(misfits, "\n  ")));
}

void Player::CheckAnswers(const std::string& where) {
    constexpr double touch = 0.1, answer = 0.5;  // seconds
    while (engine::Touches::IsScreenNew()) Frame();
    // The time that passes is the same with a tap and without, 0.6 s, so that the two can be
    // compared. What is silent gets printed and doesn't fail the script.
    const std::vector<std::string> silent = SilentOnes([this](std::optional<engine::Vec2> tap) {
        if (tap) engine::Input::TouchDown(finger, *tap);
        WaitFor(touch);
        if (tap) engine::Input::TouchUp(finger);
        WaitFor(answer);
    });
    if (!silent.empty()) std::cout << fmt::format("{}: silent when tapped\n  {}\n", where, fmt::join(silent, "\n  ")) << std::flush;
}

// A message that is just dropping in from the edge is none.
std::vector<std::string> Player::LastingMisfits() {
    // Asked twice, 0.7 s apart, and only what is found both times counts. They are compared as
    // text, and what turns up only the second time is left out.
    std::vector<std::string> misfits = engine::Misfits();
    if (misfits.empty()) return misfits;
    WaitFor(0.7);
    const std::vector<std::string> later = engine::Misfits();
    std::erase_if(misfits, [&](const std::string& each) { return std::ranges::find(later, each) == later.end(); });
    return misfits;
}

void Player::CheckPage(const std::string& name, const std::string& button) {
    PlaceOfButton(button);  // or something else is open
    const int width = display->Width(), height = display->Height();
    const std::string language = engine::Localisation::Language();
    Page page;
    for (const std::string& each : engine::Localisation::Languages()) {
        engine::Localisation::SetLanguage(each);
        for (const Shape& shape : Shapes()) {
            // The display comes first, because Cover takes the screen's size from it.
            display->Resize(shape.width, shape.height);
            Cover(shape.notch);
            Frame();  // what follows the layout comes one later
            page.Add(each, shape, LastingMisfits());
            if (pageFolder.empty()) continue;
            DrawFrame();
            page.Add(display->TakePicture());
        }
    }
    engine::Localisation::SetLanguage(language);
    engine::Preferences::Flush();  // so that the game speaks it also after a kill
    Resize(width, height);
    // Misfits don't throw here. They add up over all pages and appear in Describe as "unfit",
    // where "expect" can ask for them.
    unfit += page.CountMisfits();
    if (page.CountMisfits() > 0) std::cerr << name << '\n' << page.TellMisfits();
    const std::string file = fmt::format("{}/{}.png", pageFolder, name);
    if (!pageFolder.empty() && !page.Save(file)) throw Failure(file + " can't be written");
}

// Always as many frames, or a script would play on differently where a picture was missing.
void Player::DrawFrame() {
    display->isWatched = true;
    Frame();
    // Model pictures are taken between two drawn frames, so that the second can show what the
    // first asked for.
    engine::ModelPicture::TakeAll();
    Frame();
    display->isWatched = false;
}

engine::gl::Pixels Player::TakePicture() {
    DrawFrame();
    return display->TakePicture();
}

void Player::SaveShot(const std::string& file) {
    DrawFrame();
    SavePicture(*display, file);
}

void Player::TellCosts(int frames) {
    display->isWatched = true;
    fmt::print("{}", MeasureFrames(frames, [this] { Frame(); }));
    std::cout.flush();
    display->isWatched = false;
}

void Player::TellRest(const Line& line) {
    constexpr double calm[] = {9, 35, 95};  // seconds until all that may calm down has done so, and until fewer pictures do
    if (hand[finger].isDown) Release();
    engine::Rest rest;
    const bool isHidden = engine::Application::IsPaused(engine::PauseReason::Hidden);
    // A hidden game is measured with the longer steps it would get then. The number of frames
    // below is worked out after this, so it covers the same seconds either way.
    const double usual = std::exchange(frameTime, isHidden ? engine::hiddenFrameTime : frameTime);
    const auto layAside = [&] {  // as the window would
        display->isWatched = !isHidden && !rest.SkipsPicture(frameTime);
        Frame();
    };
    const int frames = static_cast<int>(std::lround(Number(line, 1) / frameTime));
    fmt::print("{}:\n", fmt::join(line.words.begin() + 2, line.words.end(), " "));
    // All three times count from the same `begin`, and the frames measured in between are part of
    // them: the second waits until 35 s, not 9 + 35.
    for (const double begin = clock; const double after : calm) {
        while (clock < begin + after) layAside();
        fmt::print("  {:2} s aside, {}", after, MeasureSecond(frames, frameTime, layAside));
        std::cout.flush();
    }
    display->isWatched = false;
    frameTime = usual;
    engine::Onlooker::isThere = false;
}

// The first call starts the watch, later ones only tell it what comes next. It lasts as long as
// the player, and each frame is drawn and its picture taken from then on.
void Player::WatchForHitches(const std::string& next) {
    if (hitches) hitches->Tell(next);
    else hitches.emplace(next);
}

// The script counts from the top and the engine from the bottom, so the height is turned round:
// 0.5 and 0.25 on 1000 x 2000 pixels give (500, 1500).
engine::Vec2 Player::Place(const Line& line) const {
    return {Number(line, 1) * engine::Screen::Width(), (1 - Number(line, 2)) * engine::Screen::Height()};
}

}
