#include "bench/bench_server/BenchWorld.h"

namespace {

void rechargePlaceOrder(benchmark::State& state) {
  BenchWorld::measure(state, 42300, R"({"id":"Diamond1"})", [](Record&) {});
}
BENCHMARK(rechargePlaceOrder);

void rechargeReadLuckyPacks(benchmark::State& state) {
  BenchWorld::measure(state, 42401, R"({"activityId":"LuckyPacks"})", [](Record&) {});
}
BENCHMARK(rechargeReadLuckyPacks);

}  // namespace
