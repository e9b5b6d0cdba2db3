#pragma once

#include <vector>

#include "qel/battle/core/BattleSetup.h"

class BattlePlayer;
class CommonBattleLogic;

// Ends battles that can be won in other ways than by beating all fighters. A rule is {type, side, args}, and the first
// one that is fulfilled makes its side the winner:
//   "KILL"     every rival fighter with a tag of `args` is dead, those of later waves too
//   "NOCARDS"  the rival has no skill card left
//   "TIMEOUT"  the side is still there when the time is up
class BattleReferee {
 public:
  BattleReferee(const std::vector<Value>& judgeRules, CommonBattleLogic& logic);

  void battleUnitsDied();
  void playerSkillCardsChanged(const BattlePlayer& player);
  // Called when the time is up. Returns false if there is no "TIMEOUT" rule.
  bool battleTimedOut();

  static bool isKnownRule(const Value& rule);

 private:
  enum Type { kUnknown, kKill, kNoCards, kTimeout };
  struct Rule {
    Type type;
    Side side;
    std::vector<Name> tags;
  };
  static Type typeOf(const Value& rule);
  bool areAllDead(const BattlePlayer& player, const std::vector<Name>& tags) const;
  void declareWinner(Side side);

  std::vector<Rule> _rules;
  CommonBattleLogic& _logic;
};
