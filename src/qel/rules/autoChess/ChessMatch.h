#pragma once

#include "foundation/Random.h"
#include "qel/rules/autoChess/ChessClash.h"
#include "qel/rules/autoChess/ChessSeat.h"

// A match of four players. In each round they plan, are paired and clash, until one is left or the last round is over.
// The class knows neither time nor connections.
class ChessMatch {
 public:
  struct Player {
    ChessDeck deck;
    ChessSeat seat{ChessMode::kMatch};
    // The player's lives. They may fall below 0, so that players who drop out together can still be compared.
    int lives = 0;
    // The place in which the player has finished, from 1; 0 while the player is in the match.
    int place = 0;
    // The cards with which the player fought last, which is all that the rivals see of them.
    ChessSlots lastFought;
    // For each other player, the last round in which this player has fought them or their copy; 0 if never.
    std::vector<int> metInRound;
  };
  struct Pairing {
    std::array<size_t, 2> players;
    // True if the second player is only a copy, which lost nothing by the clash.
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

  // Lets the players clash, takes lives from the losers, and gives a place to players who drop out. After the last
  // round all players get a place.
  std::vector<Pairing> fight();
  void beginNextRound();
  // Takes the player out of the match, in the last place that is still open.
  void leave(size_t player);

 private:
  std::vector<size_t> listLiving() const;
  // Returns the order in which players are paired: neighbours meet. A player who is left over meets a copy of the
  // first.
  std::vector<size_t> drawOrder();
  Pairing clash(size_t one, size_t other, bool isAgainstCopy);
  void placeByLives(std::vector<size_t> players);
  void crownSurvivor();

  std::vector<Player> _players;
  Random _random;
  int _round = 1;
};
