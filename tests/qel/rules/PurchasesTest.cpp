#include <gtest/gtest.h>

#include "qel/rules/Purchases.h"

TEST(PurchasesTest, EachCostsWhatItsTurnSaysAndTheLastPriceStays) {
  EXPECT_EQ(Purchases::getPrice("Arena_BuyNumConsumption", 0, 1), 20);
  EXPECT_EQ(Purchases::getPrice("Arena_BuyNumConsumption", 1, 3), 20 + 40 + 40);
  EXPECT_EQ(Purchases::getPrice("Arena_BuyNumConsumption", 4, 2), 80 + 80);
}
