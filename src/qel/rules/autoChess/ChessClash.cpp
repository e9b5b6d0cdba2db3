/*
 * Settles the whole fight in the constructor. Each row's fielded cards get their powers from its
 * bonds once, then the front cards meet until a side has none standing. `sides` keeps the powers
 * from the start, while `meetings` records what each meeting leaves. The lives lost are worked out
 * later from the cards still standing.
 */
#include "qel/rules/autoChess/ChessClash.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/autoChess/ChessBonds.h"

namespace {

ChessClash::Side lineUpForClash(const ChessSlots& slots) {
  const ChessBonds bonds(slots);
  ChessClash::Side side{listFieldedCards(slots)};
  for (const ChessCard& card : side.cards) side.powers.push_back(bonds.raise(card.getCombat()));
  return side;
}

int64_t getMeetingPercent(const ChessCard& card, const ChessCard& rival) {
  // The types form a ring: each beats the next one, and the last beats the first.
  const bool beats = (card.info->type + 1) % kChessTypes.size() == rival.info->type;
  return 100 + (beats ? DataReader::getConfigValue("AutoChessPVP_TypeEdgePercent").asInt() : 0);
}

// The stronger type counts for one meeting only, so its percentage is taken out of the power that is left.
int64_t getPowerLeft(int64_t power, int64_t percent, int64_t rivalPower, int64_t rivalPercent) {
  const int64_t difference = power * percent - rivalPower * rivalPercent;
  // With an edge of 25 percent, 100 against 100 leaves (12500 - 10000) / 125 = 20. A win by less
  // than a whole point still leaves 1, because 0 means fallen; only equal products fell both
  // cards.
  return difference > 0 ? std::max<int64_t>(1, difference / percent) : 0;
}

}  // namespace

ChessClash::ChessClash(const ChessSlots& one, const ChessSlots& other)
    : sides{lineUpForClash(one), lineUpForClash(other)} {
  std::vector<int64_t> leftA = sides[0].powers, leftB = sides[1].powers;
  while (sides[0].countStanding() > 0 && sides[1].countStanding() > 0) {
    const size_t a = sides[0].fallen, b = sides[1].fallen;
    const int64_t percentA = getMeetingPercent(sides[0].cards[a], sides[1].cards[b]);
    const int64_t percentB = getMeetingPercent(sides[1].cards[b], sides[0].cards[a]);
    const Meeting meeting{
        {a, b},
        {getPowerLeft(leftA[a], percentA, leftB[b], percentB), getPowerLeft(leftB[b], percentB, leftA[a], percentA)}};
    leftA[a] = meeting.powersLeft[0];
    leftB[b] = meeting.powersLeft[1];
    // At least one of the two powers is 0 after a meeting, so the loop ends.
    sides[0].fallen += leftA[a] == 0;
    sides[1].fallen += leftB[b] == 0;
    meetings.push_back(meeting);
  }
}

int ChessClash::getLivesLost(size_t side) const {
  const auto standing = static_cast<int>(sides[1 - side].countStanding());
  return standing > 0 ? DataReader::getConfigValue("AutoChessPVP_LossLives").asInt32() + standing : 0;
}
