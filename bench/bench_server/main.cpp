// Measures what requests cost the sample server, with 10,000 players in its file. A feature adds its heaviest request
// in a file of its own, as BagBench.cpp does. None may take over 2 ms of processor time, fights and settlements aside.

#include <benchmark/benchmark.h>

#include "bench/bench_server/BenchWorld.h"

int main(int count, char** arguments) {
  benchmark::SetDefaultTimeUnit(benchmark::kMillisecond);
  benchmark::Initialize(&count, arguments);
  if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 2;
  const BenchWorld world;
  benchmark::RunSpecifiedBenchmarks();
  return world.hasRefused() ? 1 : 0;
}
