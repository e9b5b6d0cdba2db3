#pragma once

#include <memory>
#include <new>

#include "qel/battle/core/buffs/BuffConfig.h"
#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/field/Units.h"
#include "qel/battle/core/logic/BattleContext.h"
#include "qel/battle/core/players/BattlePlayer.h"

class ISkillStarter;

// A unit's attributes at one moment. `hp`, `shield` and the like aren't attributes and stand beside them.
struct UnitValues {
  double operator[](Attribute attribute) const { return attributes[attribute]; }

  const BattleFighter* unit;
  double hp, hpRatio, shield, rp;
  bool hasCoAttributes;
  std::array<double, kAttributeCount> attributes;  // without those, up to kCoAttributesBegin only
};

// Damage before it is dealt. Scripts scale it and split it into hits.
struct Damage {
  double val = 0;
  bool crit = false, block = false;
  friend Damage operator*(Damage damage, double factor) {
    damage.val *= factor;
    return damage;
  }
};
// A part of a damage, so many ms after the step.
struct Hit {
  int ms;
  double share;
};

// What a run's hits did to one unit.
struct UnitHurts {
  BattleFighter* unit;
  int deadly;  // deadly hits
  double eft;  // health lost
  bool crit, survived;
};
struct SkillHurts {
  int deadly = 0;
  double eft = 0;
  bool crit = false;
};

// What a passive skill answers to. Which fields are set hangs on the trigger.
struct SkillEvent {
  BattleFighter* actor = nullptr;   // whose skill it was
  BattleFighter* target = nullptr;  // its target
  SkillKind skillType = kNoSkillKind;
  ActionEnv* run = nullptr;             // the skill's run that has ended
  Side side = kNoSide;                  // whose combo ended
  int actionCount = 0;                  // of that combo
  SmallList<BattleFighter*, 12> units;  // who entered, died or came back

  int holders = 0;
};

// A position for animations: the zone of a side, the row from the centre line, the column.
struct BattlePos {
  double zone = 0, x = 0, y = 0;
  friend BattlePos operator+(BattlePos p, std::array<double, 2> d) { return {p.zone, p.x + d[0], p.y + d[1]}; }
  friend BattlePos operator*(BattlePos p, std::array<double, 2> m) { return {p.zone, p.x * m[0], p.y * m[1]}; }
};

// What a figure does on the screen. Empty when nothing is recorded.
using Animation = Value;

// One run of a skill's action, and all that a script can do in it. Steps get it as `env`:
//
//   .at(300 + runtime, [](ActionEnv& env) {
//     const Damage damage = env.evalDamage(env.loadUnit(env.actor()), env.loadUnit(env.target()));
//     env.applyHPMultiDamage(env.target(), damage, {{0, 0.3}, {1000, 0.7}});
//   });
//
// Times count from the moment of the step. Random choices draw from the battle's own numbers.
class ActionEnv {
 public:
  // ---- who and what

  // The skill's owner. Environments have no fighter: use `owner()` in their skills.
  BattleFighter& actor() const;
  BattleEntity& owner() const { return *_owner; }
  // The main target of an active skill.
  BattleFighter& target() const;
  // What a triggered action answers to.
  const SkillEvent& event() const;
  double setting(Name name) const { return _skill->getSetting(name); }

  int getId() const { return _id; }
  const BattleSkill& getSkill() const { return *_skill; }
  const BattleSkillAction& getAction() const { return *_action; }
  // At the running step: the ms since the run began, and how many of its action's steps it has come to.
  int getAge() const { return _now; }
  size_t getStepsBegun() const { return _nextStep; }
  int runtime() const;
  // Where the script's other times are: `env.library().flowerprotect`.
  const SkillLibrary& library() const { return _context->library; }
  int64_t battleTime() const;

  // What the script remembers from step to step: a struct of plain values of its own, zero at first. One for the whole
  // run: it throws when another step has asked for a different one.
  template <class T>
  T& locals() {
    static_assert(std::is_trivially_copyable_v<T> && sizeof(T) <= sizeof _locals && alignof(T) <= 16);
    claimLocals(&kTypeMark<T>);
    return *std::launder(reinterpret_cast<T*>(_locals));
  }

  // One whole snapshot besides, for a later step of this run; `kept` throws when there is none.
  void keep(const UnitValues& values);
  const UnitValues& kept() const;

  // ---- units

