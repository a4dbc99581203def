#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <vector>

#include "engine/data/record_types.h"
#include "engine/data/resources.h"
#include "engine/sound/sound_layer.h"

namespace engine {

class Job;

// A sound or a piece of music: a recipe of layers, rendered once, on another thread.
//
//     <AudioClip length="0.12" loudness="0.5">                        // data/sounds/eat.xml
//         <layers>
//             <Tone from="420" to="120" glide="0.05" decay="0.1"/>
//             <Noise lowPass="2500" decay="0.02" gain="0.3"/>
//         </layers>
//     </AudioClip>
//
// Times count in beats. Without `beatsPerMinute` a beat is a second.
class AudioClip : public Asset {
public:
    static constexpr const char* folder = "sounds";

    ~AudioClip() override;

    float Length() const { return length * 60 / beatsPerMinute; }  // seconds
    float BeatsPerMinute() const { return beatsPerMinute; }

    // The same notes on the band's instruments, always the same clip for the same band. A piece that isn't for all bands
    // stays as it is, and so does any for no band.
    AudioClip& PlayedBy(const Band* band);

    // Begins to render it, if nobody has yet. Whether it's done.
    bool Prepare();
    // Left and right in turn, once it's prepared. They are the caller's: next time it is rendered anew.
    std::vector<std::int16_t> TakeSamples();
    // It belongs to this scene, and goes with the second one after it that says no such thing.
    void ExpectInScene();

    static void Describe(Fields<AudioClip>& fields);
    void OnLoaded() override;
    void LetGoOfUnused() override;

private:
    friend class Tune;
    void Play(SoundCanvas canvas) const;  // the notes that it has rendered go with it
    std::vector<std::int16_t> Render() const;

    float length = 1;
    float beatsPerMinute = 60;
    float loudness = 0.5f;  // of its loudest moment; 1 is all that a speaker can do
    float mean = 0;         // in place of that: how loud the whole is to an ear, in decibels below the most that there is
    bool isForAllBands = false;
    float press = 0;        // how much loud moments bend, from 0 to 1, which makes all others louder: for music
    float room = 0;         // how much it echoes, from 0 to 1
    bool isLoop = false;    // what still sounds at the end goes on at the beginning
    std::vector<std::unique_ptr<SoundLayer>> layers;
    const AudioClip* piece = nullptr;  // whose layers it plays in place of its own
    const Band* band = nullptr;

    int expectedIn = std::numeric_limits<int>::max();  // see Scenes::Changes; what no scene has expected stays for all of them
    std::shared_ptr<Job> rendering;
    std::vector<std::int16_t> samples;
};

// The musicians of a place: which instrument plays what is written for another.
//
//     <Band> <instruments clarinet="accordion" bass="tuba"/> </Band>      // data/sounds/bands/town.xml
class Band : public Asset {
public:
    static constexpr const char* folder = "sounds/bands";

    const Instrument* InPlaceOf(const Instrument* written) const;

    static void Describe(Fields<Band>& fields);
    void Validate(std::vector<std::string>& problems) const override;

private:
    std::map<std::string, Instrument*> instruments;
};

// What another clip plays, to add something to it: <Tune of="music/classic"/>. Both have the same beat.
class Tune : public SoundLayer {
public:
    void Render(SoundCanvas& canvas) const override;

    static void Describe(Fields<Tune>& fields);

private:
    AudioClip* of = nullptr;
};

// A sound that Notes play at other pitches. Its recipe is that of the A above middle C, 440 Hz.
class Instrument : public Asset {
public:
    static constexpr const char* folder = "sounds/instruments";

    // One note with its end.
    std::vector<Vec2> Play(float frequency) const;

    static void Describe(Fields<Instrument>& fields);

private:
    float length = 1;  // seconds
    std::vector<std::unique_ptr<SoundLayer>> layers;
};

}
