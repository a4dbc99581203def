#include "apps/playtest/player.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <iostream>
#include <ranges>
#include <thread>
#include <utility>

#include "apps/playtest/answers.h"
#include "apps/playtest/authored_values.h"
#include "apps/playtest/costs.h"
#include "apps/playtest/page.h"
#include "apps/playtest/report.h"
#include "engine/application/application.h"
#include "engine/application/rest.h"
#include "engine/input/input.h"
#include "engine/input/onlooker.h"
#include "engine/input/screen.h"
#include "engine/interface/misfits.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/touches.h"
#include "engine/jobs/jobs.h"
#include "engine/localisation/localisation.h"
#include "engine/log/log.h"
#include "engine/maths/random.h"
#include "engine/sound/sound_output.h"
#include "engine/sound/wave_file.h"
#include "engine/storage/preferences.h"
#include "engine/storage/storage.h"
#include "game/game.h"
#include "game/modes/tutorial/first_tutorial.h"
#include "game/modes/tutorial/tutorial_handlers.h"
#include "game/modes/tutorial/tutorial_levels.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/shell/tutorial/first_tutorial_prefs.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "utilities/types/enum_name.h"

namespace playtest {

namespace {

// "round.player.score" or "holes.0.name" in the report.
const Report* Follow(const Report& report, const std::string& path) {
    const Report* found = &report;
    std::size_t start = 0;
    while (start <= path.size()) {
        const std::size_t end = std::min(path.find('.', start), path.size());
        const std::string step = path.substr(start, end - start);
        if (found->is_object() && found->contains(step)) {
            found = &(*found)[step];
        } else if (found->is_array() && step == "count") {
            return found;
        } else if (found->is_array() && !step.empty() && step.find_first_not_of("0123456789") == std::string::npos &&
                   std::stoul(step) < found->size()) {
            found = &(*found)[std::stoul(step)];
        } else {
            return nullptr;
        }
        start = end + 1;
    }
    return found;
}

template<class T>
bool Compare(const T& a, const std::string& operation, const T& b) {
    if (operation == "==") return a == b;
    if (operation == "!=") return a != b;
    if (operation == "<") return a < b;
    if (operation == "<=") return a <= b;
    if (operation == ">") return a > b;
    if (operation == ">=") return a >= b;
    throw Failure(operation + " is none of == != < <= > >=");
}

// What "remember" keeps, also over a restart, as the game's process has gone then.
std::filesystem::path RememberedFile() { return engine::Storage::Absolute("Services/remembered.json"); }

}

Player::Player(int width, int height, unsigned seed, const std::string& sample, const std::vector<Line>& first, engine::DateTime& date,
               int samples)
    : display(engine::Display::OpenPicture(width, height, samples)), date(date) {
    if (!display) throw Failure("this machine can't draw pictures");
    display->isWatched = false;
    engine::Log::SetListener([this](const engine::LogEntry& entry) { faults += entry.level != engine::LogLevel::Information; });
    if (std::ifstream before(RememberedFile()); before) remembered = Report::parse(before);
    engine::Random::SetSeed(seed);
    // Frames follow each other faster than threads can answer, and the same script must play the same game.
    engine::Jobs::SetThreadCount(0);
    const auto prepare = [&] { for (const Line& line : first) Do(line); };
    if (sample.empty()) game::Start(prepare);
    else game::StartSample(sample, prepare);
}

Player::~Player() {
    TellHitches("");
    game::Stop();
    engine::Log::SetListener(nullptr);
    if (!recording.empty() && !engine::SaveWave(soundFile, recording)) std::cerr << "can't write " << soundFile << std::endl;
    engine::SoundOutput::Close();
}

void Player::Do(const Line& line) {
    const std::string& command = line.words[0];
    if (command == "tap" || command == "key") TellHitches(line.text);
    if (command == "wait" && line.words.size() > 1 && line.words[1] == "until") WaitUntil(line);
    else if (command == "wait") WaitFor(Number(line, 1));
    else if (command == "tap") Tap(Word(line, 1));
    else if (command == "hold") MoveFinger(Place(line), 0);
    else if (command == "move") MoveFinger(Place(line), Number(line, 3));
    else if (command == "steer") Steer(Number(line, 1), Number(line, 2));
    else if (command == "play") PlayFor(line);
    else if (command == "favour" && Word(line, 1) == "rivals") scripted.Hunt();
    else if (command == "stay") scripted.StayWithin(static_cast<float>(Number(line, 1)));
    else if (command == "tutorial") PlayTutorial(line);
    else if (command == "favour") scripted.Favour(game::progress::ObjectType::Named(Word(line, 1)));
    else if (command == "finger") finger = static_cast<int>(Number(line, 1));
    else if (command == "costs") TellCosts(static_cast<int>(Number(line, 1)));
    else if (command == "rests") TellRest(Number(line, 1));
    else if (command == "hitches") WatchForHitches(line.text);
    else if (command == "grow") Grow(line);
    else if (command == "meet") Meet(line);
    else if (command == "rate") frameTime = 1 / Number(line, 1);
    else if (command == "threads") engine::Jobs::SetThreadCount(static_cast<int>(Number(line, 1)));
    else if (command == "try") Try(line);
    else if (command == "type") Type(Word(line, 1));
    else if (command == "hide") Hide();
    else if (command == "show") engine::Application::Resume();
    else if (command == "release") Release();
    else if (command == "key" && Word(line, 1) == "back") Press(engine::Key::Back);
    else if (command == "key" && Word(line, 1) == "debug") Press(engine::Key::DebugView);
    else if (command == "size") Resize(static_cast<int>(Number(line, 1)), static_cast<int>(Number(line, 2)));
    else if (command == "notch") Cover({Number(line, 1), Number(line, 2), Number(line, 3), Number(line, 4)});
    else if (command == "date") date = Date(line, date);
    else if (command == "asset") SetAssetField(Word(line, 1), Word(line, 2), Word(line, 3));
    else if (command == "remote") SetRemoteValue(Word(line, 1), Word(line, 2));
    else if (command == "remember") Remember();
    else if (command == "shot") SavePicture(Word(line, 1));
    else if (command == "film") Film(line);
    else if (command == "dump") SaveDescription(Word(line, 1));
    else if (command == "record") Record(Word(line, 1));
    else if (command == "expect") Expect(line);
    else if (command == "fits") CheckFit();
    else if (command == "answers") CheckAnswers(Word(line, 1));
    else if (command == "page") CheckPage(Word(line, 1), Word(line, 2));
    else throw Failure("there is no command \"" + command + "\"");
}

void Player::Type(const std::string& text) {
    engine::Input::TypeText(text);
    Frame();
}

void Player::Hide() {
    engine::Application::Pause();
    engine::Input::CancelTouches();
    hand.clear();
}

void Player::Release() {
    engine::Input::TouchUp(finger);
    hand[finger].isDown = false;
    Frame();
}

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

void Player::SaveDescription(const std::string& file) {
    DrawFrame();
    Report report = Describe();
    report["misfits"] = engine::Misfits();
    std::ofstream(file) << report.dump(2, ' ', false, nlohmann::json::error_handler_t::replace) << '\n';
}

void Player::Record(const std::string& file) {
    soundFile = file;
    engine::SoundOutput::OpenRecorder();
}

Report Player::Describe() const {
    Report report = DescribeGame();
    report["faults"] = faults.load();
    report["unfit"] = unfit;
    return report;
}

void Player::Frame() {
    clock += frameTime;
    date += std::chrono::round<engine::TimeSpan>(std::chrono::duration<double>(frameTime));
    engine::Calendar::SetNow(date);
    if (engine::Application::IsEnding()) return;
    display->ReadEvents();
    const bool isFilmed = film.every > 0 && film.frame % film.every == 0;
    const bool wasWatched = std::exchange(display->isWatched, display->isWatched || isFilmed || hitches);
    engine::Application::Frame(frameTime);
    if (hitches) AddToHitches();
    display->isWatched = wasWatched;
    if (isFilmed) SaveTaken(fmt::format("{}_{:04}.png", film.name, film.frame));
    ++film.frame;
    if (onFrame) onFrame();
    if (soundFile.empty()) return;
    const std::vector<std::int16_t> heard = engine::SoundOutput::Record(frameTime);
    recording.insert(recording.end(), heard.begin(), heard.end());
}

void Player::WaitFor(double seconds) {
    for (const double end = clock + seconds; clock + frameTime / 2 < end;) Frame();
}

bool Player::IsTrue(const Line& line) const {
    const std::string& what = Word(line, 2);
    const Report report = Describe();
    if (what == "scene") return report["scene"] == Word(line, 3);
    if (what == "text") {
        return std::any_of(report["texts"].begin(), report["texts"].end(), [&](const Report& text) {
            return text["text"].get<std::string>().find(line.words[3]) != std::string::npos;
        });
    }
    if (what == "round") return report["round"]["state"] == Word(line, 3);
    if (what.find('.') != what.npos) return !Objection(line, 2);
    throw Failure("a script can wait until scene, text, round or what expect knows");
}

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
    const engine::Vec2 place = PlaceOfButton(target);
    engine::Input::TouchDown(finger, place);
    WaitFor(0.1);
    engine::Input::TouchUp(finger);
    hand[finger].isDown = false;
    WaitFor(0.05);
}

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
    const engine::Vec2 rest = size * engine::Vec2(0.5f, 0.25f);
    if (!hand[finger].isDown) MoveFinger(rest, 0);
    const double angle = glm::radians(degrees);
    const float reach = 0.1f * std::min(size.x, size.y);
    MoveFinger(rest + reach * engine::Vec2(std::sin(angle), std::cos(angle)), frameTime);
    WaitFor(seconds - frameTime);
}

