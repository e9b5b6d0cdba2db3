#pragma once

#include "qel/battle/core/basics/Fields.h"
#include "qel/battle/core/basics/Name.h"

// What a battle records and the battle scene plays: the types of timelines, and a struct for each event with the fields
// of its data. Times are in ms of battle time, energy is in thousandths of a point, places in lists count from 1. A
// missing field means that there is nothing, or that nothing has changed.
//
// `act` is the id of the skill run that caused the event, or 0 outside of one.

inline constexpr const char* kBRMainLine = "$MAIN";
inline constexpr const char* kBRGuideLine = "$GUIDE";

inline constexpr const char* kMainTimeline = "BattleMainLine";
inline constexpr const char* kGuideTimeline = "BattleGuideLine";
inline constexpr const char* kEnvironmentTimeline = "Environment";
inline constexpr const char* kPlayerTimeline = "Player";
inline constexpr const char* kUnitTimeline = "Unit";

// Returns what is wrong with the first event that doesn't fit its struct below or stands on a timeline of the wrong
// type, or "" if all records are in order. The events of guides and environments aren't checked.
std::string checkRecords(const Value& records);

// The recording's meta information.
struct RecordsMeta {
  int version = 256;
  int interval = 50;  // ms between two frames
  std::string mode = "Preemptive";
  int capacity = 6;                 // places on each side
  std::optional<double> timeLimit;  // seconds

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("version", self.version, kRequired);
    visit("interval", self.interval, kRequired);
    visit("mode", self.mode, kRequired);
    visit("capacity", self.capacity, kRequired);
    visit("timeLimit", self.timeLimit);
  }
};

// An event without data: the name says it all.
template <class Tag>
struct PlainRecord {
  template <class Self, class Visitor>
  static void visitFields(Self&, Visitor&&) {}
};
#define PLAIN_RECORD(Type, name)                \
  struct Type : PlainRecord<Type> {             \
    static constexpr const char* kEvent = name; \
  }

// ---- main line

struct SyncTimeRecord {
  static constexpr const char* kEvent = "SyncTime";
  int64_t time = 0;  // logic time
  bool paused = false;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("time", self.time, kRequired);
    visit("paused", self.paused, kRequired);
  }
};

PLAIN_RECORD(GoFightingRecord, "GoFighting");

struct NewTurnRecord {
  static constexpr const char* kEvent = "NewTurn";
  int round = 0;
  std::string player;
  int dur = 0;  // how long the player may think

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("round", self.round, kRequired);
    visit("player", self.player, kRequired);
    visit("dur", self.dur);
  }
};

struct FinishRecord {
  static constexpr const char* kEvent = "Finish";
  int result = 0;      // BattleResult
  std::string reason;  // "WIPE_OUT", "TIMED_OUT", "JUDGED", "PLAYER_LEFT", "T:done", "T:fail"

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("result", self.result, kRequired);
    visit("reason", self.reason, kRequired);
  }
};

// ---- players

struct NewPlayerRecord {
  static constexpr const char* kEvent = "NewPlayer";
  std::string id;
  int side = 0;  // 1 = A, 0 = B
  double baseEnergy = 0, energyCapacity = 0;
  int refreshChances = 0;
  Value prof;  // name, head, nameExtra, heroGroup, firstHand, sectList, soulInfos

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("id", self.id, kRequired);
    visit("side", self.side, kRequired);
    visit("baseEnergy", self.baseEnergy, kRequired);
    visit("energyCapacity", self.energyCapacity, kRequired);
    visit("refreshChances", self.refreshChances);
    visit("prof", self.prof);
  }
};

// In plain data this is a list: the energy now, then its growth in thousandths a second, "pause", or nothing.
struct SynERecord {
  static constexpr const char* kEvent = "SynE";
  double energy = 0;
  std::optional<double> speed;
  bool isPaused = false;

  static SynERecord fromValue(const Value& data);
  Value toValue() const;
};

PLAIN_RECORD(BeginComboRecord, "BeginCombo");
PLAIN_RECORD(EndComboRecord, "EndCombo");

