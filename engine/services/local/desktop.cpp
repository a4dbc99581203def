/*
 * Hands addresses to SDL and notifications to the notify-send program, and does neither while
 * SDL's video isn't initialised.
 */
#include "engine/services/local/desktop.h"

#include <spawn.h>
#include <sys/wait.h>

#include <SDL.h>

#include "engine/jobs/jobs.h"
#include "engine/log/log.h"

namespace engine {

bool Desktop::IsThere() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

void Desktop::Open(const std::string& address) {
    // The address is one argument of the system's opener; no shell reads it.
    if (IsThere() && SDL_OpenURL(address.c_str()) != 0) Log::Warning("{} can't be opened: {}", address, SDL_GetError());
}

void Desktop::Notify(const std::string& title, const std::string& text) {
    if (!IsThere()) return;
    // Copies, as the job may run after the caller's strings are gone.
    const auto run = [title, text] {
        // After "--" a title that begins with a dash isn't taken for an option.
        const char* const arguments[] = {"notify-send", "--app-name=Gulpix", "--", title.c_str(), text.c_str(), nullptr};
        pid_t process = 0;
        const int error = posix_spawnp(&process, arguments[0], nullptr, nullptr, const_cast<char**>(arguments), environ);
        // Collects the ended child, which would otherwise stay as a zombie.
        if (!error) waitpid(process, nullptr, 0);
    };
    Jobs::Add(std::make_shared<JobOf<decltype(run), void>>(run));
}

}
