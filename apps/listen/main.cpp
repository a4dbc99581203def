// Renders sounds to WAV files, for whoever works on them:
//
//     listen FOLDER CLIP...
//
// "music/solo@town" is the piece as the Town's band plays it. It tells of each how long it is, its loudest moment and its mean loudness, in decibels below the most that there is.

#include <chrono>
#include <cmath>
#include <filesystem>
#include <iostream>

#include <fmt/format.h>

#include "engine/application/application.h"
#include "engine/jobs/jobs.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/wave_file.h"

using namespace engine;

namespace {

double Decibels(double value) { return 20 * std::log10(std::max(value, 1e-6)); }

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
    double loudest = 0, sum = 0;
    for (const std::int16_t sample : samples) {
        const double value = sample / 32768.0;
        loudest = std::max(loudest, std::abs(value));
        sum += value * value;
    }
    const double mean = std::sqrt(sum / static_cast<double>(samples.size()));
    std::cout << fmt::format("{:24} {:6.2f} s  peak {:5.1f}  mean {:5.1f}  rendered in {:.0f} ms\n", name, clip->Length(),
                             Decibels(loudest), Decibels(mean), took.count());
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
