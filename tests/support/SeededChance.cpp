// Each test begins with the same random numbers, so a test that fails once fails again. `SEED=7 ./test` runs all tests
// with other numbers.
#include <gtest/gtest.h>

#include <cstdlib>

#include "foundation/Random.h"

namespace {

class ChanceSeeder : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    const char* seed = std::getenv("SEED");
    Random::shared() = Random(seed ? std::strtoull(seed, nullptr, 10) : 1);
  }
};

// The list of listeners owns the object.
const bool kIsChanceSeeded = (testing::UnitTest::GetInstance()->listeners().Append(new ChanceSeeder), true);

}  // namespace
