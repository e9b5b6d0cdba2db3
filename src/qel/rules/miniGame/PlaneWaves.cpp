/*
 * Unrolls a level's waves into single arrivals. A wave's delay counts from the start of the wave
 * before it, not from that wave's last enemy.
 */
#include "qel/rules/miniGame/PlaneWaves.h"

#include <algorithm>

std::vector<PlaneWaves::Arrival> PlaneWaves::plan(const Value& waves, int64_t firstTimeMs) {
  std::vector<Arrival> arrivals;
  int64_t waveMs = firstTimeMs;
  for (const Value& wave : waves.items()) {
    waveMs += wave["delay"].asInt();
    for (int i = 0; i < wave["count"].asInt32(1); ++i) {
      // A list of heights is used in turn, so with two heights the third enemy gets the first one
      // again.
      const Value& y = wave["y"].isList() ? wave["y"][static_cast<size_t>(i) % wave["y"].size()] : wave["y"];
      arrivals.push_back({waveMs + i * wave["gap"].asInt(), wave["enemy"].asText(), wave["path"].asText(),
                          static_cast<float>(y.asNumber())});
    }
  }
  // A long wave can overlap the next one, so the times need sorting; arrivals at the same time
  // stay in wave order.
  std::ranges::stable_sort(arrivals, {}, &Arrival::atMs);
  return arrivals;
}
