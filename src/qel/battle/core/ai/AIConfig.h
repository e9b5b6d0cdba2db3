#pragma once

#include <string>
#include <vector>

#include "foundation/Expression.h"
#include "foundation/Value.h"
#include "qel/battle/core/basics/Name.h"

// How one automatic player behaves; the numbers are those of the table "BattleAI".
struct AIConfig {
  enum TargetMode { kNoChange, kRandomOnStart, kRandomPerAction };
  // By what the next card or unique skill is chosen: the fighter's own rules, chance, or as they come.
  enum OrderMode { PRIORTY = 0, RANDOM = 1, ASC = 2, RANDOMSINGLE = 3, RANDOMSINGLEMAX = 4 };

  TargetMode targetMode = kNoChange;
  OrderMode skillOrder = RANDOM, uniqueOrder = ASC;
  double energyCost = 0;  // the energy at which a series begins
  int interval = 0;       // the rest after it, in ms
  Names actions;          // "SPAWN", "SKILL", "UNIQUE_START", "UNIQUE_ENDED"
  Value cardRules;        // of a RegularComputerStrategy, which plays in place of the above

  bool hasAction(Name action) const { return actions.has(action); }
};

// What a fighter's data say about one of its skills, or about several.
struct CardRule {
  std::string id;     // exactly this skill; or
  std::string regex;  // all whose id holds the pattern
  double order = 0;   // lower ones come first
  int interval = 0;   // until the next action, in ms; 0: the usual
  Expression condition;
};

// The rules as data have them: {id or regex, order, interval, cond}. A condition that doesn't compile
// is reported and left out.
std::vector<CardRule> readCardRules(const Value& rules);
// The rule for exactly this skill, else the first whose pattern is found; null when there is none.
const CardRule* findCardRule(const std::vector<CardRule>& rules, std::string_view skillId);
