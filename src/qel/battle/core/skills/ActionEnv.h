#pragma once

#include <memory>
#include <new>

#include "qel/battle/core/buffs/BuffConfig.h"
#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/field/Units.h"
#include "qel/battle/core/logic/BattleContext.h"
#include "qel/battle/core/players/BattlePlayer.h"

class ISkillStarter;

// A unit's values at one moment. Health, shield and rage aren't attributes, so they have fields of their own.
struct UnitValues {
  double operator[](Attribute attribute) const { return attributes[attribute]; }

  const BattleFighter* unit;
  double hp, hpRatio, shield, rp;
  bool hasCoAttributes;
  // By `Attribute`. If `hasCoAttributes` is false, only the entries before `kCoAttributesBegin` are filled.
  std::array<double, kAttributeCount> attributes;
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
// A share of damage or healing that takes effect `ms` after the step.
struct Hit {
  int ms;
  double share;
};

// What all hits of a skill run have done to one unit.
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

// The event to which a passive skill answers. Which fields are set depends on the trigger.
struct SkillEvent {
  BattleFighter* actor = nullptr;   // the fighter whose skill it was
  BattleFighter* target = nullptr;  // the target of that skill
  SkillKind skillType = kNoSkillKind;
  ActionEnv* run = nullptr;             // the run of that skill; null in events that come before it
  Side side = kNoSide;                  // the side whose combo has ended
  int actionCount = 0;                  // the number of actions in that combo
  SmallList<BattleFighter*, 12> units;  // the units that entered, died or were revived

  int holders = 0;
};

// A position for animations: the half of the field (-1 for side A, 1 for side B, 0 for the centre line), the row from
// the centre, and the column.
struct BattlePos {
  double zone = 0, x = 0, y = 0;
  friend BattlePos operator+(BattlePos p, std::array<double, 2> d) { return {p.zone, p.x + d[0], p.y + d[1]}; }
  friend BattlePos operator*(BattlePos p, std::array<double, 2> m) { return {p.zone, p.x * m[0], p.y * m[1]}; }
};

// What a figure does on the screen. Empty if the battle isn't recorded.
using Animation = Value;

// One run of a skill's action, and all that a script can do in it. Steps get it as `env`:
//
//   .at(300 + runtime, [](ActionEnv& env) {
//     const Damage damage = env.evalDamage(env.loadUnit(env.actor()), env.loadUnit(env.target()));
//     env.applyHPMultiDamage(env.target(), damage, {{0, 0.3}, {1000, 0.7}});
//   });
//
// Times are in ms and count from the moment of the step. Random choices use the battle's own random numbers.
class ActionEnv {
 public:
  // ---- who and what

  // Returns the fighter that has the skill. Throws for skills of environments, which have no fighter: they use
  // `owner()`.
  BattleFighter& actor() const;
  BattleEntity& owner() const { return *_owner; }
  // Returns the main target of an active skill. Throws if there is none.
  BattleFighter& target() const;
  // Returns the event to which a triggered action answers. Throws if there is none.
  const SkillEvent& event() const;
  double setting(Name name) const { return _skill->getSetting(name); }

  int getId() const { return _id; }
  const BattleSkill& getSkill() const { return *_skill; }
  const BattleSkillAction& getAction() const { return *_action; }
  // Return the ms since the run began, and how many of its action's steps have begun, the running one included.
  int getAge() const { return _now; }
  size_t getStepsBegun() const { return _nextStep; }
  int runtime() const;
  // The skill library also has the times that all scripts share: `env.library().flowerprotect`.
  const SkillLibrary& library() const { return _context->library; }
  int64_t battleTime() const;

  // Returns the struct in which a script remembers values from step to step. It holds plain values, which are 0 at
  // first. All steps of a run must use the same struct, otherwise this throws.
  template <class T>
  T& locals() {
    static_assert(std::is_trivially_copyable_v<T> && sizeof(T) <= sizeof _locals && alignof(T) <= 16);
    claimLocals(&kTypeMark<T>);
    return *std::launder(reinterpret_cast<T*>(_locals));
  }

  // Keeps a unit's values for a later step of this run. `kept` throws if there are none.
  void keep(const UnitValues& values);
  const UnitValues& kept() const;

