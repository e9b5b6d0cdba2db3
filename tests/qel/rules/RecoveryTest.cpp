#include <gtest/gtest.h>

#include "qel/rules/Energy.h"
#include "qel/rules/artifact/KidRules.h"

// Four periods pass, and the points are looked at after every two thirds of one.
TEST(RecoveryTest, WhoLooksOftenHasAsMuchAsWhoLooksOnce) {
  constexpr int64_t kBegin = 1'000'000;
  const int64_t period = Energy::getPeriod();
  Energy energy{0, kBegin};
  for (int look = 1; look <= 6; ++look) energy = energy.recovered(20, kBegin + look * period * 2 / 3);
  EXPECT_EQ(energy.count, 4);
  EXPECT_EQ(energy.recoverTime, kBegin + 4 * period);

  for (RecoveringPoints points : {RecoveringPoints::ofKid(0, kBegin), RecoveringPoints::ofTours(0, kBegin)}) {
    for (int look = 1; look <= 6; ++look) points = points.at(kBegin + look * points.periodSeconds * 2 / 3);
    EXPECT_EQ(points.count, 4);
    EXPECT_EQ(points.since, kBegin + 4 * points.periodSeconds);
  }
}
