#pragma once

#include <string>
#include <vector>

#include "foundation/Expression.h"
#include "foundation/Value.h"
#include "qel/battle/core/basics/Name.h"

// How one automatic player behaves. The fields and the numbers of `OrderMode` are those of the table "BattleAI".
// `actions` says what the player does besides playing cards: "SPAWN" brings in substitutes; in a turn-based battle,
// "UNIQUE_START" and "UNIQUE_ENDED" use unique skills before and after the cards of a turn. In real time, unique skills
// always follow the cards.
struct AIConfig {
  enum TargetMode { kNoChange, kRandomOnStart, kRandomPerAction };
  // How the next card or unique skill is chosen. PRIORTY: by the fighter's own rules, and skills without a rule by
  // chance. ASC: the first that can be used. All others: by chance.
  enum OrderMode { PRIORTY = 0, RANDOM = 1, ASC = 2, RANDOMSINGLE = 3, RANDOMSINGLEMAX = 4 };

  TargetMode targetMode = kNoChange;
  OrderMode skillOrder = RANDOM, uniqueOrder = ASC;
  double energyCost = 0;  // the energy at which a series of skills begins; 1000 is one point of the bar
  int interval = 0;       // the pause after a series, or before the first action of a turn, in ms
  Names actions;          // "SPAWN", "UNIQUE_START" and "UNIQUE_ENDED"; others change nothing
  Value cardRules;        // for a RegularComputerStrategy, which plays by these rules alone

  bool hasAction(Name action) const { return actions.has(action); }
};

// A rule about one or several skills, from a fighter's data or from an `AIConfig`.
struct CardRule {
  std::string id;     // the skill's id, in a rule for one skill
  std::string regex;  // a pattern that skill ids contain, in a rule for several
  double order = 0;   // lower ones come first
  int interval = 0;   // until the next action, in ms; below 0, from this one's end; 0 for the usual time
  Expression condition;
};

// Reads rules from data: {id or regex, order, interval, cond}. If a condition doesn't compile, that is reported, and
// its rule always holds.
std::vector<CardRule> readCardRules(const Value& rules);
// Returns the rule for exactly this skill, else the first whose pattern is found in the id, or null if there is none.
const CardRule* findCardRule(const std::vector<CardRule>& rules, std::string_view skillId);
