#include <gmock/gmock.h>

#include <random>
#include <set>

#include "server/features/contests/tournament/rules/HeatDraw.h"
#include "server/features/contests/tournament/rules/HeatTeams.h"

namespace tournament {
namespace {

TEST(HeatRulesTest, RoundsLockAndEndOnTheSecond) {
  const struct {
    int second, round, locked;
  } cases[] = {{-1, 0, 0},    {0, 1, 0},     {94, 1, 0},    {95, 1, 1},    {114, 1, 1},    {115, 2, 1},
               {655, 11, 10}, {739, 11, 10}, {740, 11, 11}, {775, 12, 11}, {1014, 13, 13}, {1015, 14, 13}};
  const HeatSchedule schedule(5000);
  for (const auto& [second, round, locked] : cases) {
    EXPECT_EQ(schedule.getRoundAt(5000 + second), round) << "in second " << second << " of the heat";
    EXPECT_EQ(schedule.countLockedAt(5000 + second), locked) << "in second " << second << " of the heat";
  }
}

TEST(HeatRulesTest, AHeatBeginsEachQuarterHourUntilHalfAnHourBeforeTheDayEnds) {
  constexpr int64_t kDayStart = 1000;
  const std::pair<int, int> cases[] = {{0, 900}, {899, 900}, {900, 1800}, {84599, 84600}};
  for (const auto& [second, applyEnd] : cases) {
    EXPECT_EQ(HeatSchedule::findNext(kDayStart, kDayStart + second).value().getApplyEnd(), kDayStart + applyEnd);
  }
  EXPECT_FALSE(HeatSchedule::findNext(kDayStart, kDayStart + 84600));
}

TEST(HeatRulesTest, OnlyOpenRoundsChangeAndOnlyWithinTheRules) {
  const std::vector<std::string> owned{"A", "B", "C", "D", "E", "F"};
  const HeatTeams saved = fillTeams({}, 0, std::span(owned).first(5));
  const struct {
    int round;
    std::vector<std::string> team;
    TeamProblem problem;
  } cases[] = {
      {3, {"F"}, TeamProblem::kNone},
      {2, {"F"}, TeamProblem::kLockedRoundChanged},
      {3, {}, TeamProblem::kWrongSize},
      {3, {"X"}, TeamProblem::kNotOwned},
      {3, {"A"}, TeamProblem::kTooOftenInPreliminaries},
      {13, {"A", "B", "A"}, TeamProblem::kTwiceInOneTeam},
  };
  for (const auto& [round, team, problem] : cases) {
    HeatTeams wanted = saved;
    wanted[round - 1] = team;
    EXPECT_EQ(checkTeams(wanted, saved, 2, owned), problem) << "a change in the team of round " << round;
  }

  const std::vector<std::string> reordered{"F", "A", "B", "C", "D"};
  EXPECT_EQ(checkTeams(fillTeams(saved, 3, reordered), saved, 3, owned), TeamProblem::kNone);
  EXPECT_EQ(hideOpenRounds(saved, 1), HeatTeams{saved[0]});
}

HeatDraw playPreliminaries(unsigned seed) {
  HeatDraw draw(std::vector<int64_t>(32, 1000));
  std::mt19937 random(seed);
  std::set<std::pair<int, int>> met;
  for (int round = 1; round <= kPreliminaryRounds; ++round) {
    std::vector<MatchResult> results;
    std::set<int> fighters;
    for (auto [winner, loser] : draw.getPairings()) {
      EXPECT_TRUE(met.insert(std::minmax(winner, loser)).second)
          << "two players meet for the second time, with the seed " << seed;
      fighters.insert({winner, loser});
      if (random() % 2 == 0) std::swap(winner, loser);
      results.push_back({winner, loser, int(random() % 100)});
    }
    EXPECT_EQ(fighters.size(), 32u);
    draw.finishRound(results);
  }
  return draw;
}

TEST(HeatRulesTest, AllFightTenDifferentRivals) {
  for (unsigned seed = 0; seed < 50; ++seed) playPreliminaries(seed);
}

TEST(HeatRulesTest, StandingsGoByWinsThenScoreThenCombat) {
  HeatDraw draw({10, 20, 30, 40, 50, 60, 70, 80});
  draw.finishRound({{0, 7, 90}, {1, 6, 5}, {2, 5, 5}, {3, 4, 0}});
  EXPECT_THAT(draw.getRanking(), testing::ElementsAre(0, 2, 1, 3, 7, 6, 5, 4));
}

TEST(HeatRulesTest, TheEighthCanWinThroughTheBracket) {
  HeatDraw draw = playPreliminaries(1);
  const std::vector<int> standings = draw.getRanking();
  auto place = [&](int number) { return standings[number - 1]; };
  const std::vector<std::vector<std::pair<int, int>>> rounds{
      {{1, 8}, {4, 5}, {2, 7}, {3, 6}}, {{5, 8}, {6, 7}}, {{7, 8}}};
  for (const auto& matches : rounds) {
    std::vector<Pairing> expected;
    std::vector<MatchResult> upsets;
    for (const auto& [better, worse] : matches) {
      expected.push_back({place(better), place(worse)});
      upsets.push_back({place(worse), place(better), 50});
    }
    EXPECT_EQ(draw.getPairings(), expected);
    draw.finishRound(upsets);
  }
  EXPECT_TRUE(draw.getPairings().empty());
  const std::vector<int> ranking = draw.getRanking();
  size_t rank = 0;
  for (int number : {8, 7, 5, 6, 1, 2, 3, 4, 9}) EXPECT_EQ(ranking[rank++], place(number));
}

}  // namespace
}  // namespace tournament