struct ComboRecord {
  static constexpr const char* kEvent = "Combo";
  std::optional<int> n;            // the number of the combo's actions so far
  std::optional<int> level;        // 1: cards and unique skills can follow; 2: only unique skills
  std::optional<int> cd;           // the time in which the next action has to come
  std::string grade;               // "bad", "good", "great", "perfect"
  std::optional<double> hurtrate;  // 0.15 = 15 % more damage
  Value feature;                   // 1 to 3: the card's cost; "B": a unique skill
  Value intr;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("n", self.n);
    visit("level", self.level);
    visit("cd", self.cd);
    visit("grade", self.grade);
    visit("hurtrate", self.hurtrate);
    visit("feature", self.feature);
    visit("intr", self.intr);
  }
};

struct ComboEffectRecord {
  static constexpr const char* kEvent = "ComboEffect";
  std::string ruleId;
  Value wordPic, name, line, offset, achieveName;  // from the rule's table row

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("ruleId", self.ruleId, kRequired);
    visit("wordPic", self.wordPic);
    visit("name", self.name);
    visit("line", self.line);
    visit("offset", self.offset);
    visit("achieveName", self.achieveName);
  }
};

PLAIN_RECORD(AbortingComboRecord, "AbortingCombo");
PLAIN_RECORD(AbortComboSuccessRecord, "AbortComboSuccess");
PLAIN_RECORD(ComboAbortedRecord, "ComboAborted");
PLAIN_RECORD(StartComboCDRecord, "StartComboCD");
PLAIN_RECORD(EndComboCDRecord, "EndComboCD");

struct StartSpawnCDRecord {
  static constexpr const char* kEvent = "StartSpawnCD";
  int dur = 0, tm = 0;  // the whole cool-down, and how much of it has passed
  bool turns = false;   // whether both count turns and not ms

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("dur", self.dur, kRequired);
    visit("tm", self.tm, kRequired);
    visit("turns", self.turns);
  }
};

PLAIN_RECORD(EndSpawnCDRecord, "EndSpawnCD");

struct HeroCardInfo {
  std::string id, model, proto, trait, debut;
  int star = 0;
  Value innerAttrPage, innerAttrFull;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("id", self.id, kRequired);
    visit("model", self.model, kRequired);
    visit("proto", self.proto);
    visit("trait", self.trait);
    visit("debut", self.debut);
    visit("star", self.star);
    visit("innerAttrPage", self.innerAttrPage);
    visit("innerAttrFull", self.innerAttrFull);
  }
};

// The substitutes that have come into slots. In plain data this is the list itself.
struct FillHCardRecord {
  static constexpr const char* kEvent = "FillHCard";
  struct Slot {
    int idx = 0;
    std::optional<HeroCardInfo> card;

    template <class Self, class Visitor>
    static void visitFields(Self& self, Visitor&& visit) {
      visit("idx", self.idx, kRequired);
      visit("new", self.card);
    }
  };
  std::vector<Slot> slots;

  static FillHCardRecord fromValue(const Value& data);
  Value toValue() const;
};

// The substitutes that have left their slots. In plain data, a single card id stands by itself, and several are a list.
struct RmHCardRecord {
  static constexpr const char* kEvent = "RmHCard";
  std::vector<std::string> ids;

  static RmHCardRecord fromValue(const Value& data);
  Value toValue() const;
};

struct TrgtRecord {
  static constexpr const char* kEvent = "Trgt";
  std::string unit;  // "" for no target

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("unit", self.unit);
  }
};

struct WaveComingRecord {
  static constexpr const char* kEvent = "WaveComing";
  int hpTiers = 1, danger = 0;
  int idx = 1, num = 1;  // the number of this wave, and of all waves

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("hpTiers", self.hpTiers);
    visit("danger", self.danger);
    visit("idx", self.idx, kRequired);
    visit("num", self.num, kRequired);
  }
};

struct WaveEnteredRecord {
  static constexpr const char* kEvent = "WaveEntered";
  Value sectInfo;  // the schools, by the cell's number as text

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("sectInfo", self.sectInfo);
  }
};

