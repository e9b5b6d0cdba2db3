/*
 * Applies the tables of the card match: it ranks a score, checks and supplies card pools, and
 * turns a pool into the deck that shops offer from. Pools hold ids of "AutoChessPVPLib", whose
 * rows point on to the cards of "AutoChessLib".
 */
#include "qel/rules/autoChess/BattleChessRules.h"

#include <algorithm>
#include <map>
#include <set>

#include "database/DataReader.h"

const Value& BattleChessRules::findGrade(int64_t score) {
  const auto grades = DataReader::getDataTable("AutoChessPVPGrade").entries();
  // Both ends of a range belong to it, and where ranges overlap the earlier row wins.
  for (const auto& [id, grade] : grades)
    if (grade["ScoreLow"].asInt() <= score && score <= grade["ScoreHigh"].asInt()) return grade;
  return grades.back().value;
}

size_t BattleChessRules::getPoolSize() {
  return static_cast<size_t>(DataReader::getConfigValue("AutoChessPVP_PoolSize").asInt());
}

bool BattleChessRules::isPoolValid(const Pool& pool) {
  const std::set<std::string> different(pool.begin(), pool.end());
  std::map<int64_t, int64_t> countsByLevel;
  size_t known = 0;
  for (const auto& [id, card] : DataReader::getDataTable("AutoChessPVPLib").entries()) {
    // Adding 0 for a card outside the pool still creates its level's entry, so a level from which
    // the pool has no card is checked too.
    countsByLevel[card["Level"].asInt()] += different.contains(id);
    known += different.count(id);
  }
  const int64_t least = DataReader::getConfigValue("AutoChessPVP_PoolEachLevel").asInt();
  // Comparing `known` with the pool's size rejects repeated and unknown ids alike: 10 ids with one
  // repeated give at most 9 known ones.
  return pool.size() == getPoolSize() && known == pool.size() &&
         std::ranges::all_of(countsByLevel, [least](const auto& level) { return level.second >= least; });
}

BattleChessRules::Pool BattleChessRules::getStartingPool() {
  Pool pool;
  for (const auto& [id, card] : DataReader::getDataTable("AutoChessPVPLib").entries())
    if (card["InFirstPool"].isOn()) pool.push_back(id);
  return pool;
}

ChessDeck BattleChessRules::makeDeck(const Pool& pool) {
  ChessDeck deck;
  // Ids without a record are skipped, so the deck can be shorter than the pool; the order stays
  // the same.
  for (const std::string& id : pool)
    if (const Value& card = DataReader::getRecordById("AutoChessPVPLib", id))
      deck.push_back({ChessCardInfo::find(card["CardId"].text()), card["Level"].asInt32()});
  return deck;
}
