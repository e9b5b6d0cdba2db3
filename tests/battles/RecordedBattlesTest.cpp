// Fights each .battle file in this folder again. The battle has to take the same course as when it was saved. To keep
// the battle of a fixed bug, save it here:
//   build/bin/qel-battle H001 H003 --seed 7 --save tests/battles/name.battle
// If battles change on purpose, `qel-battle FILE --save FILE` writes the new course.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "qel/battle/core/records/BattleFile.h"
#include "skills/AllSkills.h"

namespace {

std::vector<std::string> battleNames() {
  std::vector<std::string> names;
  for (const auto& entry : std::filesystem::directory_iterator(SOURCE_DIR "/tests/battles"))
    if (entry.path().extension() == ".battle") names.push_back(entry.path().stem().string());
  std::sort(names.begin(), names.end());
  return names;
}

BattleFile readBattle(const std::string& name) {
  std::ifstream file(SOURCE_DIR "/tests/battles/" + name + ".battle");
  std::string problem;
  BattleFile battle = BattleFile::read(std::string(std::istreambuf_iterator<char>(file), {}), problem);
  EXPECT_EQ(problem, "");
  return battle;
}

class RecordedBattleTest : public testing::TestWithParam<std::string> {};

TEST_P(RecordedBattleTest, GoesTheSameWayAgain) {
  const BattleFile battle = readBattle(GetParam());
  EXPECT_FALSE(battle.course.empty());
  EXPECT_EQ(battle.compare(allSkills()), "") << battle.comment;
}

INSTANTIATE_TEST_SUITE_P(Battle, RecordedBattleTest, testing::ValuesIn(battleNames()),
                         [](const auto& info) { return info.param; });

}  // namespace

TEST(BattleFile, NamesFrameUnitAndFieldOfADifference) {
  BattleFile battle = readBattle(battleNames().at(0));
  double& hp = battle.course[1].objects["left.1"]["hp"];
  const double was = std::exchange(hp, 12345);
  battle.course[1].checksum = "0";
  EXPECT_EQ(battle.compare(allSkills()),
            "frame 200: left.1 hp is " + std::to_string(static_cast<int>(was)) + ", was 12345");
}
