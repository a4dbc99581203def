/*
 * Turns layers into samples. A single sound fills a buffer with its raw wave, distorts, filters
 * and fades it, a second time for the right ear if it is wide, and adds it to the canvas. Notes
 * reads its text word by word, has an instrument render each pitch once and adds that stored note
 * wherever it recurs. Random parts draw from seeds that the recipe fixes, so it sounds the same at
 * each rendering.
 */
#include "engine/sound/sound_layer.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>
#include <random>

#include "engine/log/log.h"
#include "engine/sound/audio_clip.h"

namespace engine {

namespace {

constexpr float turn = 2 * std::numbers::pi_v<float>;
constexpr float sampleTime = 1.0f / samplesPerSecond;

// From 0 to 1.
float Chance(std::minstd_rand& random) { return static_cast<float>(random()) / static_cast<float>(std::minstd_rand::max()); }

int SampleCount(float seconds) { return std::max(0, static_cast<int>(seconds * samplesPerSecond)); }

enum class Passes { Low, High };

// Two poles that may glide from one frequency to another.
void Filter(std::span<float> samples, float from, float to, float resonance, Passes passes) {
    constexpr std::size_t stepSize = 16;  // samples; nobody hears the steps
    // Falls from 1.4 to 0.1 at full resonance. It stays above 0, else the filter would ring on
    // without end.
    const float damping = 1.4f - 1.3f * resonance;
    float first = 0, second = 0, bend = 0, share = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        if (i % stepSize == 0) {
            const float way = static_cast<float>(i) / static_cast<float>(samples.size());
            // Glides by ratio, as pitch is heard: from 400 to 1600 Hz it is at 800 halfway. `from`
            // must be above 0, which Shape checks.
            const float frequency = to > 0 ? from * std::pow(to / from, way) : from;
            // The tangent runs to infinity at half the sample rate, so the edge stops short of it,
            // at 19,845 Hz.
            bend = std::tan(turn / 2 * std::min(frequency * sampleTime, 0.45f));
            share = 1 / (1 + bend * (bend + damping));
        }
        const float rest = samples[i] - second;
        const float band = share * (first + bend * rest);
        const float low = second + bend * band;
        // Both states move on only after `band` and `low` are worked out from the old ones.
        first = 2 * band - first;
        second = 2 * low - second;
        samples[i] = passes == Passes::Low ? low : samples[i] - damping * band - low;
    }
}

float WaveAt(Wave wave, float phase) {
    // The floor also brings a phase below 0 into the swing, as ringing can cause: -0.25 becomes
    // 0.75.
    const float part = phase - std::floor(phase);
    switch (wave) {
        case Wave::Sine: return std::sin(turn * part);
        case Wave::Triangle: return 1 - 4 * std::abs(part - 0.5f);
        case Wave::Square: return std::tanh(6 * std::sin(turn * part));  // soft edges don't rasp
        // Near its jump the saw is drawn to 0, over a twelfth of the swing on either side.
        case Wave::Saw: return (1 - 2 * part) * std::min(1.0f, 12 * std::min(part, 1 - part));
    }
    return 0;
}

}

void SoundCanvas::Add(std::span<const Vec2> sound, float start, Vec2 gain) {
    // The modulo below can't divide by a length of 0.
    if (samples.empty()) return;
    std::size_t at = static_cast<std::size_t>(SampleCount(start));
    for (const Vec2 value : sound) {
        if (at >= samples.size()) {
            if (!isLoop) return;
            // In a loop of 1000 samples, what falls on 1010 is added to 10. A start several
            // lengths late wraps too.
            at %= samples.size();
        }
        samples[at++] += value * gain;
    }
}

void SoundLayer::Describe(Fields<SoundLayer>& fields) {
    fields("start", &SoundLayer::start).Range(0, 10000);
    fields("gain", &SoundLayer::gain).Range(0, 10);
    fields("pan", &SoundLayer::pan).Range(-1, 1);
}