  // ---- units

  Units enemyUnits() const;
  Units friendUnits() const;  // including the actor
  Units allUnits() const;
  Units unitsOfSide(Side side) const;
  // Return the units that stand in a certain place: on the side of the given unit, or on both sides if no unit is
  // given. Combine them with sets such as `enemyUnits()`. For a unit that has left the field, its last cell counts, so
  // that a blow at its column still finds the others. Only `oneself` is empty then.
  Units oneself(const BattleFighter& unit) const;
  Units colOf(const BattleFighter& unit) const;
  Units rowOf(const BattleFighter& unit) const;
  Units neighborsOf(const BattleFighter& unit) const;  // including the unit
  Units backOf(const BattleFighter& unit) const;
  Units frontRow() const;
  Units backRow() const;
  Units firstNonEmptyRow() const;  // the foremost row of each side in which a unit stands
  Units lastNonEmptyRow() const;
  Units isAlive() const;
  // The units that are neither dead nor leaving the field. No other unit can get a buff.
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
  // Returns at most `count` of the reachable units, chosen by chance.
  Units randomN(int count, Units units);
  // Return at most `count` of the reachable units: those with the largest or the smallest value, the best first. On
  // ties the field's order decides.
  using UnitProperty = double (*)(const BattleFighter& unit);
  using UnitList = FixedList<BattleFighter*, 2 * BattleField::kMostPlaces>;
  UnitList highest(int count, Units units, UnitProperty property) const;
  UnitList lowest(int count, Units units, UnitProperty property) const;

  // ---- damage, healing, chance

  UnitValues loadUnit(const BattleFighter& unit) const;
  // Works out the damage of a hit, and draws whether it is critical or blocked. Without `factors`, the skill's own
  // damage factors are used.
  Damage evalDamage(const UnitValues& attacker, const UnitValues& defender);
  Damage evalDamage(const UnitValues& attacker, const UnitValues& defender, BattleSkill::DamageFactors factors);
  // Deals damage to a unit. Returns whether it was deadly, and how much health it took. A hit on a dead unit is shown,
  // but takes nothing.
  SkillHurts applyHPDamage(BattleFighter& unit, Damage damage, double lowerLimit = -1, bool ignoresShield = false);
  void applyHPMultiDamage(BattleFighter& unit, Damage damage, std::initializer_list<Hit> hits, double lowerLimit = -1,
                          bool ignoresShield = false);
  // Deals damage that is neither reflected nor absorbed.
  SkillHurts applyFinishingBlow(BattleFighter& unit, double value);
  double evalRecovery(const UnitValues& healer, const UnitValues& healee, double k1, double k2) const;
  void applyHPRecovery(BattleFighter& unit, double recovery);
  void applyHPMultiRecovery(BattleFighter& unit, double recovery, std::initializer_list<Hit> parts);
  void applyHPHeal(BattleFighter& healer, BattleFighter& unit, double recovery);
  // Returns the sum of all that a run did to the fighters of a side, including those that have left the field since.
  static SkillHurts sumSkillHurts(const ActionEnv& run, Side side);

  bool probTest(double chance);
  // Return the chance that an effect of the actor takes hold of the unit. Only `evalProbValue1` counts the unit's
  // resistance.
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

  // Puts a buff on the target. Returns null if the target can't be reached, is immune, or no effect could be applied.
  BuffObject* applyBuff(BattleEntity& target, const BuffConfig& config);
  int countBuffs(const BattleEntity& target, const BuffFilter& filter) const { return target.getBuffs().count(filter); }
  bool hasBuff(const BattleEntity& target, const BuffFilter& filter) const { return target.getBuffs().has(filter); }
  // Ends all buffs that match, or at most `atMost` of them, chosen by chance. Returns how many ended. If there were
  // any, the scene shows `display` over the target.
  int dispelBuff(BattleEntity& target, const BuffFilter& filter, Name display = {});
  int dispelBuff(BattleEntity& target, const BuffFilter& filter, int atMost, Name display = {});
  int dispelByHeal(BattleFighter& unit) { return dispelBuff(unit, "BLEEDING"); }
  int resetBuffsTiming(BattleEntity& target, const BuffFilter& filter);
  // Raises the unit's critical chance by one stack. There are at most eight stacks.
  void applyOverLord(const UnitValues& attacker, BattleFighter& unit);
  // Lowers the unit's attack, defence or damage for two rounds; chance decides which.
  void applyRandDebuff(BattleFighter& unit);

