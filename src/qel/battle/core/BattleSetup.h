#pragma once

#include <array>
#include <memory>

#include "qel/battle/core/attributes/Attribute.h"
#include "qel/battle/core/attributes/RageRules.h"
#include "qel/battle/core/basics/BattleTypes.h"
#include "qel/battle/core/basics/Fields.h"
#include "qel/battle/core/basics/Name.h"

// All that a battle is made of, as plain data: what the session builders put together, what a battle
// file holds, and what two clients must share to see the same fight.

struct SkillData {
  Name id;
  Name proto;  // the name of its script
  int level = 1;
  std::map<std::string, Value> args;  // the script's settings
  // Cards only.
  int cost = 0;  // 1000, 2000 or 3000
  bool hidden = false, discardable = false;
  Name feature;
  double weight = 1;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("id", self.id, kRequired);
    visit("proto", self.proto, kRequired);
    visit("level", self.level);
    visit("args", self.args);
    visit("cost", self.cost);
    visit("hidden", self.hidden);
    visit("discardable", self.discardable);
    visit("feature", self.feature);
    visit("weight", self.weight);
  }
};

struct SkillsData {
  std::optional<SkillData> regular, debut, unique;
  std::vector<SkillData> cards, passive;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("regular", self.regular);
    visit("debut", self.debut);
    visit("unique", self.unique);
    visit("cards", self.cards);
    visit("passive", self.passive);
  }
};

// What a fighter looks like and counts as.
struct Figure {
  std::string name, model;
  Name trait, sect;
  int quality = 0, rarity = 0, star = 0, gender = 0;
  std::vector<Name> tags;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("name", self.name);
    visit("model", self.model);
    visit("trait", self.trait);
    visit("sect", self.sect);
    visit("quality", self.quality);
    visit("rarity", self.rarity);
    visit("star", self.star);
    visit("gender", self.gender);
    visit("tags", self.tags);
  }
};

// A fighter before the battle. `attributes` holds what the plain form spreads over many fields:
// "atkrate", "skillhurt" {"card1"}, "co_hurtrate" {"TANK"}, "custom" {"burninghurt"} ...
struct FighterData : Figure {
  std::string id;
  Name proto;
  int level = 1;
  Value innerAttrPage, innerAttrFull;
  double hp = 0, hpMax = 0, rp = 0, rpMax = 1000, rageRate = 1, breakCost = 0;
  RageRules rageRules;
  std::array<double, kAttributeCount> attributes{};
  std::vector<Value> accessories;  // what it drops; with an "hpRatio", at that share of health
  std::vector<int> heroPotentialList;
  Value aiComboChance, aiRules;
  SkillsData skills;

  static FighterData fromValue(const Value& data);
  Value toValue() const;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("id", self.id, kRequired);
    visit("proto", self.proto);
    Figure::visitFields(self, visit);
    visit("level", self.level);
    visit("innerAttrPage", self.innerAttrPage);
    visit("innerAttrFull", self.innerAttrFull);
    visit("hp", self.hp, kRequired);
    visit("hpMax", self.hpMax, kRequired);
    visit("rp", self.rp);
    visit("rpMax", self.rpMax);
    visit("rageRate", self.rageRate);
    visit("breakCost", self.breakCost);
    visit("rageRules", self.rageRules);
    visit("accessories", self.accessories);
    visit("HeroPotentialList", self.heroPotentialList);
    visit("aiComboChance", self.aiComboChance);
    visit("aiRules", self.aiRules);
    visit("skills", self.skills);
  }
};

struct FormationEntry {
  int pos = 1;  // cell number
  FighterData fighter;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("pos", self.pos, kRequired);
    visit("fighter", self.fighter, kRequired);
  }
};

struct WaveData {
  std::vector<FormationEntry> formation;
  Value postShow;  // {duration, sectInfo, figure}
  int hpTiers = 1, danger = 0;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("formation", self.formation, kRequired);
    visit("postShow", self.postShow);
    visit("hpTiers", self.hpTiers);
    visit("danger", self.danger);
  }
};

// The names of a player's energy settings, all in thousandths of energy.
struct EnergyFactor {
  double base = 0, baseGrow = 0, capacity = 0;
  double combo = 0;               // speed during a combo of the own side
  double rusc = 0;                // for each skill of a rival
  double speed = 0;               // a second
  double speedStepVariation = 0;  // added to the speed at each round's end

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("base", self.base);
    visit("baseGrow", self.baseGrow);
    visit("capacity", self.capacity);
    visit("Combo", self.combo);
    visit("RUSC", self.rusc);
    visit("speed", self.speed);
    visit("speedStepVariation", self.speedStepVariation);
  }
};