void SingleSound::Describe(Fields<SingleSound>& fields) {
    fields.Include<SoundLayer>();
    fields("attack", &SingleSound::attack).Range(0, 60);
    fields("hold", &SingleSound::hold).Range(0, 60);
    fields("decay", &SingleSound::decay).Range(0.001, 60);
    fields("lowPass", &SingleSound::lowPass).Range(0, 20000);
    fields("lowPassTo", &SingleSound::lowPassTo).Range(0, 20000);
    fields("highPass", &SingleSound::highPass).Range(0, 20000);
    fields("highPassTo", &SingleSound::highPassTo).Range(0, 20000);
    fields("resonance", &SingleSound::resonance).Range(0, 1);
    fields("drive", &SingleSound::drive).Range(0, 1);
    fields("wide", &SingleSound::wide).Range(0, 100);
}

void SingleSound::Render(SoundCanvas& canvas) const {
    // Each ear gets half of the spread: at 24, the left is 12 hundredths of a half tone lower and
    // the right 12 higher.
    const float apart = std::pow(2.0f, wide / 2400);
    const std::vector<float> left = Shape(canvas.pitch / apart, 0);
    // The other variant matters to Noise, which ignores pitch and would otherwise be the same in
    // both ears.
    const std::vector<float> right = wide > 0 ? Shape(canvas.pitch * apart, 1) : left;
    std::vector<Vec2> sound(left.size());
    for (std::size_t i = 0; i < sound.size(); ++i) sound[i] = {left[i], right[i]};
    canvas.Add(sound, start * canvas.secondsPerBeat, Gains());
}

// The order counts: the filters come after the distortion and so also soften the overtones it
// adds, and the fade comes last, so that it neither changes the distortion nor leaves the filters
// ringing at the end.
std::vector<float> SingleSound::Shape(float pitch, unsigned variant) const {
    std::vector<float> sound(SampleCount(attack + hold + decay));
    Fill(sound, pitch, variant);
    if (drive > 0) {
        // Quiet parts gain on loud ones: at full drive 1 becomes about 0.5, but 0.1 becomes 0.3.
        for (float& value : sound) value = std::tanh(value * (1 + 6 * drive)) / (1 + drive);
    }
    if (lowPass > 0) Filter(sound, lowPass, lowPassTo, resonance, Passes::Low);
    if (highPass > 0) Filter(sound, highPass, highPassTo, resonance, Passes::High);
    for (std::size_t i = 0; i < sound.size(); ++i) {
        const float time = static_cast<float>(i) * sampleTime;
        const float past = time - attack - hold;
        float loudness = 1;
        // Without an attack no time is below it, so nothing is divided by 0. In the decay,
        // exp(-6.9) is about a thousandth, and the last twentieth also runs straight down to 0, so
        // that the end doesn't click.
        if (time < attack) loudness = time / attack;
        else if (past > 0) loudness = std::exp(-6.9f * past / decay) * std::min(1.0f, 20 * (1 - past / decay));
        sound[i] *= loudness;
    }
    return sound;
}

void Tone::Describe(Fields<Tone>& fields) {
    fields.Include<SingleSound>();
    fields("wave", &Tone::wave);
    fields("from", &Tone::from).Range(10, 20000);
    fields("to", &Tone::to).Range(0, 20000);
    fields("glide", &Tone::glide).Range(0.001, 60);
    fields("vibrato", &Tone::vibrato).Range(0, 1);
    fields("vibratoSpeed", &Tone::vibratoSpeed).Range(0, 1000);
    fields("ring", &Tone::ring).Range(0, 20);
    fields("ringRatio", &Tone::ringRatio).Range(0.01, 50);
    fields("ringDecay", &Tone::ringDecay).Range(0.001, 60);
}

