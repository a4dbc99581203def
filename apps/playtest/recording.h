#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "apps/playtest/script.h"
#include "engine/platform/display.h"

namespace playtest {

// Of the frame that was drawn last. Throws a Failure if the file can't be written.
void SavePicture(engine::Display& display, const std::string& file);

// A picture of every so many frames, each in a file with the frame's number.
class Film {
public:
    void Begin(const Line& line);  // "film build/bite 3"; "film off" ends it
    bool WantsNextFrame() const { return every > 0 && frame % every == 0; }
    void AddFrame(engine::Display& display);

private:
    std::string name;
    int every = 0;  // 0: nobody films
    int frame = 0;
};

// All that is heard from its beginning on, in one file at the end.
class SoundRecording {
public:
    ~SoundRecording();
    void Begin(const std::string& wantedFile);
    void AddFrame(double seconds);

private:
    std::string file;  // empty: nobody listens
    std::vector<std::int16_t> heard;
};

}