struct ThreatenRecord {
  static constexpr const char* kEvent = "Threaten";
  int level = 1;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("level", self.level, kRequired);
  }
};

// How many times the player can still ask for new cards. In plain data this is the number itself.
struct UpdateRefreshChancesRecord {
  static constexpr const char* kEvent = "UpdateRefreshChances";
  int left = 0;

  static UpdateRefreshChancesRecord fromValue(const Value& data) { return {data.asInt32()}; }
  Value toValue() const { return left; }
};

// ---- units

// What a fighter looks like, and its values at that moment.
struct UnitDescription {
  std::string id, figure, name, proto, model;
  Value quality, rarity, level, star, innerAttrPage, innerAttrFull;
  int side = 0;
  std::string trait;
  std::vector<std::string> tags;
  int64_t hp = 0, hpMax = 0;
  double rp = 0, rpMax = 0;
  std::array<double, 3> pos{};  // the half (-1 for side A, 1 for side B), the row from the centre, the column
  bool hasUniqueSkill = false;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("id", self.id, kRequired);
    visit("figure", self.figure, kRequired);
    visit("name", self.name);
    visit("proto", self.proto);
    visit("model", self.model, kRequired);
    visit("quality", self.quality);
    visit("rarity", self.rarity);
    visit("level", self.level);
    visit("star", self.star);
    visit("innerAttrPage", self.innerAttrPage);
    visit("innerAttrFull", self.innerAttrFull);
    visit("side", self.side, kRequired);
    visit("trait", self.trait);
    visit("tags", self.tags);
    visit("hp", self.hp, kRequired);
    visit("hpMax", self.hpMax, kRequired);
    visit("rp", self.rp, kRequired);
    visit("rpMax", self.rpMax, kRequired);
    visit("pos", self.pos, kRequired);
    visit("hasUniqueSkill", self.hasUniqueSkill);
  }
};

struct NewUnitRecord : UnitDescription {
  static constexpr const char* kEvent = "NewUnit";
  std::string player;  // the owner's id
  int breakCost = 0;
  std::string how;  // "START", "WAVE", "SUBSTITUTE"

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    UnitDescription::visitFields(self, visit);
    visit("player", self.player, kRequired);
    visit("breakCost", self.breakCost);
    visit("how", self.how, kRequired);
  }
};

struct TransfigureRecord : UnitDescription {
  static constexpr const char* kEvent = "Transfigure";
  int act = 0;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
    UnitDescription::visitFields(self, visit);
  }
};

struct SkillCardInfo {
  std::string id, model, actor;
  int rawCost = 0, cost = 0;  // thousandths of energy
  std::string feature;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("id", self.id, kRequired);
    visit("model", self.model);
    visit("actor", self.actor, kRequired);
    visit("rawCost", self.rawCost, kRequired);
    visit("cost", self.cost, kRequired);
    visit("feature", self.feature);
  }
};

// The slots of a fighter's card window that have changed. A slot without a card is empty now.
struct FillSCardRecord {
  static constexpr const char* kEvent = "FillSCard";
  struct Slot {
    int idx = 0;
    std::optional<SkillCardInfo> card;

    template <class Self, class Visitor>
    static void visitFields(Self& self, Visitor&& visit) {
      visit("idx", self.idx, kRequired);
      visit("new", self.card);
    }
  };
  int size = 0;
  std::vector<Slot> cards;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("size", self.size, kRequired);
    visit("cards", self.cards, kRequired);
  }
};

struct SCardStatRecord {
  static constexpr const char* kEvent = "SCardStat";
  int idx = 0;
  std::string id, stat;  // "norm", "in-use", "used"

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("idx", self.idx, kRequired);
    visit("id", self.id, kRequired);
    visit("stat", self.stat, kRequired);
  }
};