  // ---- state of units, cards

  void transfigure(BattleFighter& unit, Name figureState, const Value& figure);
  void setSect(BattleFighter& unit, Name sect);
  void flee(int ms);
  const SkillCard* getSkillCardPrototype(const BattleFighter& unit, Name cardId) const;
  void renewSkillCard(BattleFighter& unit, const SkillCard& prototype);
  void offsetComboHurt(double rate);

  // ---- time

  // Calls `call(env)` after `ms`, unless `exit`, an error or the battle's end has ended the run. The function may
  // capture a few plain values, such as numbers and pointers to units.
  template <class F>
  void delayCall(int ms, F call) {
    static_assert(std::is_trivially_copyable_v<F> && std::is_trivially_destructible_v<F>);
    static_assert(sizeof(F) <= sizeof(DelayedCall::closure) && alignof(F) <= 16);
    DelayedCall& delayed = addCall(ms);
    new (delayed.closure) F(call);
    delayed.run = [](ActionEnv& env, void* closure) { (*std::launder(static_cast<F*>(closure)))(env); };
  }
  // Ends the run. Its further steps and delayed calls don't happen.
  void exit() { _isExiting = true; }

  // ---- for the battle scene alone

  bool isRecording() const;
  BattlePos unitPos(const BattleFighter& unit) const;
  // Returns a place on the field that doesn't depend on who acts. Unlike in `BattlePos`, `zone` 1 is side A's half and
  // -1 side B's. `x` is the distance from the centre line. With `zone` 0, a positive `x` lies in side A's half and a
  // negative one in side B's; (0, 0, 2) is the middle of the field.
  BattlePos fixedPos(double zone, double x, double y) const;
  void assignRoles(const BattleFighter& unit, Name role);
  void assignRoles(Units units, Name role);
  void unassignRoles(const BattleFighter& unit, Name role);
  // Makes all enemies targets of the animation. The actor plays the clip `depth` rows inside their half, or for 0 in
  // the middle of the field.
  void assignRolesAll(double depth, const char* clip);
  void perform(BattleFighter& unit, Animation animation);
  // Lets the actor run to a place and play the clip there, as most skills do.
  void performSkill(BattlePos position, const char* clip) { perform(actor(), createSkillAnimation(position, clip)); }
  Animation createSkillAnimation(BattlePos position, const char* clip, int ms = -1) const;
  Animation animation(const char* clip, int ms = -1, int startFrame = 0, int loops = 1) const;
  Animation moveTo(BattlePos position, int ms, Animation onTheWay = {}) const;
  Animation parallel(std::initializer_list<Animation> animations) const;
  Animation sequence(std::initializer_list<Animation> animations) const;
  Animation delayAnimation(int ms, Animation animation) const;
  // A speech bubble over a unit. Several are shown one after another.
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
    int due;  // the age of the run in ms
    void (*run)(ActionEnv& env, void* closure);
    alignas(16) unsigned char closure[64];
  };

  // The address of this constant stands for the type T.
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

  int64_t _startTime = 0, _dueAt = 0;  // in ms of the executor's clock
  int _now = 0;                        // the run's age at the running step
  int _endsAt = 0;                     // the age at which the run ends at the earliest
  size_t _nextStep = 0;
  DelayedCall* _calls = nullptr;  // by rising `due`
  bool _isExiting = false;
  int _holders = 0;  // how many still need the run: the executor, and events about it

  ISkillStarter* _starter = nullptr;
  void* _userData = nullptr;
  int _ownerLocks = 0;
  bool _hasGlobalLock = false;
  SmallList<UnitHurts, 8> _hurts;
  alignas(16) unsigned char _locals[64];
  const char* _localsType = nullptr;
  std::unique_ptr<UnitValues> _kept;  // made when first needed, and reused by later runs
  bool _hasKept = false;
};
