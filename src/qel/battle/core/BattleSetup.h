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
  // The fields from here on are for cards only.
  int cost = 0;  // in thousandths of energy: 1000, 2000 or 3000
  bool hidden = false, discardable = false;
  Name feature;
  // The card's chance to be dealt, relative to the fighter's other cards.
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

// What a fighter looks like, and the traits and tags by which skills choose fighters.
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

// A fighter before the battle. In the plain form, `attributes` is spread over many fields: "atkrate", "skillhurt"
// {"card1"}, "co_hurtrate" {"TANK"}, "custom" {"burninghurt"} ...
struct FighterData : Figure {
  std::string id;
  Name proto;
  int level = 1;
  Value innerAttrPage, innerAttrFull;
  double hp = 0, hpMax = 0, rp = 0, rpMax = 1000, rageRate = 1, breakCost = 0;
  RageRules rageRules;
  std::array<double, kAttributeCount> attributes{};
  // The items that the fighter drops. Each has an "hpRatio" and falls once the fighter's health is down to that share
  // of the maximum.
  std::vector<Value> accessories;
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
  int pos = 1;  // the cell's number, from 1
  FighterData fighter;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("pos", self.pos, kRequired);
    visit("fighter", self.fighter, kRequired);
  }
};

struct WaveData {
  std::vector<FormationEntry> formation;
  Value postShow;  // what the scene needs to show the wave: {duration, sectInfo, figure}
  // `hpTiers` is the number of layers of the wave's health bar. `danger` is the warning that announces the wave: 1 for
  // strong enemies, 2 for a boss, 0 for none.
  int hpTiers = 1, danger = 0;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("formation", self.formation, kRequired);
    visit("postShow", self.postShow);
    visit("hpTiers", self.hpTiers);
    visit("danger", self.danger);
  }
};

// What energy a player begins with and how it grows, all in thousandths of energy.
struct EnergyFactor {
  double base = 0, baseGrow = 0, capacity = 0;
  double combo = 0;               // growth a second while the own side's combo runs, in place of `speed`
  double rusc = 0;                // gain for each card or unique skill that the rival uses
  double speed = 0;               // growth a second
  double speedStepVariation = 0;  // added to `speed` at the end of each round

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

// An extra skill that a player earns in a combo, once, as soon as the cards that they played last had the costs of
// `sequence`. If several rules match, the longest counts. `info` is what the scene shows.
struct ComboEffectRule {
  std::string id;
  std::vector<int> sequence;  // the cards' costs in whole points of energy, from 1 to 3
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
  bool isComputer = false;  // a computer that is player B wins when the time is up, unless a judge rule decides
  EnergyFactor energy;
  int fighterCapacity = 6;
  // How often the player may ask for new cards.
  int forceRefreshChances = 0;
  int comboCD = 0;  // the cool-down after a combo, in ms
  // What each action of a combo after the first adds to the combo's extra damage, for the grades "bad" to "perfect".
  // 0.05 is 5 %.
  std::array<double, 4> comboBonus{0, 0.05, 0.1, 0.2};
  std::vector<ComboEffectRule> comboEffectRules;
  // The cool-downs of the substitutes at the battle's start and after each one who enters, in ms, or in turns in a
  // turn-based battle.
  int spawnFirstCD = 0, spawnCD = 0;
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

// The numbers of the rules, which the game's tables may set. Times are in ms.
struct BattleConstants {
  int frameInterval = 50;
  int maxRevivalTimes = -1;  // for each fighter; -1 for no limit
  int roundDuration = 4000;  // in a real-time battle
  int regularActionInterval = 1500;
  int comboTimeout = 3000;       // what counts as the duration of a combo's action that has none
  int waveEnterDuration = 1000;  // from a wave's coming until it has entered
  int goFightingDelay = 500;     // from the first wave's entry until the fight is open
  int turnTimeout = 15000;
  int turnEnergyDuration = 4000;  // the energy that grows in this time is what a player gets for each turn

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
  std::string mode = "Preemptive";  // the battle in real time; any other mode is turn-based
  uint64_t logicSeed = 0;
  int fieldCapacity = 6;  // places on each side
  double timeLimit = 0;   // seconds of logic time, and of turns that nobody used; 0 for no limit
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
