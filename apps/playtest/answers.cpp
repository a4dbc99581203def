#include "apps/playtest/answers.h"

#include <sys/wait.h>
#include <unistd.h>

#include <fmt/format.h>

#include "apps/playtest/report.h"
#include "apps/playtest/script.h"
#include "engine/interface/control.h"
#include "engine/interface/image.h"
#include "engine/interface/on_screen.h"
#include "engine/interface/sprite.h"
#include "engine/interface/text.h"
#include "engine/interface/touches.h"
#include "engine/objects/object.h"
#include "engine/scenes/scenes.h"
#include "engine/storage/file_store.h"

namespace playtest {

namespace {

// Words, pictures, what is there at all, and what a phone would show instead of the game. A click's sound is no answer.
std::size_t WhatIsSeen() {
    std::string all = engine::Scenes::Current().name + DescribeServices().dump();
    for (const engine::Object* const top : engine::Scenes::TopLevelObjects()) {
        if (top->name == "Sounds(Clone)") continue;
        top->ForEachBelow([&](const engine::Object& object) {
            all += object.name;
            if (const auto* const text = object.Get<engine::Text>()) all += text->Content();
            const auto* const image = object.Get<engine::Image>();
            if (image) all += fmt::format("{}", static_cast<const void*>(image->GetSprite()));
        }, false);
    }
    return std::hash<std::string>()(all);
}

// 0 if that game didn't get so far: something has happened there, too.
std::size_t Outcome(const std::function<void()>& act) {
    constexpr unsigned patience = 15;  // seconds
    engine::FileStore::FinishAll();  // a thread that is busy now would hold its locks for ever in the twin
    int ends[2];
    if (pipe(ends) != 0) throw Failure("no pipe to the game's twin");
    const pid_t twin = fork();
    if (twin == 0) {
        alarm(patience);
        act();
        const std::size_t seen = WhatIsSeen();
        (void)!write(ends[1], &seen, sizeof(seen));
        _exit(0);
    }
    close(ends[1]);
    std::size_t seen = 0;
    (void)!read(ends[0], &seen, sizeof(seen));
    close(ends[0]);
    waitpid(twin, nullptr, 0);
    return seen;
}

}

std::vector<std::string> SilentOnes(const std::function<void(std::optional<engine::Vec2> tap)>& act) {
    std::vector<std::string> silent;
    const std::size_t untouched = Outcome([&] { act(std::nullopt); });
    if (untouched == 0) throw Failure("the game's twin doesn't play");
    for (const engine::ControlOnScreen& each : engine::ControlsOnScreen()) {
        const engine::Vec2 middle = engine::FromUpperLeft({each.place.x + each.place.width / 2, each.place.y + each.place.height / 2});
        const bool isSilent = each.isReachable && Outcome([&] { act(middle); }) == untouched;
        if (isSilent) silent.push_back(fmt::format("{} \"{}\"", each.object, each.text));
    }
    return silent;
}

}