void Tone::Fill(std::span<float> samples, float pitch, unsigned) const {
    float phase = 0;
    float ringPhase = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const float time = static_cast<float>(i) * sampleTime;
        float frequency = from * pitch;
        // After `glide` seconds 1 - exp(-3), or 95%, of the interval is behind it.
        if (to > 0) frequency *= std::pow(to / from, 1 - std::exp(-3 * time / glide));
        if (vibrato > 0) frequency *= 1 + vibrato * std::sin(turn * vibratoSpeed * time);
        // Phases count in swings, hence the division by `turn`: a ring of 1 shifts the wave by at
        // most 0.16 of a swing.
        const float bend = ring > 0 ? ring * std::exp(-6.9f * time / ringDecay) * std::sin(turn * ringPhase) / turn : 0;
        samples[i] = WaveAt(wave, phase + bend);
        // Summing up small steps keeps the wave unbroken while the frequency changes. Whole swings
        // are dropped below, as a growing float would lose precision.
        phase += frequency * sampleTime;
        ringPhase += frequency * ringRatio * sampleTime;
        phase -= std::floor(phase);
        ringPhase -= std::floor(ringPhase);
    }
}

void Noise::Describe(Fields<Noise>& fields) {
    fields.Include<SingleSound>();
    fields("seed", &Noise::seed);
    fields("grain", &Noise::grain).Range(0, 20000);
}

void Noise::Fill(std::span<float> samples, float, unsigned variant) const {
    std::minstd_rand random(static_cast<unsigned>(seed) + variant * 1000);
    for (float& sample : samples) {
        const float value = 2 * Chance(random) - 1;
        // At a grain of 441 one sample in a hundred sounds, the others are 0.
        sample = grain <= 0 || Chance(random) < grain * sampleTime ? value : 0;
    }
}

void Pluck::Describe(Fields<Pluck>& fields) {
    fields.Include<SingleSound>();
    fields("frequency", &Pluck::frequency).Range(20, 5000);
    fields("brightness", &Pluck::brightness).Range(0, 1);
    fields("place", &Pluck::place).Range(0, 0.5);
}

// One swing of the string runs around a loop as long as itself, and loses its edges on the way.
void Pluck::Fill(std::span<float> samples, float pitch, unsigned variant) const {
    // Smoothing takes half a sample of each round. A last filter waits for the part of a sample that is left, else high
    // notes are out of tune.
    const float period = samplesPerSecond / (frequency * pitch) - 0.5f;
    // At 440 Hz the period is 99.73: 99 samples in the string and 0.73 for the last filter. Taking
    // off 0.1 first keeps `part` from coming near 0, where `delay` would near 1 and the filter
    // would hardly settle.
    const int length = std::max(2, static_cast<int>(period - 0.1f));
    const float part = period - static_cast<float>(length);
    const float delay = (1 - part) / (1 + part);

    // The finger pulls a corner into the string. It runs both ways, so the string jumps one way for as long as the short
    // end takes and back for the rest. A little roughness comes from the nail.
    std::vector<float> string(length);
    std::minstd_rand random(7 + variant);
    const int finger = std::clamp(static_cast<int>(place * static_cast<float>(length)), 1, length - 1);
    for (int i = 0; i < length; ++i) {
        // Both sides cancel out, so the string has no offset: of 100 samples at place 0.2, 20 are
        // 1 and 80 are -0.25.
        const float jump = i < finger ? 1 : -static_cast<float>(finger) / static_cast<float>(length - finger);
        string[i] = jump + 0.3f * brightness * (2 * Chance(random) - 1);
    }
    float soft = 0;
    for (int i = 0; i < 2 * length; ++i) {  // twice around, so that its ends meet
        float& each = string[i % length];
        soft += (each - soft) * (0.05f + 0.95f * brightness * brightness);
        // The first round only brings `soft` to its value at the string's end; the second writes.
        if (i >= length) each = soft;
    }

    float before = 0, smoothBefore = 0, delayed = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        float& now = string[i % length];
        samples[i] = now;
        const float smooth = 0.5f * (now + before);
        // `now` refers into the string, so its old value must be kept before the last line
        // overwrites it for the next round.
        before = now;
        delayed = delay * (smooth - delayed) + smoothBefore;
        smoothBefore = smooth;
        now = delayed;
    }
}

void Notes::Describe(Fields<Notes>& fields) {
    fields.Include<SoundLayer>();
    fields("instrument", &Notes::instrument).Required();
    fields("notes", &Notes::notes).Required();
    fields("step", &Notes::step).Range(0.01, 100);
    fields("repeat", &Notes::repeat).Range(1, 1000);
    fields("looseness", &Notes::looseness).Range(0, 0.1);
    fields("strum", &Notes::strum).Range(0, 0.2);
}

