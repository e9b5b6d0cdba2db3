#pragma once

#include "foundation/Random.h"
#include "qel/rules/autoChess/ChessClash.h"
#include "qel/rules/autoChess/ChessSeat.h"

// Four players plan, are paired and clash, round after round, until one is left. It knows no clock and no connection.
class ChessMatch {
 public:
  struct Player {
    ChessDeck deck;
    ChessSeat seat{ChessMode::kMatch};
    // May fall below 0, which tells apart those who fall together.
    int lives = 0;
    // From 1; 0 while he is in the match.
    int place = 0;
    // All that his rivals know of his cards.
    ChessSlots lastFought;
    // For each player: the last round in which he met him.
    std::vector<int> metInRound;
  };
  struct Pairing {
    std::array<size_t, 2> players;
    // The second is only a copy of that player, who loses nothing by it.
    bool isAgainstCopy;
    ChessClash clash;
  };

  ChessMatch(const std::vector<ChessDeck>& decks, Random random);

  int getRound() const { return _round; }
  bool isOver() const { return listLiving().empty(); }
  const std::vector<Player>& getPlayers() const { return _players; }
  ChessSeat& getSeat(size_t player) { return _players[player].seat; }

  void refreshShop(size_t player) { getSeat(player).refresh(_players[player].deck, _random); }
  void letComputerPlan(size_t player);

  // Takes the lives, and places those who fell; after the last round, all.
  std::vector<Pairing> fight();
  void beginNextRound();
  // He takes the last open place.
  void leave(size_t player);

 private:
  std::vector<size_t> listLiving() const;
  // Neighbours meet; one who is left over meets a copy of the first.
  std::vector<size_t> drawOrder();
  Pairing clash(size_t one, size_t other, bool isAgainstCopy);
  void placeByLives(std::vector<size_t> players);
  void crownSurvivor();

  std::vector<Player> _players;
  Random _random;
  int _round = 1;
};