  Units enemyUnits() const;
  Units friendUnits() const;  // with the actor
  Units allUnits() const;
  Units unitsOfSide(Side side) const;
  // Sets to combine with those. Around one who has fallen: where it stood, so that a blow at its column still finds
  // the others.
  Units oneself(const BattleFighter& unit) const;
  Units colOf(const BattleFighter& unit) const;
  Units rowOf(const BattleFighter& unit) const;
  Units neighborsOf(const BattleFighter& unit) const;  // with the unit
  Units backOf(const BattleFighter& unit) const;
  Units frontRow() const;
  Units backRow() const;
  Units firstNonEmptyRow() const;  // of each side
  Units lastNonEmptyRow() const;
  Units isAlive() const;
  // Neither fallen nor on the way out: the only ones who can be given anything.
  Units isReachable() const;
  Units isFemale() const;
  Units isMale() const;
  Units isTank() const;
  Units marked(Name tag) const;
  Units underSect(Name sect) const;
  Units hasBuff(const BuffFilter& filter) const;
  template <class F>
  Units where(F&& test) const {
    uint32_t cells = 0;
    for (BattleFighter& unit : allUnits())
      if (test(unit)) cells |= unit.getCellMask();
    return {_context->field, cells};
  }
  // At most so many different ones of those within reach, by chance.
  Units randomN(int count, Units units);
  // Those within reach with the largest or smallest of a property, the best first; ties in the field's order.
  using UnitProperty = double (*)(const BattleFighter& unit);
  using UnitList = FixedList<BattleFighter*, 2 * BattleField::kMostPlaces>;
  UnitList highest(int count, Units units, UnitProperty property) const;
  UnitList lowest(int count, Units units, UnitProperty property) const;

  // ---- damage, healing, chance

  UnitValues loadUnit(const BattleFighter& unit) const;
  // With the skill's own factors, or with others.
  Damage evalDamage(const UnitValues& attacker, const UnitValues& defender);
  Damage evalDamage(const UnitValues& attacker, const UnitValues& defender, BattleSkill::DamageFactors factors);
  // Gives whether the hit killed and what it took. A hit on the fallen is seen, and takes nothing.
  SkillHurts applyHPDamage(BattleFighter& unit, Damage damage, double lowerLimit = -1, bool ignoresShield = false);
  void applyHPMultiDamage(BattleFighter& unit, Damage damage, std::initializer_list<Hit> hits, double lowerLimit = -1,
                          bool ignoresShield = false);
  // Neither reflected nor absorbed, however large.
  SkillHurts applyFinishingBlow(BattleFighter& unit, double value);
  double evalRecovery(const UnitValues& healer, const UnitValues& healee, double k1, double k2) const;
  void applyHPRecovery(BattleFighter& unit, double recovery);
  void applyHPMultiRecovery(BattleFighter& unit, double recovery, std::initializer_list<Hit> parts);
  void applyHPHeal(BattleFighter& healer, BattleFighter& unit, double recovery);
  // What a run did to the fighters of a side, those included who fell and have left the field since.
  static SkillHurts sumSkillHurts(const ActionEnv& run, Side side);

  bool probTest(double chance);
  // The chance of an effect of the actor on the unit: with the unit's resistance, and without.
  double evalProbValue1(const BattleFighter& actor, const BattleFighter& unit, double base, double extra = 0) const;
  double evalProbValue2(const BattleFighter& actor, const BattleFighter& unit, double base) const;
  int random(int n) { return _context->random.random(n); }
  int random(int n, int m) { return _context->random.random(n, m); }

  // ---- rage and energy

  void applyRP(BattleFighter& unit, double points);
  void applyRPDown(BattleFighter& unit, double points);
  double evalRPDamage(const UnitValues& attacker, double base) const;
  double evalRPRecovery(const UnitValues& healee, double base) const;
  double getEnergy(const BattlePlayer& player) const;
  void increaseEnergy(BattlePlayer& player, double energy);
  void decreaseEnergy(BattlePlayer& player, double energy);
  void delayIncreaseEnergy(int ms, BattlePlayer& player, double energy);

  // ---- buffs

  // Null when the unit can't be reached, is immune, or nothing took effect.
  BuffObject* applyBuff(BattleEntity& target, const BuffConfig& config);
  int countBuffs(const BattleEntity& target, const BuffFilter& filter) const { return target.getBuffs().count(filter); }
  bool hasBuff(const BattleEntity& target, const BuffFilter& filter) const { return target.getBuffs().has(filter); }
  // All that match, or at most so many chosen by chance. Gives how many ended. `display` is what the
  // scene shows over the target when any did.
  int dispelBuff(BattleEntity& target, const BuffFilter& filter, Name display = {});
  int dispelBuff(BattleEntity& target, const BuffFilter& filter, int atMost, Name display = {});
  int dispelByHeal(BattleFighter& unit) { return dispelBuff(unit, "BLEEDING"); }
  int resetBuffsTiming(BattleEntity& target, const BuffFilter& filter);
  // One stack of the critical chance that piles up to eight.
  void applyOverLord(const UnitValues& attacker, BattleFighter& unit);
  void applyRandDebuff(BattleFighter& unit);

  // ---- state of units, cards

  void transfigure(BattleFighter& unit, Name figureState, const Value& figure);
  void setSect(BattleFighter& unit, Name sect);
  void flee(int ms);
  const SkillCard* getSkillCardPrototype(const BattleFighter& unit, Name cardId) const;
  void renewSkillCard(BattleFighter& unit, const SkillCard& prototype);
  void offsetComboHurt(double rate);