namespace {

// One word of Notes: "C5+E5!:2".
struct Stroke {
    // "C5+E5!:2" gives the chord "C5+E5", loudness 1.35 and 2 steps. The length goes first, so
    // that the mark is the last character left. If no number can be read after the colon, it stays
    // 1 step.
    explicit Stroke(std::string_view word) {
        const std::size_t colon = std::min(word.find(':'), word.size());
        if (colon < word.size()) std::from_chars(word.data() + colon + 1, word.data() + word.size(), steps);
        chord = word.substr(0, colon);
        if (chord.ends_with('!')) loudness = 1.35f;
        if (chord.ends_with(',')) loudness = 0.6f;
        if (loudness != 1) chord.remove_suffix(1);
    }

    std::string_view chord;
    float steps = 1;
    float loudness = 1;
};

// The part of `text` up to one of `ends`, which is taken out of it.
std::string_view TakeUpTo(std::string_view ends, std::string_view& text) {
    const std::size_t end = std::min(text.find_first_of(ends), text.size());
    const std::string_view taken = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return taken;
}

}

void Notes::Render(SoundCanvas& canvas) const {
    if (!instrument) return;
    std::minstd_rand random(static_cast<unsigned>(notes.size() + 1));
    float beat = start;
    for (int round = 0; round < repeat; ++round) {
        // Rests don't clear it, so "C5 . =" plays C5 twice. A `=` before any chord in a round
        // plays nothing.
        std::string_view lastChord;
        for (std::string_view rest = notes; !rest.empty();) {
            const std::string_view word = TakeUpTo(" \n\t|", rest);
            if (word.empty()) continue;
            const Stroke stroke(word);
            if (stroke.chord != ".") {
                if (stroke.chord != "=") lastChord = stroke.chord;
                const float evenness = looseness > 0 ? 0.85f + 0.15f * Chance(random) : 1;
                // Added to this stroke alone and not to `beat`, so lateness never piles up.
                const float late = looseness * Chance(random);
                Play(lastChord, beat * canvas.secondsPerBeat + late, stroke.loudness * evenness, canvas);
            }
            beat += stroke.steps * step;
        }
    }
}

void Notes::Play(std::string_view chord, float seconds, float loudness, SoundCanvas& canvas) const {
    const Instrument* const player = canvas.band ? canvas.band->InPlaceOf(instrument) : instrument;
    while (!chord.empty()) {
        const std::string_view name = TakeUpTo("+", chord);
        const float frequency = FrequencyOf(name) * canvas.pitch;
        if (frequency == 0) {
            // The rest of the chord still plays, and its strum leaves no gap for this one.
            Log::Warning("\"{}\" is no note; it isn't played", name);
            continue;
        }
        // An empty entry is a new one. The key holds who really plays, and the note is stored
        // without loudness, which Add applies, so soft and loud strokes share it.
        std::vector<Vec2>& note = canvas.played[{player, frequency}];
        if (note.empty()) note = player->Play(frequency);
        canvas.Add(note, seconds, loudness * Gains());
        seconds += strum;
    }
}

float FrequencyOf(std::string_view note) {
    if (note.size() < 2) return 0;
    // Blanks stand for the black keys, so a letter's index is its half tones above C: G is 7.
    constexpr std::string_view letters = "C D EF G A B";
    const std::size_t letter = letters.find(note[0]);
    if (letter == letters.npos || note[0] == ' ') return 0;
    int halfTone = static_cast<int>(letter);
    std::size_t at = 1;
    if (note[at] == '#') ++halfTone, ++at;
    else if (note[at] == 'b') --halfTone, ++at;
    // Just one digit may follow. The length is checked first, so "C#" is turned down before
    // anything past its end is read.
    if (at + 1 != note.size() || note[at] < '0' || note[at] > '9') return 0;
    // C5 is 0 + 60 - 57 = 3 half tones up, about 523 Hz.
    halfTone += 12 * (note[at] - '0') - 57;  // from A4
    return 440 * std::pow(2.0f, static_cast<float>(halfTone) / 12);
}

}
