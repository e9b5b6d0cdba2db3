#include <gtest/gtest.h>

#include "qel/assets/rows/Seats.h"

namespace {

// Gives the entries of a list their places. Returns the ids in the order of the places, with "-" for an empty one.
std::string sit(Seats& seats, const std::vector<std::string>& ids) {
  seats.take(ids);
  std::string order;
  for (size_t place = 0; place < seats.count(); ++place) order += seats.at(place) ? ids[*seats.at(place)] : "-";
  return order;
}

}  // namespace

TEST(SeatsTest, EverybodyKeepsHisSeat) {
  Seats list, bench(3);
  for (Seats* seats : {&list, &bench}) {
    EXPECT_EQ(sit(*seats, {"a", "b"}), "ab");
    EXPECT_EQ(sit(*seats, {"b"}), "-b");
    EXPECT_EQ(sit(*seats, {"c", "b"}), "-bc");
    EXPECT_EQ(sit(*seats, {"a", "c"}), "a-c") << "whoever comes back must get the old seat";
  }
  EXPECT_EQ(sit(bench, {"d", "a", "c"}), "adc") << "a newcomer must get the only seat that is left";
  EXPECT_EQ(sit(list, {"d", "a", "c"}), "a-cd");
  EXPECT_EQ(sit(list, {}), "");
}
