#include "foundation/Random.h"

#include <random>

namespace {

uint64_t drawFromDevice() {
  std::random_device device;
  return static_cast<uint64_t>(device()) << 32 | device();
}

}  // namespace

Random::Random() : _state(shared().next()) {}

Random::Random(uint64_t seed) : _state(seed) {}

// The SplitMix64 generator. It works well with any seed, and neighbouring seeds give unrelated numbers.
uint64_t Random::next() {
  uint64_t z = _state += 0x9e3779b97f4a7c15ull;
  z = (z ^ z >> 30) * 0xbf58476d1ce4e5b9ull;
  z = (z ^ z >> 27) * 0x94d049bb133111ebull;
  return z ^ z >> 31;
}

double Random::random() { return static_cast<double>(next() >> 11) * 0x1.0p-53; }

int64_t Random::random(int64_t from, int64_t to) {
  if (to <= from) return from;
  uint64_t count = static_cast<uint64_t>(to) - static_cast<uint64_t>(from) + 1;
  if (count == 0) return static_cast<int64_t>(next());
  // Numbers past the last whole multiple of `count` are drawn again. They would make the low results more likely.
  uint64_t limit = UINT64_MAX - (UINT64_MAX % count + 1) % count;
  uint64_t number = next();
  while (number > limit) number = next();
  return static_cast<int64_t>(static_cast<uint64_t>(from) + number % count);
}

Random& Random::shared() {
  static Random generator(drawFromDevice());
  return generator;
}