void Player::PlayFor(const Line& line) {
    const Skill* const skill = FindSkill(line.words.size() > 2 ? line.words[2] : "practised");
    if (!skill) throw Failure("nobody plays like a " + line.words[2]);
    scripted.SetSkill(*skill);
    if (Word(line, 1) != "round") return PlayFor(Number(line, 1));
    constexpr double longest = 1800;
    for (const double end = clock + longest; clock < end && DescribeRound()["state"] == "playing";) PlayFor(1);
    Release();
}

void Player::PlayFor(double seconds) {
    constexpr double step = 0.1;
    for (const double end = clock + seconds; clock + step / 2 < end;) {
        if (const std::optional<double> direction = scripted.Direction()) Steer(*direction, step);
        else WaitFor(step);
    }
}

// Nothing in the game leads there.
void Player::PlayTutorial(const Line& line) {
    game::shell::TutorialController* const tutorial = game::shell::ContextHUB<game::shell::TutorialController>::TryGet();
    if (Word(line, 1) == "on" && tutorial) {
        tutorial->isTutorialActive = true;
        return tutorial->Start();
    }
    if (Word(line, 1) == "five") return game::modes::FirstTutorialHandler::UpdateDefaultParameters();
    // As a level of the older tutorial, which has one for each mode: so it also ends as one.
    const auto mode = utilities::types::ValueNamed<game::shell::GameModeTypes>("Tutorial" + Word(line, 1));
    game::shell::FirstTutorialPrefs::isEnabled.Set(true);
    game::modes::TutorialLevels& levels = *game::modes::TutorialLevels::OfPlayer();
    for (int level = 0; mode && level < levels.Count(); ++level) {
        if (levels.GetMode(level).mode != *mode) continue;
        levels.Select(true);
        return game::modes::PlayTutorialLevel(level);
    }
    throw Failure("there is no tutorial for " + line.words[1]);
}