// When the last costs of a combo are `sequence`, the skill runs. `info` is what the scene shows.
struct ComboEffectRule {
  std::string id;
  std::vector<int> sequence;  // costs 1 to 3
  SkillData skill;
  Value info;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("id", self.id, kRequired);
    visit("sequence", self.sequence, kRequired);
    visit("skill", self.skill, kRequired);
    visit("info", self.info);
  }
};

// One side's player before the battle.
struct PlayerData {
  std::string id;
  Value profile;            // what the scene shows: name, head, heroGroup, soulInfos, sectList, firstHand
  bool isComputer = false;  // only has to hold out until the time is up
  EnergyFactor energy;
  int fighterCapacity = 6;
  int forceRefreshChances = 0;
  int comboCD = 0;                                      // ms
  std::array<double, 4> comboBonus{0, 0.05, 0.1, 0.2};  // more damage for each grade, "bad" to "perfect"
  std::vector<ComboEffectRule> comboEffectRules;
  int spawnFirstCD = 0, spawnCD = 0;  // ms, or turns in a turn-based battle
  double combat = 0, recommendCombat = 0;
  std::vector<WaveData> waves;
  std::vector<FighterData> candidates;  // substitutes

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("id", self.id, kRequired);
    visit("profile", self.profile);
    visit("isComputer", self.isComputer);
    visit("energy", self.energy);
    visit("fighterCapacity", self.fighterCapacity);
    visit("forceRefreshChances", self.forceRefreshChances);
    visit("comboCD", self.comboCD);
    visit("comboBonus", self.comboBonus);
    visit("comboEffectRules", self.comboEffectRules);
    visit("spawnFirstCD", self.spawnFirstCD);
    visit("spawnCD", self.spawnCD);
    visit("combat", self.combat);
    visit("recommendCombat", self.recommendCombat);
    visit("waves", self.waves, kRequired);
    visit("candidates", self.candidates);
  }
};

struct EnvironmentData {
  std::string id;
  std::vector<SkillData> skills;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("id", self.id, kRequired);
    visit("skills", self.skills);
  }
};

// The numbers of the rules; the game's tables may set each.
struct BattleConstants {
  int frameInterval = 50;
  int maxRevivalTimes = -1;  // -1: as often as it has chances
  int roundDuration = 4000;  // of a real-time battle
  int regularActionInterval = 1500;
  int comboTimeout = 3000;       // for the next action after one without a duration
  int waveEnterDuration = 1000;  // from a wave's coming until it has entered
  int goFightingDelay = 500;     // from then until the fight is open
  int turnTimeout = 15000;
  int turnEnergyDuration = 4000;  // of energy growth when a turn begins

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("frameInterval", self.frameInterval);
    visit("maxRevivalTimes", self.maxRevivalTimes);
    visit("roundDuration", self.roundDuration);
    visit("regularActionInterval", self.regularActionInterval);
    visit("comboTimeout", self.comboTimeout);
    visit("waveEnterDuration", self.waveEnterDuration);
    visit("goFightingDelay", self.goFightingDelay);
    visit("turnTimeout", self.turnTimeout);
    visit("turnEnergyDuration", self.turnEnergyDuration);
  }
};

struct BattleSetup {
  std::string mode = "Preemptive";  // in real time; anything else is turn-based
  uint64_t logicSeed = 0;
  int fieldCapacity = 6;  // places a side
  double timeLimit = 0;   // seconds of logic time; 0: none
  BattleConstants constants;
  std::vector<Value> judgeRules;
  std::vector<EnvironmentData> environments;
  std::shared_ptr<const PlayerData> playerA, playerB;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("mode", self.mode, kRequired);
    visit("logicSeed", self.logicSeed, kRequired);
    visit("fieldCapacity", self.fieldCapacity);
    visit("timeLimit", self.timeLimit);
    visit("constants", self.constants);
    visit("judgeRules", self.judgeRules);
    visit("environments", self.environments);
    visit("playerA", self.playerA, kRequired);
    visit("playerB", self.playerB, kRequired);
  }
};
