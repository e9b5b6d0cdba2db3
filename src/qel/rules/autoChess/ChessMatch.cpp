/*
 * Runs a match as a cycle: the seats plan, `fight` pairs and clashes the living players, and
 * `beginNextRound` gives them new coins and shops. A player is living while `place` is 0, even
 * with no lives left, until the fight hands out places from the last one upwards. One random
 * generator serves dealing, computer moves and pairing.
 */
#include "qel/rules/autoChess/ChessMatch.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/autoChess/ChessComputer.h"

ChessMatch::ChessMatch(const std::vector<ChessDeck>& decks, Random random) : _random(random) {
  for (const ChessDeck& deck : decks) {
    _players.push_back({.deck = deck,
                        .lives = DataReader::getConfigValue("AutoChessPVP_Lives").asInt32(),
                        .metInRound = std::vector<int>(decks.size())});
    _players.back().seat.begin(deck, _random);
  }
}

void ChessMatch::letComputerPlan(size_t player) {
  ChessComputer::plan(getSeat(player), _players[player].deck, _random);
}

std::vector<size_t> ChessMatch::listLiving() const {
  std::vector<size_t> living;
  for (size_t player = 0; player < _players.size(); ++player)
    if (_players[player].place == 0) living.push_back(player);
  return living;
}

// Of all orders it chooses one whose pairs haven't met for the longest time. Recent meetings count most.
std::vector<size_t> ChessMatch::drawOrder() {
  // The living come in rising order, which `next_permutation` needs as its start to go through
  // every order.
  std::vector<size_t> order = listLiving(), best;
  double leastCost = 0;
  do {
    // The random start decides between orders whose meetings cost the same. A rival never met
    // costs 1, and one met in round 3 costs 8, more than rounds 1 and 2 together with 2 + 4.
    double cost = _random.random();
    for (size_t i = 0; i < order.size(); i += 2)
      cost += 1 << _players[order[i]].metInRound[order[(i + 1) % order.size()]];
    if (best.empty() || cost < leastCost) {
      best = order;
      leastCost = cost;
    }
  } while (std::ranges::next_permutation(order).found);
  return best;
}

std::vector<ChessMatch::Pairing> ChessMatch::fight() {
  const std::vector<size_t> order = drawOrder();
  std::vector<Pairing> pairings;
  for (size_t i = 0; i < order.size(); i += 2)
    pairings.push_back(clash(order[i], order[(i + 1) % order.size()], i + 1 == order.size()));

  // Places are given only after all clashes, so that players who drop out in the same round are
  // compared with each other. In the last round nobody is spared for having lives left.
  std::vector<size_t> leaving = listLiving();
  if (_round < DataReader::getConfigValue("AutoChessPVP_Rounds").asInt())
    std::erase_if(leaving, [this](size_t player) { return _players[player].lives > 0; });
  placeByLives(leaving);
  crownSurvivor();
  return pairings;
}

ChessMatch::Pairing ChessMatch::clash(size_t one, size_t other, bool isAgainstCopy) {
  const Pairing pairing{{one, other}, isAgainstCopy, {getSeat(one).getSlots(), getSeat(other).getSlots()}};
  // Against a copy only the first side is written, so the copied player neither loses lives nor
  // remembers the meeting.
  for (size_t side = 0; side < (isAgainstCopy ? 1 : 2); ++side) {
    Player& player = _players[pairing.players[side]];
    player.lives -= pairing.clash.getLivesLost(side);
    player.lastFought = player.seat.getSlots();
    player.metInRound[pairing.players[1 - side]] = _round;
  }
  return pairing;
}

// Of players with equal lives, the one with the stronger row gets the better place.
void ChessMatch::placeByLives(std::vector<size_t> players) {
  std::ranges::stable_sort(players, {}, [this](size_t player) {
    return std::pair(_players[player].lives, _players[player].seat.getCombat());
  });
  // The weakest comes first and takes the number of players still living, which shrinks with each
  // step: if two of four drop out, they get 4 and 3.
  for (const size_t player : players) _players[player].place = static_cast<int>(listLiving().size());
}

void ChessMatch::crownSurvivor() {
  if (listLiving().size() == 1) placeByLives(listLiving());
}

void ChessMatch::beginNextRound() {
  ++_round;
  for (const size_t player : listLiving()) getSeat(player).beginNextRound(_players[player].deck, _random);
}

void ChessMatch::leave(size_t player) {
  if (_players[player].place != 0) return;
  placeByLives({player});
  crownSurvivor();
}
