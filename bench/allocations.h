#pragma once

#include <benchmark/benchmark.h>

// Counts what a benchmark's loop takes from the heap, shown as "allocations" for each round:
//
//     const CountedAllocations counted(state);
//     for (auto _ : state) ...
class CountedAllocations {
public:
    explicit CountedAllocations(benchmark::State& state) : state(state), before(Total()) {}
    ~CountedAllocations() {
        state.counters["allocations"] =
            benchmark::Counter(static_cast<double>(Total() - before), benchmark::Counter::kAvgIterations);
    }

private:
    static long Total();

    benchmark::State& state;
    long before;
};
