#pragma once

#include <benchmark/benchmark.h>

#include "tests/support/allocations.h"

// Counts what a benchmark's loop takes from the heap, shown as "allocations" for each round:
//
//     const CountedAllocations counted(state);
//     for (auto _ : state) ...
class CountedAllocations {
public:
    explicit CountedAllocations(benchmark::State& state) : state(state), before(Allocations()) {}
    ~CountedAllocations() {
        state.counters["allocations"] =
            benchmark::Counter(static_cast<double>(Allocations() - before), benchmark::Counter::kAvgIterations);
    }

private:
    benchmark::State& state;
    std::int64_t before;
};
