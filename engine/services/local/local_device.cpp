/*
 * Answers questions about the machine from SDL, OpenGL, uname, malloc and the files under /sys. A
 * battery level in the settings goes before the real one. Keeping the screen on is the one request
 * here that goes through Begin.
 */
#include "engine/services/local/local_device.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <malloc.h>
#include <sys/utsname.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/platform/display.h"
#include "engine/services/local/desktop.h"

namespace engine {

std::shared_ptr<Device> Device::MakeLocal() { return std::make_shared<LocalDevice>(); }

void LocalDevice::Settings::Describe(Fields<Settings>& fields) {
    fields.Include<StandInSettings>();
    fields("version", &Settings::version);
    fields("versionCode", &Settings::versionCode).Range(0, 2147483647);
    fields("battery", &Settings::battery).Range(-1, 1);
}

std::string LocalDevice::System() const {
    utsname system{};
    uname(&system);
    return fmt::format("{} {}", system.sysname, system.release);
}

std::string LocalDevice::Graphics() const {
    // glGetString needs a current context, so without a display the name is empty.
    return Display::Current() ? reinterpret_cast<const char*>(glGetString(GL_RENDERER)) : "";
}

int LocalDevice::Memory() const { return SDL_GetSystemRAM(); }

int LocalDevice::GraphicsMemory() const {
    // The card with the most memory counts. Entries without the file are passed over, and a folder
    // that can't be opened gives no entries, so the result is then 0.
    std::uint64_t most = 0;  // bytes
    std::error_code error;
    for (const auto& card : std::filesystem::directory_iterator("/sys/class/drm", error)) {
        std::uint64_t own = 0;
        if (std::ifstream(card.path() / "device/mem_info_vram_total") >> own) most = std::max(most, own);
    }
    // From bytes to mebibytes: 8589934592 becomes 8192.
    return static_cast<int>(most >> 20);
}

int LocalDevice::Processors() const { return SDL_GetCPUCount(); }

Device::Heap LocalDevice::GetHeap() const {
    const struct mallinfo2 heap = mallinfo2();  // large pieces are counted apart
    // Pieces that malloc maps on their own aren't part of the arena, so they are added to both
    // numbers.
    return {heap.uordblks + heap.hblkhd, heap.arena + heap.hblkhd};
}

float LocalDevice::Battery() const {
    if (settings.battery >= 0) return settings.battery;
    // SDL gives -1 when it can't tell the charge, and that is passed on; 55 becomes 0.55.
    int percent = -1;
    SDL_GetPowerInfo(nullptr, &percent);
    return percent < 0 ? -1 : static_cast<float>(percent) / 100;
}

void LocalDevice::KeepScreenOn(bool value) {
    if (Begin("KeepScreenOn", value ? "true" : "false") != Conduct::Works || !Desktop::IsThere()) return;
    if (value) SDL_DisableScreenSaver();
    else SDL_EnableScreenSaver();
}

}
