#include "qel/rules/autoChess/ChessRun.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Random.h"

const ChessDeck& ChessRun::getDeck() {
  static const ChessDeck deck = [] {
    ChessDeck offers;
    for (const ChessCardInfo& card : ChessCardInfo::getAll()) offers.push_back({&card, card.star});
    return offers;
  }();
  return deck;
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
  const Value& price = DataReader::getConfigValue("AutoChessGame_RewardPayCost")[flopCount - kFreeFlops];
  if (flopCount >= kMostFlops || !price) return {};
  return price.asInt();
}

const ChessCardInfo& ChessRun::drawFlop(int stagesWon, Random& random) {
  const Value& weights = getStage(std::clamp(stagesWon, 1, getStageCount()))["StarWeights"];
  const auto cards = ChessCardInfo::getAll();
  // A star's weight is shared among its cards.
  const auto weigh = [&](const ChessCardInfo& card) {
    return weights[card.star - 1].asNumber() /
           static_cast<double>(std::ranges::count(cards, card.star, &ChessCardInfo::star));
  };
  double total = 0;
  for (const ChessCardInfo& card : cards) total += weigh(card);
  double lot = random.random() * total;
  for (const ChessCardInfo& card : cards)
    if ((lot -= weigh(card)) < 0) return card;
  return cards.front();
}

ChessRun::Outcome ChessRun::play(void (*plan)(ChessSeat&, const ChessDeck&, Random&), Random& random) {
  ChessSeat seat(ChessMode::kRun);
  seat.begin(getDeck(), random);
  Outcome outcome;
  while (outcome.stagesWon < getStageCount()) {
    plan(seat, getDeck(), random);
    if (!winsStage(seat)) break;
    outcome = {seat.getRound(), seat.getCombat()};
    seat.beginNextRound(getDeck(), random);
  }
  return outcome;
}
