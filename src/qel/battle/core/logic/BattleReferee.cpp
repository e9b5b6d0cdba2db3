/*
 * Turns the judge rules of the setup into a list and tests it when told that units died, cards
 * changed or the time is up. Rules are tried in the order of the data, and the first match ends
 * the battle. A rule's side is the one that wins by it, so the fighters and cards examined are
 * those of the opposing side.
 */
#include "qel/battle/core/logic/BattleReferee.h"

#include <algorithm>

#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"

namespace {

// A dying fighter that is about to revive still counts as living: it holds up "KILL", and its
// cards count for "NOCARDS".
bool isDead(const BattleFighter& fighter) { return fighter.isDying() && !fighter.isReviving(); }

}  // namespace

BattleReferee::BattleReferee(const std::vector<Value>& judgeRules, CommonBattleLogic& logic) : _logic(logic) {
  for (const Value& data : judgeRules) {
    Rule& rule = _rules.emplace_back();
    rule.type = typeOf(data);
    // Any text but "SideB" gives side A, and an unknown type is kept as a rule that never matches.
    // `isKnownRule` is stricter on both.
    rule.side = data["side"].text() == "SideB" ? kBattleSideB : kBattleSideA;
    for (const Value& tag : data["args"].items()) rule.tags.push_back(Name::of(tag.text()));
  }
}

BattleReferee::Type BattleReferee::typeOf(const Value& rule) {
  const std::string_view type = rule["type"].text();
  return type == "KILL" ? kKill : type == "NOCARDS" ? kNoCards : type == "TIMEOUT" ? kTimeout : kUnknown;
}

bool BattleReferee::isKnownRule(const Value& rule) {
  const std::string_view side = rule["side"].text();
  return typeOf(rule) != kUnknown && (side == "SideA" || side == "SideB");
}

void BattleReferee::battleUnitsDied() {
  for (const Rule& rule : _rules)
    if (rule.type == kKill && areAllDead(_logic.getPlayer(opposeBattleSide(rule.side)), rule.tags))
      return declareWinner(rule.side);
}

void BattleReferee::playerSkillCardsChanged(const BattlePlayer& player) {
  for (const Rule& rule : _rules) {
    if (rule.type != kNoCards || rule.side == player.getSide()) continue;
    bool hasCards = false;
    for (const BattleFighter& fighter : player.getFightersInCellsOrder()) {
      if (isDead(fighter)) continue;
      // Card places are counted from 1 up to and including the maximum, and an empty place gives
      // null.
      for (int index = 1; index <= fighter.getCardWindow().getMaxIndex(); ++index)
        hasCards |= fighter.getCardWindow().getCard(index) != nullptr;
    }
    if (!hasCards) return declareWinner(rule.side);
  }
}

bool BattleReferee::battleTimedOut() {
  auto rule = std::ranges::find(_rules, kTimeout, &Rule::type);
  if (rule == _rules.end()) return false;
  declareWinner(rule->side);
  return true;
}

bool BattleReferee::areAllDead(const BattlePlayer& player, const std::vector<Name>& tags) const {
  bool isAnyMeant = false;
  for (const WaveData& wave : player.getData().waves) {
    for (const FormationEntry& entry : wave.formation) {
      const FighterData& data = entry.fighter;
      if (std::ranges::find_first_of(data.tags, tags) == data.tags.end()) continue;
      isAnyMeant = true;
      const BattleFighter* fighter = player.getFighterById(Name::of(data.id));
      // A wanted fighter that the player doesn't have counts as not dead. With tagged fighters in
      // waves 1 and 3, the death of the first alone decides nothing.
      if (!fighter || !isDead(*fighter)) return false;
    }
  }
  // If no fighter has one of the tags, the rule stays unfulfilled instead of being won at the
  // first death.
  return isAnyMeant;
}

void BattleReferee::declareWinner(Side side) {
  // Results are told from side A's view, so a win of side B is a loss of side A.
  _logic.finish(side == kBattleSideA ? kBattleSideAWin : kBattleSideALose, "JUDGED");
}
