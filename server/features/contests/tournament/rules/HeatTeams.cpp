#include "server/features/contests/tournament/rules/HeatTeams.h"

#include <algorithm>

namespace tournament {
namespace {

constexpr int kPreliminariesPerHero = 2;

bool isPreliminaryIndex(int index) { return index < kPreliminaryRounds; }
size_t teamSizeAt(int index) { return isPreliminaryIndex(index) ? 1 : 3; }

int countPreliminariesOf(const HeatTeams& teams, const std::string& hero) {
  int count = 0;
  for (int index = 0; index < kPreliminaryRounds; ++index) count += int(std::ranges::count(teams[index], hero));
  return count;
}

TeamProblem checkOpenRound(const HeatTeams& teams, int index, std::span<const std::string> ownedHeroes) {
  if (teams[index].size() != teamSizeAt(index)) return TeamProblem::kWrongSize;
  for (const std::string& hero : teams[index]) {
    if (std::ranges::find(ownedHeroes, hero) == ownedHeroes.end()) return TeamProblem::kNotOwned;
    if (std::ranges::count(teams[index], hero) > 1) return TeamProblem::kTwiceInOneTeam;
    if (isPreliminaryIndex(index) && countPreliminariesOf(teams, hero) > kPreliminariesPerHero) {
      return TeamProblem::kTooOftenInPreliminaries;
    }
  }
  return TeamProblem::kNone;
}

}  // namespace

TeamProblem checkTeams(const HeatTeams& wanted, const HeatTeams& saved, int lockedRounds,
                       std::span<const std::string> ownedHeroes) {
  for (int index = 0; index < lockedRounds; ++index) {
    if (wanted[index] != saved[index]) return TeamProblem::kLockedRoundChanged;
  }
  for (int index = lockedRounds; index < kLastRound; ++index) {
    const TeamProblem problem = checkOpenRound(wanted, index, ownedHeroes);
    if (problem != TeamProblem::kNone) return problem;
  }
  return TeamProblem::kNone;
}

HeatTeams fillTeams(HeatTeams teams, int lockedRounds, std::span<const std::string> strongestFirst) {
  teams = hideOpenRounds(std::move(teams), lockedRounds);
  for (int index = lockedRounds; index < kLastRound; ++index) {
    for (const std::string& hero : strongestFirst) {
      if (teams[index].size() == teamSizeAt(index)) break;
      const bool isSpent = isPreliminaryIndex(index) && countPreliminariesOf(teams, hero) >= kPreliminariesPerHero;
      if (!isSpent) teams[index].push_back(hero);
    }
  }
  return teams;
}

HeatTeams hideOpenRounds(HeatTeams teams, int lockedRounds) {
  for (int index = lockedRounds; index < kLastRound; ++index) teams[index].clear();
  return teams;
}

}  // namespace tournament
