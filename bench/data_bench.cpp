/*
 * Measures how long it takes to turn scene text into live objects. The text is written once,
 * before the timing: a ground object and 2,000 others with five components each. Each round then
 * parses it, builds the objects, reads their fields and enters them into a scene, in that order.
 */
#include <benchmark/benchmark.h>

#include "engine/application/application.h"
#include "engine/data/data_file.h"
#include "engine/data/object_reader.h"
#include "engine/objects/lifecycle.h"

using namespace engine;

namespace {

// The names given in Describe are the attribute names in the scene text, so both have to change
// together. `ground` is written there as the name of another object.
struct Prop : Component {
    float size = 1, weight = 2;
    Vec3 offset{0};
    std::string sound;
    Ref<Object> ground;
    static void Describe(Fields<Prop>& fields) {
        fields("size", &Prop::size);
        fields("weight", &Prop::weight);
        fields("offset", &Prop::offset);
        fields("sound", &Prop::sound);
        fields("ground", &Prop::ground);
    }
};

// From the text of a scene file to objects that have had their first calls.
void LoadTwoThousandObjectsOfFiveComponents(benchmark::State& state) {
    Application::Start();
    // The text names this type, so it is made known before anything is built.
    ComponentTypes::Add<Prop>("Prop");
    std::string text = "<scene>\n<object name='Ground'/>\n";
    for (int i = 0; i < 2000; ++i) {
        text += fmt::format("<object name='Prop {}' position='{} 0 2.5' angles='0 90 0' tag='obj'>\n", i, i);
        for (int k = 0; k < 5; ++k) text += "    <Prop size='1.25' weight='3' offset='0 1 0.5' sound='eat' ground='Ground'/>\n";
        text += "</object>\n";
    }
    text += "</scene>\n";
    for (auto _ : state) {
        const auto file = DataFile::FromText("scenes/bench.xml", text);
        Scenes::Replace("bench", 0, [&] {
            ObjectReader reader;
            std::vector<Object*> objects;
            for (const pugi::xml_node element : file->Root().children()) objects.push_back(reader.Build(file, element));
            // Fields come after all objects are built, so a reference to one finds it already
            // there.
            reader.ReadFields();
            Lifecycle::Enter(Scenes::Current(), objects);
        });
        // The frame after loading runs in each round but stays out of the time.
        state.PauseTiming();
        Application::Frame(0);
        state.ResumeTiming();
    }
    Application::Stop();
}
BENCHMARK(LoadTwoThousandObjectsOfFiveComponents)->Unit(benchmark::kMillisecond);

}
