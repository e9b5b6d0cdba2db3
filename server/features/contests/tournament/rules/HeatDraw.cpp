#include "server/features/contests/tournament/rules/HeatDraw.h"

#include <algorithm>
#include <array>
#include <numeric>
#include <tuple>

namespace tournament {
namespace {

constexpr int kWinScore = 100;
constexpr int kLossScore = 30;
// Places in the standings, in the order in which they stand in the bracket of the final rounds.
constexpr std::array kBracketPlaces{1, 8, 4, 5, 2, 7, 3, 6};
// Limits the search for a round without a rematch.
constexpr int kPairingTries = 20000;

}  // namespace

HeatDraw::HeatDraw(const std::vector<int64_t>& combats) {
  for (int64_t combat : combats) _field.emplace_back().combat = combat;
}

std::vector<Pairing> HeatDraw::getPairings() const {
  return _finishedRounds < kPreliminaryRounds ? pairNeighbours() : pairFinalists();
}

void HeatDraw::finishRound(const std::vector<MatchResult>& results) {
  ++_finishedRounds;
  for (const MatchResult& result : results) {
    Entrant& winner = _field.at(result.winner);
    Entrant& loser = _field.at(result.loser);
    if (_finishedRounds > kPreliminaryRounds) {
      ++winner.finalWins;
      continue;
    }
    ++winner.wins;
    winner.score += kWinScore + result.healthLeftPercent;
    loser.wins += result.isBye ? 1 : 0;
    loser.score += result.isBye ? kWinScore + result.healthLeftPercent : kLossScore;
    winner.rivals.push_back(result.loser);
    loser.rivals.push_back(result.winner);
  }
}

std::vector<int> HeatDraw::getRanking() const {
  std::vector<int> ranking = getStandings();
  std::ranges::stable_sort(ranking, std::greater{}, [this](int entrant) { return _field[entrant].finalWins; });
  return ranking;
}

std::vector<int> HeatDraw::getStandings() const {
  std::vector<int> standings(_field.size());
  std::iota(standings.begin(), standings.end(), 0);
  std::ranges::stable_sort(standings, std::greater{}, [this](int index) {
    const Entrant& entrant = _field[index];
    return std::tuple(entrant.wins, entrant.score, entrant.combat);
  });
  return standings;
}

std::vector<Pairing> HeatDraw::pairNeighbours() const {
  const std::vector<int> standings = getStandings();
  std::vector<Pairing> pairs;
  int triesLeft = kPairingTries;
  if (pairStrangers(standings, pairs, triesLeft)) return pairs;
  for (size_t place = 0; place + 1 < standings.size(); place += 2) {
    pairs.push_back({standings[place], standings[place + 1]});
  }
  return pairs;
}

// Pairs the entrants who wait. The best one meets the nearest whom they haven't met yet, unless that forces a rematch
// further down. Returns false if there is no such round, or if the search takes too long.
bool HeatDraw::pairStrangers(std::vector<int> waiting, std::vector<Pairing>& pairs, int& triesLeft) const {
  if (waiting.empty()) return true;
  const int best = waiting.front();
  waiting.erase(waiting.begin());
  for (int rival : waiting) {
    if (std::ranges::count(_field[best].rivals, rival) > 0) continue;
    if (--triesLeft < 0) return false;
    std::vector<int> rest = waiting;
    std::erase(rest, rival);
    pairs.push_back({best, rival});
    if (pairStrangers(std::move(rest), pairs, triesLeft)) return true;
    pairs.pop_back();
  }
  return false;
}

std::vector<Pairing> HeatDraw::pairFinalists() const {
  const std::vector<int> standings = getStandings();
  std::vector<int> placesLeft;
  for (int place : kBracketPlaces) {
    if (_field[standings.at(place - 1)].finalWins == _finishedRounds - kPreliminaryRounds) placesLeft.push_back(place);
  }
  std::vector<Pairing> pairs;
  for (size_t index = 0; index + 1 < placesLeft.size(); index += 2) {
    const auto [better, worse] = std::minmax(placesLeft[index], placesLeft[index + 1]);
    pairs.push_back({standings[better - 1], standings[worse - 1]});
  }
  return pairs;
}

}  // namespace tournament
