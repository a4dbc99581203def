/*
 * Measures what it costs to store a whole game's progress as thousands of tiny files, and to pack
 * that progress into one record. ForEachValue yields the same paths and keys to all three
 * benchmarks, so their workloads match. The first writes encrypted files straight through the file
 * system, as a baseline; the second takes the game's own way through PlayerDataFiles and
 * FileStore; the third fills the store once and times only backup and compression.
 */
#include <fstream>

#include <benchmark/benchmark.h>

#include "engine/storage/storage.h"
#include "game/saving/backup_utility.h"
#include "game/saving/compress_utility.h"
#include "game/saving/encryptor.h"
#include "game/saving/player_data_files.h"
#include "tests/support/folder.h"

// The progress of 14 locations with 15 levels of 9 tasks. What counts is the ratio of the first two.
// Folders lie in memory unless $TMPDIR names a real disk: TMPDIR=/var/tmp build/benchmarks --benchmark_filter=Progress
namespace {

using engine::Storage;
using game::saving::PlayerDataFiles;

// Calls write 6678 times: a location has 12 values of its own and 15 levels with 4 + 9 * 3 = 31
// each, so 12 + 465 = 477, times 14 locations.
template<class Write>
void ForEachValue(Write write) {
    for (int map = 0; map < 14; ++map) {
        const std::string location = fmt::format("Data/00_{}", map);
        for (int i = 0; i < 12; ++i) write(location, fmt::format("{:02}", i));
        for (int level = 0; level < 15; ++level) {
            for (int i = 0; i < 4; ++i) write(fmt::format("{}/01_{}", location, level), fmt::format("{:02}", i));
            for (int task = 0; task < 9; ++task) {
                for (int i = 0; i < 3; ++i) write(fmt::format("{}/01_{}/02_{}", location, level, task), fmt::format("{:02}", i));
            }
        }
    }
}

void FirstProgressWithoutDiskFlush(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        {
            // Lives in a block of its own, so that its destructor runs while the clock is paused.
            const TemporaryFolder folder;
            state.ResumeTiming();
            ForEachValue([&](const std::string& path, const std::string& key) {
                std::filesystem::create_directories(folder.path / path);
                Put(folder.path / path / (key + ".new"), game::saving::Encryptor::Encrypt({1}));
                // Renaming puts the finished file in place in one step, so the key never names a
                // half-written one.
                std::filesystem::rename(folder.path / path / (key + ".new"), folder.path / path / key);
            });
            state.PauseTiming();  // removing the folder doesn't count
        }
        state.ResumeTiming();
    }
}
BENCHMARK(FirstProgressWithoutDiskFlush)->Unit(benchmark::kMillisecond)->UseRealTime();

void FirstProgress(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        {
            const TemporaryFolder folder;
            Storage::Start(folder.path);
            state.ResumeTiming();
            ForEachValue([](const std::string& path, const std::string& key) { PlayerDataFiles().SetKey(path, key, true); });
            // Belongs to the timed part: SetKey alone may leave writes pending, and the result
            // would look too good.
            engine::FileStore::FinishAll();
            state.PauseTiming();
            // Storage turns away from the folder before the folder goes at the end of this block.
            Storage::Start({});
        }
        state.ResumeTiming();
    }
}
// Wall-clock time, as waiting for a disk or another thread hardly shows in this thread's processor
// time.
BENCHMARK(FirstProgress)->Unit(benchmark::kMillisecond)->UseRealTime();

void PackProgress(benchmark::State& state) {
    const TemporaryFolder folder;
    Storage::Start(folder.path);
    ForEachValue([](const std::string& path, const std::string& key) { PlayerDataFiles().SetKey(path, key, true); });
    engine::FileStore::FinishAll();
    for (auto _ : state) {
        const auto record = game::saving::CompressUtility::Compress(game::saving::BackupUtility::Backup({PlayerDataFiles::rootFolder}));
        // Each round overwrites the value, so the report shows the size of the last record and no
        // sum.
        state.counters["bytes"] = static_cast<double>(record.size());
    }
    Storage::Start({});
}
BENCHMARK(PackProgress)->Unit(benchmark::kMillisecond);

}