struct BeginSkillRecord {
  static constexpr const char* kEvent = "BeginSkill";
  int act = 0;
  std::string type;  // "regular", "unique", "debut", "card1" to "card3"
  std::string skill, action;
  std::string target;
  int dur = 0;
  std::string cutin;  // the cut-in's kind, from 1 to 4, and a skill's id: "1#SK_H001_A4"
  int cutinDur = 0;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act, kRequired);
    visit("type", self.type, kRequired);
    visit("skill", self.skill, kRequired);
    visit("action", self.action, kRequired);
    visit("target", self.target);
    visit("dur", self.dur);
    visit("cutin", self.cutin);
    visit("cutinDur", self.cutinDur);
  }
};

struct EndSkillRecord {
  static constexpr const char* kEvent = "EndSkill";
  int act = 0;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act, kRequired);
  }
};

struct RoleRecord {
  int act = 0;
  std::string unit, role;  // `role` is the unit's part in the skill run: "target", "target1" ...

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act, kRequired);
    visit("unit", self.unit, kRequired);
    visit("role", self.role, kRequired);
  }
};
struct AddRoleRecord : RoleRecord {
  static constexpr const char* kEvent = "AddRole";
};
struct DelRoleRecord : RoleRecord {
  static constexpr const char* kEvent = "DelRole";
};

struct PerformRecord {
  static constexpr const char* kEvent = "Perform";
  int act = 0;
  Value anim;  // a tree of "anim", "move", "seq", "parallel_seq" and "delay" nodes

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
    visit("anim", self.anim, kRequired);
  }
};

struct SpeakRecord {
  static constexpr const char* kEvent = "Speak";
  int act = 0;
  Value lines;  // list of [text key, ms]
  int delay = 0;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
    visit("lines", self.lines, kRequired);
    visit("delay", self.delay);
  }
};

struct PlayVFXRecord {
  static constexpr const char* kEvent = "PlayVFX";
  int act = 0;
  std::string anim, receiver;  // the receiver is a player's id
  std::array<double, 2> point{0.5, 0.5};

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
    visit("anim", self.anim, kRequired);
    visit("receiver", self.receiver, kRequired);
    visit("point", self.point, kRequired);
  }
};

struct FlameRecord {
  static constexpr const char* kEvent = "Flame";
  int act = 0;
  std::string color;  // "red", "yellow", "pale"
  int dur = 0;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
    visit("color", self.color, kRequired);
    visit("dur", self.dur, kRequired);
  }
};

struct GrabRecord {
  static constexpr const char* kEvent = "Grab";
  int act = 0;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
  }
};

struct HurtRecord {
  static constexpr const char* kEvent = "Hurt";
  int act = 0;
  int64_t raw = 0, eft = 0, val = 0;  // damage dealt, health lost, health now
  bool crit = false, block = false, immune = false;
  Name reason;  // "BREAK_SHIELD", or the status that hurt
  int64_t shldCost = 0;
  std::optional<int64_t> shldVal;
  bool survived = false;  // the hit has used up an extra life
  bool deadly = false;
  bool final = false;  // the hit has beaten the side's last wave

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
    visit("raw", self.raw, kRequired);
    visit("eft", self.eft, kRequired);
    visit("val", self.val, kRequired);
    visit("crit", self.crit);
    visit("block", self.block);
    visit("immune", self.immune);
    visit("reason", self.reason);
    visit("shldCost", self.shldCost);
    visit("shldVal", self.shldVal);
    visit("survived", self.survived);
    visit("deadly", self.deadly);
    visit("final", self.final);
  }
};

struct ReflectedRecord {
  static constexpr const char* kEvent = "Reflected";
  int act = 0;
  int64_t raw = 0, eft = 0, val = 0;
  bool immune = false;
  int64_t shldCost = 0;
  std::optional<int64_t> shldVal;
  std::string trgt;  // the id of the unit that reflected the damage

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
    visit("raw", self.raw, kRequired);
    visit("eft", self.eft, kRequired);
    visit("val", self.val, kRequired);
    visit("immune", self.immune);
    visit("shldCost", self.shldCost);
    visit("shldVal", self.shldVal);
    visit("trgt", self.trgt, kRequired);
  }
};

