/*
 * Checks that weighted picks follow their weights.
 */
#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <vector>

#include "foundation/Lots.h"

TEST(LotsTest, WeightsAreChancesAndNoneIsNever) {
  Random random(7);
  const std::vector<int> weights = {0, 1, 0, 3, 0};
  std::map<int, int> drawn;
  for (int i = 0; i < 4000; ++i) ++drawn[Lots::pickByWeight(weights, std::identity(), random)];
  EXPECT_EQ(drawn[0], 0);
  // Index 1 has 1 of 4 parts of the weight, hence 4000 / 4 picks.
  EXPECT_NEAR(drawn[1], 1000, 100);
}
