#pragma once

#include <cstdint>
#include <vector>

#include "server/features/contests/tournament/rules/HeatSchedule.h"

namespace tournament {

// Entrants go by their index in the field.
struct Pairing {
  int attacker = 0;
  int defender = 0;

  bool operator==(const Pairing&) const = default;
};

struct MatchResult {
  int winner = 0;
  int loser = 0;
  int healthLeftPercent = 0;
  // In a preliminary: it counts as a win for the loser too.
  bool isBye = false;
};

// Who meets whom in a heat, and who stands where. It follows from the field and the results alone, so that telling a
// new draw the stored results leads to the same champion.
class HeatDraw {
 public:
  // The combat of each entrant: an even number of them, and at least eight.
  explicit HeatDraw(const std::vector<int64_t>& combats);

  // The matches of the next round; none after the final.
  std::vector<Pairing> getPairings() const;
  void finishRound(const std::vector<MatchResult>& results);

  // The best first. Finalists go by how far they came; the losers of one round by the standings.
  std::vector<int> getRanking() const;
  // Of the preliminaries.
  int getScore(int entrant) const { return _field.at(entrant).score; }
  // Of all rounds.
  int getWins(int entrant) const { return _field.at(entrant).wins + _field.at(entrant).finalWins; }

 private:
  struct Entrant {
    int64_t combat = 0;
    int wins = 0;  // of the preliminaries, like the score
    int score = 0;
    int finalWins = 0;
    std::vector<int> rivals;
  };

  std::vector<int> getStandings() const;
  std::vector<Pairing> pairNeighbours() const;
  std::vector<Pairing> pairFinalists() const;
  bool pairStrangers(std::vector<int> waiting, std::vector<Pairing>& pairs, int& triesLeft) const;

  std::vector<Entrant> _field;
  int _finishedRounds = 0;
};

}  // namespace tournament