struct CureRecord {
  int act = 0;
  int64_t raw = 0, eft = 0, val = 0;  // healing given, health gained, health now
  bool crit = false;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
    visit("raw", self.raw, kRequired);
    visit("eft", self.eft, kRequired);
    visit("val", self.val, kRequired);
    visit("crit", self.crit);
  }
};
struct CuredRecord : CureRecord {
  static constexpr const char* kEvent = "Cured";
};
struct AbsorbRecord : CureRecord {
  static constexpr const char* kEvent = "Absorb";
};

// One effect of a buff after a change: a status with the number of effects that give it, "Shield" or "NeverDie" with
// all that the unit has of it, or "Resize" with the change of size.
struct BuffEffectInfo {
  std::string name;
  std::optional<int> counter;
  std::optional<double> val, delta;
  std::map<std::string, int> sealedCards;  // for "CARD_SEALED": how many buffs seal each card, by its id

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("name", self.name, kRequired);
    visit("counter", self.counter);
    visit("val", self.val);
    visit("delta", self.delta);
    visit("sealedCards", self.sealedCards);
  }
};

struct AddBuffRecord {
  static constexpr const char* kEvent = "AddBuff";
  int act = 0;
  std::string id;                  // "b1"
  std::optional<int64_t> endTime;  // logic time
  Value display;                   // a name, or a list of names
  std::vector<BuffEffectInfo> effects;
  std::string group;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
    visit("id", self.id, kRequired);
    visit("endTime", self.endTime);
    visit("display", self.display);
    visit("effects", self.effects);
    visit("group", self.group);
  }
};

struct EndedBuff {
  std::string id;
  std::vector<BuffEffectInfo> effects;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("id", self.id, kRequired);
    visit("effects", self.effects);
  }
};

struct ClrBuffRecord : EndedBuff {
  static constexpr const char* kEvent = "ClrBuff";
  int act = 0;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
    EndedBuff::visitFields(self, visit);
  }
};

struct ClrBuffsRecord {
  static constexpr const char* kEvent = "ClrBuffs";
  int act = 0;
  bool all = false;  // all buffs end, since the unit dies or leaves
  std::string disp;
  std::vector<EndedBuff> buffs;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
    visit("all", self.all);
    visit("disp", self.disp);
    visit("buffs", self.buffs);
  }
};

struct SynRpRecord {
  static constexpr const char* kEvent = "SynRp";
  int act = 0;
  double raw = 0, eft = 0, val = 0;  // the amount asked for, the real change, the rage now

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
    visit("raw", self.raw, kRequired);
    visit("eft", self.eft, kRequired);
    visit("val", self.val, kRequired);
  }
};

struct RefreshRecord {
  static constexpr const char* kEvent = "Refresh";
  std::optional<int64_t> hp, hpMax;
  std::optional<double> rp, rpMax;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("hp", self.hp);
    visit("hpMax", self.hpMax);
    visit("rp", self.rp);
    visit("rpMax", self.rpMax);
  }
};

// The items that a unit drops. In plain data this is the list itself: {type, id, unit, count} each.
struct DropRecord {
  static constexpr const char* kEvent = "Drop";
  Value items;

  static DropRecord fromValue(const Value& data) { return {data}; }
  Value toValue() const { return items; }
};

struct DiedRecord {
  static constexpr const char* kEvent = "Died";
  bool revive = false;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("revive", self.revive);
  }
};

struct RevivedRecord {
  static constexpr const char* kEvent = "Revived";
  int64_t hp = 0;
  double rp = 0;
  int times = 0;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("hp", self.hp, kRequired);
    visit("rp", self.rp, kRequired);
    visit("times", self.times, kRequired);
  }
};

struct LeftRecord {
  static constexpr const char* kEvent = "Left";
  int act = 0;
  int dur = 0;

  template <class Self, class Visitor>
  static void visitFields(Self& self, Visitor&& visit) {
    visit("act", self.act);
    visit("dur", self.dur);
  }
};

#undef PLAIN_RECORD
