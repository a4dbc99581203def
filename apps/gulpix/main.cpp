/*
 * Starts storage first, because the crash report's path is worked out through it, then opens the
 * window, the sound and the game, and stops game and sound in reverse once the loop has ended.
 * SIGTERM and SIGINT only set a flag, which the loop is given a function to read.
 */
#include <csignal>
#include <filesystem>

#include <SDL.h>

#include "engine/application/window_loop.h"
#include "engine/log/crash_report.h"
#include "engine/sound/sound_output.h"
#include "engine/storage/storage.h"
#include "game/game.h"
#include "game/shell/run/settings_prefs.h"

namespace {

volatile std::sig_atomic_t isAskedToQuit = 0;

void AskToQuit(int) { isAskedToQuit = 1; }

// Where the system wants the game to keep what it saves.
std::filesystem::path DataFolder() {
    char* const folder = SDL_GetPrefPath("Gulpix", "Gulpix");
    // Copies the text before it is freed; without a folder it's the working directory.
    const std::filesystem::path path = folder ? folder : ".";
    SDL_free(folder);
    return path;
}

}

int main() {
    engine::Storage::Start(DataFolder());
    engine::CrashReport::Start(engine::Storage::Absolute("crash.txt"));
    const bool isUpright = game::shell::SettingsPrefs::LoadIsPortraitOrientation();
    const std::unique_ptr<engine::Display> display = engine::Display::OpenWindow("Gulpix", isUpright ? 540 : 960, isUpright ? 960 : 540);
    if (!display) return 1;
    std::signal(SIGTERM, AskToQuit);
    std::signal(SIGINT, AskToQuit);

    engine::SoundOutput::Open();
    game::Start();
    engine::RunInWindow(*display, [] { return isAskedToQuit != 0; });
    game::Stop();
    engine::SoundOutput::Close();
}
