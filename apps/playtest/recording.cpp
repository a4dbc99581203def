/*
 * Writes what a run looks and sounds like to files: single pictures, the numbered frames of a
 * film, and one wave file. Pictures go out at once, while sound gathers in memory until the
 * SoundRecording is destroyed.
 */
#include "apps/playtest/recording.h"

#include <filesystem>
#include <iostream>

#include <fmt/format.h>

#include "engine/sound/sound_output.h"
#include "engine/sound/wave_file.h"

namespace playtest {

void SavePicture(engine::Display& display, const std::string& file) {
    if (!display.TakePicture().Save(file)) throw Failure(file + " can't be written");
}

void Film::Begin(const Line& line) {
    *this = {};
    // The film is already reset here, so a wrong number further down leaves it off too.
    if (Word(line, 1) == "off") return;
    const double wanted = Number(line, 2);
    if (wanted < 1) throw Failure("a film takes every frame, or every second, third ... one");
    name = Word(line, 1);
    every = static_cast<int>(wanted);
    if (const std::filesystem::path folder = std::filesystem::path(name).parent_path(); !folder.empty()) {
        std::filesystem::create_directories(folder);
    }
}

void Film::AddFrame(engine::Display& display) {
    // With a step of 3 and the name bite, frames 0, 3 and 6 become bite_0000.png, bite_0003.png
    // and bite_0006.png.
    if (WantsNextFrame()) SavePicture(display, fmt::format("{}_{:04}.png", name, frame));
    ++frame;
}

SoundRecording::~SoundRecording() {
    // A Failure can't be thrown here, since an exception that leaves a destructor ends the
    // program.
    if (!heard.empty() && !engine::SaveWave(file, heard)) std::cerr << "can't write " << file << std::endl;
}

void SoundRecording::Begin(const std::string& wantedFile) {
    file = wantedFile;
    engine::SoundOutput::OpenRecorder();
}

void SoundRecording::AddFrame(double seconds) {
    if (file.empty()) return;
    const std::vector<std::int16_t> now = engine::SoundOutput::Record(static_cast<float>(seconds));
    heard.insert(heard.end(), now.begin(), now.end());
}

}
