#pragma once

#include <cstdint>
#include <vector>

#include "server/features/contests/tournament/rules/HeatSchedule.h"

namespace tournament {

// A match. An entrant is named by the index in the field.
struct Pairing {
  int attacker = 0;
  int defender = 0;

  bool operator==(const Pairing&) const = default;
};

struct MatchResult {
  int winner = 0;
  int loser = 0;
  int healthLeftPercent = 0;
  // A bye, which counts as a win for both. Only a preliminary can be one.
  bool isBye = false;
};

// Decides who meets whom in a heat, and who has which rank. Both follow from the field and the results alone. So a new
// draw that is given the saved results has the same champion.
class HeatDraw {
 public:
  // Takes the combat of each entrant. There must be an even number of them, at least eight.
  explicit HeatDraw(const std::vector<int64_t>& combats);

  // Returns the matches of the next round, or none after the final.
  std::vector<Pairing> getPairings() const;
  void finishRound(const std::vector<MatchResult>& results);

  // Returns the entrants, the best first. Those who came further in the final rounds rank higher, and equals are
  // ordered by the standings.
  std::vector<int> getRanking() const;
  // Returns the score of the preliminaries.
  int getScore(int entrant) const { return _field.at(entrant).score; }
  // Returns the number of wins in all rounds.
  int getWins(int entrant) const { return _field.at(entrant).wins + _field.at(entrant).finalWins; }

 private:
  struct Entrant {
    int64_t combat = 0;
    int wins = 0;  // in the preliminaries, like the score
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
