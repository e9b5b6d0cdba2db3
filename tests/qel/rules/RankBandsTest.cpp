#include <gtest/gtest.h>

#include "foundation/Json.h"
#include "qel/rules/RankBands.h"

TEST(RankBands, ReachFromTheirFirstToTheirLastPlace) {
  const Value bands = parseJson(R"([{"Rank":[1,1],"Reward":"gold"},{"Rank":[2,10],"Reward":"silver"}])");
  for (const auto& [place, reward] : {std::pair(1, "gold"), {2, "silver"}, {10, "silver"}, {11, ""}, {-1, ""}, {0, ""}})
    EXPECT_EQ(RankBands::find(bands, place)["Reward"].asText(), reward) << "place " << place;
}
