#pragma once

#include <algorithm>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/data/describe.h"
#include "engine/data/kinds.h"
#include "engine/maths/vectors.h"

namespace engine {

inline constexpr int samplesPerSecond = 44100;

class Band;
class Instrument;

// Where a layer is rendered to. A sample's x is heard on the left, its y on the right.
struct SoundCanvas {
    std::vector<Vec2>& samples;
    float secondsPerBeat = 1;
    float pitch = 1;       // on all frequencies
    bool isLoop = false;   // what passes the end goes on at the beginning
    const Band* band = nullptr;  // who plays in place of the authored instruments
    std::map<std::pair<const Instrument*, float>, std::vector<Vec2>> played{};  // each note of each instrument, rendered once

    // Adds `sound` from `start` seconds on.
    void Add(std::span<const Vec2> sound, float start, Vec2 gain);
};

// One of the things that sound together in a clip.
class SoundLayer {
public:
    virtual ~SoundLayer() = default;
    virtual void Render(SoundCanvas& canvas) const = 0;

    float start = 0;  // beats
    float gain = 1;
    float pan = 0;    // from -1, left, to 1, right

    static void Describe(Fields<SoundLayer>& fields);

protected:
    Vec2 Gains() const { return gain * Vec2(std::min(1.0f, 1 - pan), std::min(1.0f, 1 + pan)); }
};

// A single sound that swells, holds and fades. Seconds.
class SingleSound : public SoundLayer {
public:
    void Render(SoundCanvas& canvas) const override;

    static void Describe(Fields<SingleSound>& fields);

protected:
    // From -1 to 1, at full loudness. Another `variant` of a random sound hisses in other places.
    virtual void Fill(std::span<float> samples, float pitch, unsigned variant) const = 0;

private:
    std::vector<float> Shape(float pitch, unsigned variant) const;

    float attack = 0.002f;
    float hold = 0;
    float decay = 0.2f;     // until a thousandth is left
    float lowPass = 0;      // Hz; 0 lets everything through
    float lowPassTo = 0;    // where it glides to by the end; 0 stays
    float highPass = 0;
    float highPassTo = 0;
    float resonance = 0;    // how much the filters sing at their edge, from 0 to 1
    float drive = 0;        // warm distortion, from 0 to 1
    float wide = 0;         // hundredths of a half tone between left and right; makes a sound big
};

enum class Wave { Sine, Triangle, Square, Saw };
inline EnumNames<Wave> NamesOf(Wave) {
    return {{"Sine", Wave::Sine}, {"Triangle", Wave::Triangle}, {"Square", Wave::Square}, {"Saw", Wave::Saw}};
}

// A pitch that may glide, waver and ring.
class Tone : public SingleSound {
public:
    static void Describe(Fields<Tone>& fields);

protected:
    void Fill(std::span<float> samples, float pitch, unsigned variant) const override;

private:
    Wave wave = Wave::Sine;
    float from = 440;        // Hz
    float to = 0;            // 0 stays
    float glide = 0.1f;      // seconds until most of the way is done
    float vibrato = 0;       // share of the pitch
    float vibratoSpeed = 6;  // per second
    float ring = 0;          // a second tone bends this one: bells, wood and metal
    float ringRatio = 2;     // its pitch, compared with this one's
    float ringDecay = 0.3f;  // seconds
};

class Noise : public SingleSound {
public:
    static void Describe(Fields<Noise>& fields);

protected:
    void Fill(std::span<float> samples, float pitch, unsigned variant) const override;

private:
    int seed = 1;
    float grain = 0;  // crackles a second instead of an even hiss; 0 is even
};

// A string that is plucked.
class Pluck : public SingleSound {
public:
    static void Describe(Fields<Pluck>& fields);

protected:
    void Fill(std::span<float> samples, float pitch, unsigned variant) const override;

private:
    float frequency = 440;
    float brightness = 0.5f;  // 0 is a soft thumb, 1 a nail
    float place = 0.2f;       // where along the string; near an end it sounds thin
};

// An instrument that plays from text: "C5 E5 G5+C6:2 . A4". `+` joins a chord, `:2` lasts two steps, `.` rests,
// `!` after a note makes it louder, `,` softer. `=` plays the last one again.
class Notes : public SoundLayer {
public:
    void Render(SoundCanvas& canvas) const override;

    static void Describe(Fields<Notes>& fields);

private:
    void Play(std::string_view chord, float seconds, float loudness, SoundCanvas& canvas) const;

    Instrument* instrument = nullptr;
    std::string notes;
    float step = 1;       // beats
    int repeat = 1;       // how often the text is played
    float looseness = 0;  // seconds that a hand may come late; its strokes aren't even either
    float strum = 0;      // seconds from one note of a chord to the next
};

// "A4" is 440 Hz; "C#3", "Bb2". 0 if it isn't a note.
float FrequencyOf(std::string_view note);

}
