// Renders sounds to WAV files, for whoever works on them:
//
//     listen FOLDER CLIP...
//
// "music/solo@town" is the piece as the Town's band plays it. It tells of each how long it is, its highest peak, and how loud it
// is to an ear, as a whole and in its loudest 0.4 s, in decibels below the most that there is.

#include <chrono>
#include <cmath>
#include <filesystem>
#include <iostream>

#include <fmt/format.h>

#include "engine/application/application.h"
#include "engine/jobs/jobs.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/hearing.h"
#include "engine/sound/wave_file.h"

using namespace engine;

namespace {

bool Render(const std::filesystem::path& folder, const std::string& name) {
    using Clock = std::chrono::steady_clock;
    const std::size_t at = name.find('@');
    AudioClip* clip = Resources::Load<AudioClip>(name.substr(0, at));
    if (clip && at != name.npos) clip = &clip->PlayedBy(Resources::Load<Band>(name.substr(at + 1)));
    if (!clip) {
        std::cerr << "There is no sound " << name << '\n';
        return false;
    }
    const Clock::time_point start = Clock::now();
    clip->Prepare();
    Jobs::Stop();  // waits until it's rendered
    const std::chrono::duration<double, std::milli> took = Clock::now() - start;

    const std::vector<std::int16_t> samples = clip->TakeSamples();
    // A short sound is as loud as its loudest moment.
    constexpr std::size_t moment = samplesPerSecond * 2 / 5;
    double loudest = 0, loudestMoment = -99;
    Hearing whole, part;
    for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
        const Vec2 value = Vec2(samples[i], samples[i + 1]) / 32768.0f;
        loudest = std::max<double>({loudest, std::abs(value.x), std::abs(value.y)});
        whole.Hear(value);
        part.Hear(value);
        if (i / 2 % moment < moment - 1 && i + 2 < samples.size()) continue;
        loudestMoment = std::max(loudestMoment, part.Decibels());
        part = {};
    }
    std::cout << fmt::format("{:24} {:6.2f} s  peak {:5.1f}  heard {:5.1f}, at most {:5.1f}  rendered in {:.0f} ms\n", name, clip->Length(),
                             20 * std::log10(std::max(loudest, 1e-6)), whole.Decibels(), loudestMoment, took.count());
    const std::filesystem::path file = folder / (name + ".wav");
    std::filesystem::create_directories(file.parent_path());
    return SaveWave(file, samples);
}

}

int main(int count, char** arguments) {
    if (count < 3) {
        std::cerr << "listen FOLDER CLIP...\n";
        return 2;
    }
    Application::Start();
    bool isAllGood = true;
    for (int i = 2; i < count; ++i) isAllGood &= Render(arguments[1], arguments[i]);
    Application::Stop();
    return isAllGood ? 0 : 1;
}