// For lines that may come too late, such as a tap on what has gone.
void Player::Try(const Line& line) {
    try {
        Do({line.number, {line.words.begin() + 1, line.words.end()}, line.text});
    } catch (const Failure&) {
    }
}

void Player::Expect(const Line& line) {
    if (const std::optional<std::string> objection = Objection(line, 1)) throw Failure(*objection);
}

void Player::CheckFit() {
    const std::vector<std::string> misfits = LastingMisfits();
    if (!misfits.empty()) throw Failure(fmt::format("{}", fmt::join(misfits, "\n  ")));
}

void Player::CheckAnswers(const std::string& where) {
    constexpr double touch = 0.1, answer = 0.5;  // seconds
    while (engine::Touches::IsScreenNew()) Frame();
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
    unfit += page.CountMisfits();
    if (page.CountMisfits() > 0) std::cerr << name << '\n' << page.TellMisfits();
    const std::string file = fmt::format("{}/{}.png", pageFolder, name);
    if (!pageFolder.empty() && !page.Save(file)) throw Failure(file + " can't be written");
}

void Player::Remember() {
    remembered = Describe();
    std::filesystem::create_directories(RememberedFile().parent_path());
    std::ofstream(RememberedFile()) << remembered.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

std::optional<std::string> Player::Objection(const Line& line, std::size_t first) const {
    const Report report = Describe();
    const Report* const found = Follow(report, Word(line, first));
    const std::string& operation = Word(line, first + 1);
    std::string wanted = Word(line, first + 2);
    if (wanted == "nothing" && operation == "==") return found ? std::optional("it is there") : std::nullopt;
    if (!found) return "there is no " + line.words[first];
    if (wanted.starts_with("was.") || wanted.starts_with("now.")) {
        const Report* const other = Follow(wanted[0] == 'w' ? remembered : report, wanted.substr(4));
        if (!other) return "there is no " + wanted;
        wanted = other->is_array() ? std::to_string(other->size()) : other->is_string() ? other->get<std::string>() : other->dump();
    }
    const bool isCount = found->is_array();
    const bool isTrue = isCount || found->is_number()
                            ? Compare(isCount ? static_cast<double>(found->size()) : found->get<double>(), operation, ToNumber(wanted))
                        : found->is_boolean() ? Compare(found->get<bool>(), operation, wanted == "true")
                                              : Compare(found->get<std::string>(), operation, wanted);
    if (isTrue) return std::nullopt;
    return fmt::format("it is {}, not {} {}", isCount ? fmt::format("{} {:.100}", found->size(), found->dump()) : found->dump(), operation, wanted);
}

void Player::DrawFrame() {
    display->isWatched = true;
    Frame();
    if (engine::ModelPicture::TakeAll()) Frame();
    display->isWatched = false;
}

void Player::Grow(const Line& line) {
    if (!game::rounds::LocalInformation::player) throw Failure("no round is played");
    game::rounds::PlayerControl& hole = *game::rounds::LocalInformation::player;
    if (line.words.size() > 2) hole.transform.SetLocalPosition({Number(line, 2), 0, Number(line, 3)});
    hole.FakeLevelUp(static_cast<int>(Number(line, 1)));
}

void Player::Meet(const Line& line) {
    const game::rounds::Round& round = game::rounds::LocalInformation::round;
    const auto inPlay = [](const auto& rival) { return rival && rival->isAlive && rival->object.IsActive(); };
    const bool isBySide = Word(line, 2) == "from";
    const std::size_t last = isBySide ? 5 : 4;
    std::vector<game::rounds::Enemy*> rivals;  // the last one is the fastest, and comes first
    for (const auto& each : round.enemies | std::views::reverse) {
        if (inPlay(each)) rivals.push_back(each.Get());
    }
    const auto index = line.words.size() > last ? static_cast<std::size_t>(Number(line, last)) - 1 : 0;
    if (index >= rivals.size()) throw Failure("there is no such rival");
    game::rounds::Enemy& rival = *rivals[index];
    const auto wanted = round.playerLevel() + static_cast<int>(Number(line, 1));
    rival.FakeLvLUp(wanted - round.enemiesLevels.Get(rival));
    const double angle = isBySide ? Number(line, 3) * glm::quarter_pi<double>() : 0;
    const engine::Vec3 beside = isBySide ? engine::Vec3(std::sin(angle), 0, std::cos(angle)) * static_cast<float>(Number(line, 4))
                                         : engine::Vec3(Number(line, 2), 0, Number(line, 3));
    rival.transform.SetPosition(game::rounds::LocalInformation::player->transform.Position() + beside);
    if (wanted > round.playerLevel()) rival.StartHunt();
}

void Player::TellCosts(int frames) {
    display->isWatched = true;
    fmt::print("{}", MeasureFrames(frames, [this] { Frame(); }));
    std::cout.flush();
    display->isWatched = false;
}

void Player::TellRest(double seconds) {
    constexpr double calm = 9;  // seconds until all that may calm down has done so
    engine::Rest rest;
    const auto layAside = [&] {
        display->isWatched = !rest.SkipsPicture();
        Frame();
    };
    for (const double end = clock + calm; clock < end;) layAside();
    fmt::print("{}", MeasureSecond(static_cast<int>(std::lround(seconds / frameTime)), frameTime, layAside));
    std::cout.flush();
    display->isWatched = false;
    engine::Onlooker::isThere = false;
}

void Player::WatchForHitches(const std::string& next) {
    TellHitches(next);
    if (hitches) return;
    engine::Jobs::SetThreadCount(-1);
    engine::FrameCosts::Watch(true);
    hitches.emplace();
    hitchesSince = next;
    frameEnd = std::chrono::steady_clock::now();
}

void Player::AddToHitches() {
    engine::FrameCosts::Table costs;
    engine::FrameCosts::Take(costs);
    std::vector<std::uint8_t> picture = display->TakePicture().bytes;
    const auto isSame = [](int a, int b) { return std::abs(a - b) <= 2; };  // what is drawn in another way may be rounded otherwise
    hitches->Add(costs, std::ranges::equal(picture, lastPicture, isSame));
    lastPicture = std::move(picture);
    const auto length = std::chrono::duration_cast<std::chrono::nanoseconds>(std::chrono::duration<double>(frameTime));
    frameEnd = std::max(frameEnd + length, std::chrono::steady_clock::now());
    std::this_thread::sleep_until(frameEnd);
}

void Player::TellHitches(const std::string& next) {
    if (!hitches) return;
    std::cout << hitches->Take(hitchesSince) << std::flush;
    hitchesSince = next;
}

void Player::SavePicture(const std::string& file) {
    DrawFrame();
    SaveTaken(file);
}

void Player::SaveTaken(const std::string& file) {
    if (!display->TakePicture().Save(file)) throw Failure(file + " can't be written");
}

void Player::Film(const Line& line) {
    film = {};
    if (Word(line, 1) == "off") return;
    const double every = Number(line, 2);
    if (every < 1) throw Failure("a film takes every frame, or every second, third ... one");
    film = {Word(line, 1), static_cast<int>(every)};
    if (const std::filesystem::path folder = std::filesystem::path(film.name).parent_path(); !folder.empty())
        std::filesystem::create_directories(folder);
}

engine::Vec2 Player::Place(const Line& line) const {
    return {Number(line, 1) * engine::Screen::Width(), (1 - Number(line, 2)) * engine::Screen::Height()};
}

}