  // ---- time

  // Calls `call(env)` that much later, unless the run has been ended by `exit`. Captures are a few
  // plain values: units as pointers, numbers.
  template <class F>
  void delayCall(int ms, F call) {
    static_assert(std::is_trivially_copyable_v<F> && std::is_trivially_destructible_v<F>);
    static_assert(sizeof(F) <= sizeof(DelayedCall::closure) && alignof(F) <= 16);
    DelayedCall& delayed = addCall(ms);
    new (delayed.closure) F(call);
    delayed.run = [](ActionEnv& env, void* closure) { (*std::launder(static_cast<F*>(closure)))(env); };
  }
  // Ends the run now: what it has still planned doesn't happen.
  void exit() { _isExiting = true; }

  // ---- for the battle scene alone

  bool isRecording() const;
  BattlePos unitPos(const BattleFighter& unit) const;
  // Counts from the actor's side; (0, 0, 2) is the middle of the field.
  BattlePos fixedPos(double zone, double x, double y) const;
  void assignRoles(const BattleFighter& unit, Name role);
  void assignRoles(Units units, Name role);
  void unassignRoles(const BattleFighter& unit, Name role);
  // All enemies become the target, and the actor performs the clip so far inside their half.
  void assignRolesAll(double depth, const char* clip);
  void perform(BattleFighter& unit, Animation animation);
  // The usual one: the actor runs there and plays the clip.
  void performSkill(BattlePos position, const char* clip) { perform(actor(), createSkillAnimation(position, clip)); }
  Animation createSkillAnimation(BattlePos position, const char* clip, int ms = -1) const;
  Animation animation(const char* clip, int ms = -1, int startFrame = 0, int loops = 1) const;
  Animation moveTo(BattlePos position, int ms, Animation onTheWay = {}) const;
  Animation parallel(std::initializer_list<Animation> animations) const;
  Animation sequence(std::initializer_list<Animation> animations) const;
  Animation delayAnimation(int ms, Animation animation) const;
  // Speech bubbles over the unit, one after another.
  struct Bubble {
    const char* textKey;
    int ms;
  };
  void speak(const BattleFighter& unit, std::initializer_list<Bubble> bubbles, int delay = 0);
  void speak(const BattleFighter& unit, const char* textKey, int ms, int delay = 0) {
    speak(unit, {{textKey, ms}}, delay);
  }
  void playVFX(const BattleFighter& unit, const char* anim, const BattlePlayer& receiver);
  void redFire(const BattleFighter& unit, int ms) { flame(unit, "red", ms); }
  void yellowFire(const BattleFighter& unit, int ms) { flame(unit, "yellow", ms); }
  void paleFire(const BattleFighter& unit, int ms) { flame(unit, "pale", ms); }
  void applyGrabEffect();

 private:
  Units unitsOn(uint32_t cells) const { return {_context->field, cells}; }

  friend class BattleSkillExecutor;
  friend class BattleSkillScheduler;
  friend class BattleSkillSystem;

  struct DelayedCall {
    DelayedCall* next;
    int due;  // age of the run
    void (*run)(ActionEnv& env, void* closure);
    alignas(16) unsigned char closure[64];
  };

  // Its address stands for the type.
  template <class T>
  static constexpr char kTypeMark = 0;

  DelayedCall& addCall(int ms);
  void claimLocals(const char* type);
  void flame(const BattleFighter& unit, const char* color, int ms);
  HurtRecord dealDamage(BattleFighter& unit, Damage damage, double lowerLimit, bool ignoresShield);
  void addHurt(BattleFighter& unit, const HurtRecord& hurt);
  Side getSide() const;

  BattleContext* _context = nullptr;
  int _id = 0;
  const BattleSkill* _skill = nullptr;
  const BattleSkillAction* _action = nullptr;
  BattleEntity* _owner = nullptr;
  BattleFighter* _target = nullptr;
  SkillEvent* _event = nullptr;

  int64_t _startTime = 0, _dueAt = 0;  // of the executor's clock
  int _now = 0;                        // age at the running step
  int _endsAt = 0;                     // age at which it ends at the earliest
  size_t _nextStep = 0;
  DelayedCall* _calls = nullptr;  // by rising age
  bool _isExiting = false;
  int _holders = 0;  // the executor, and events that show this run

  ISkillStarter* _starter = nullptr;
  void* _userData = nullptr;
  int _ownerLocks = 0;
  bool _hasGlobalLock = false;
  SmallList<UnitHurts, 8> _hurts;
  alignas(16) unsigned char _locals[64];
  const char* _localsType = nullptr;
  std::unique_ptr<UnitValues> _kept;  // made when first needed, and used by later runs again
  bool _hasKept = false;
};
