/*
 * Holds the rules of a solo run, read from the config tables: what the shop can deal, when a stage
 * is won, and what the cards turned over afterwards cost and yield. `play` lets a plan function
 * take a seat from stage to stage until it misses a target or has won them all.
 */
#include "qel/rules/autoChess/ChessRun.h"

#include <algorithm>
#include <ranges>

#include "database/DataReader.h"
#include "foundation/Lots.h"

const ChessDeck& ChessRun::getDeck() {
  static const ChessDeck deck = [] {
    ChessDeck offers;
    for (const ChessCardInfo& card : ChessCardInfo::getAll()) offers.push_back({&card, card.star});
    return offers;
  }();
  return deck;
}

int ChessRun::getOpeningLevel() {
  return DataReader::requireRecordById("UnlockSystem", "AutoChess")["Condition"]["LEVEL"].asInt32();
}

int ChessRun::getStageCount() { return DataReader::getConfigValue("AutoChessGame_PointNum").asInt32(); }

const Value& ChessRun::getStage(int stageId) {
  return DataReader::requireRecordById("AutoChessGame", std::to_string(stageId));
}

bool ChessRun::winsStage(const ChessSeat& seat) {
  return seat.getCombat() >= getStage(seat.getRound())["TargetCombat"].asInt();
}

std::optional<int64_t> ChessRun::getFlopPrice(int flopCount) {
  if (flopCount < kFreeFlops) return 0;
  // The price list starts behind the free cards: after 3 cards entry 0 counts, after 6 entry 3,
  // and after 7 there is no further card.
  const Value& price = DataReader::getConfigValue("AutoChessGame_RewardPayCost")[flopCount - kFreeFlops];
  if (flopCount >= kMostFlops || !price) return {};
  return price.asInt();
}

const ChessCardInfo& ChessRun::drawFlop(int stagesWon, Random& random) {
  const Value& weights = getStage(std::clamp(stagesWon, 1, getStageCount()))["StarWeights"];
  const auto weigh = [&](int star) { return weights[star - 1].asInt(); };
  const int star = Lots::pickByWeight(std::views::iota(1, static_cast<int>(weights.size()) + 1), weigh, random);
  // All cards of the drawn star weigh the same, so the number of cards that share a star doesn't
  // change that star's chance.
  return *Lots::pickByWeight(
              getDeck(), [star](const ChessOffer& offer) { return offer.card->star == star; }, random)
              .card;
}

ChessRun::Outcome ChessRun::play(void (*plan)(ChessSeat&, const ChessDeck&, Random&), Random& random) {
  ChessSeat seat(ChessMode::kRun);
  seat.begin(getDeck(), random);
  Outcome outcome;
  while (outcome.stagesWon < getStageCount()) {
    plan(seat, getDeck(), random);
    if (!winsStage(seat)) break;
    // Recorded before the next round starts, while the seat's round is still the stage just won. A
    // lost stage therefore leaves the result of the one before.
    outcome = {seat.getRound(), seat.getCombat()};
    seat.beginNextRound(getDeck(), random);
  }
  return outcome;
}
