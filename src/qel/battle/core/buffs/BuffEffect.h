#pragma once

#include <type_traits>

#include "qel/battle/core/attributes/Attribute.h"
#include "qel/battle/core/attributes/AttributeNumber.h"
#include "qel/battle/core/buffs/BuffFilter.h"

class BattleFighter;
struct BattleContext;

inline constexpr Name kBEDazed = "DAZED";
inline constexpr Name kBEFrozen = "FROZEN";
inline constexpr Name kBENumbed = "NUMBED";
inline constexpr Name kBESilent = "SILENT";
inline constexpr Name kBEBurning = "BURNING";
inline constexpr Name kBEBleeding = "BLEEDING";
inline constexpr Name kBEPoisoned = "POISONED";
inline constexpr Name kBERevivable = "REVIVABLE";
inline constexpr Name kBECardSealed = "CARD_SEALED";
inline constexpr Name kBEDamageImmunity = "DAMAGE_IMMUNITY";

// Why a buff ended.
enum class BuffEnd : uint8_t { kReplaced, kTimeUp, kDispelled, kDied, kLeft };

// An amount that is read anew each time: fixed, with shares of the target's health and of its maximum, or
// whatever a function makes of the target.
struct HealthShare {
  constexpr HealthShare(double fixed, double ofHp = 0, double ofMaxHp = 0)
      : constant(fixed), hp(ofHp), maxHp(ofMaxHp) {}
  template <class F>
  requires(std::is_convertible_v<F, double (*)(const BattleFighter&)>) constexpr HealthShare(F read) : function(read) {}

  double constant = 0, hp = 0, maxHp = 0;
  double (*function)(const BattleFighter& target) = nullptr;
};

// When a periodic effect acts: every `interval` ms, the first time after `interval` - `start`; without
// an interval at the end of every round.
struct Period {
  static constexpr int kEveryRound = -1;
  int interval = kEveryRound;
  int start = 0;
  bool ignoresShield = false;
};

// One thing that a buff does to its target while it lasts; the functions below make them. A plain
// value: each buff has its own copy and keeps in it what belongs to this one application.
struct BuffEffect {
  enum Kind : uint8_t {
    kMark,  // does nothing; the buff's tags say it all
    kNumeric,
    kStatus,
    kFreeze,
    kShield,
    kNeverDie,
    kRevival,
    kResize,
    kSealCard,
    kImmunity,
    kEnergySpeedRate,
    kEnergyGrowthRate,
    kPeriodHPDamage,
    kPeriodHPRecover,
    kPeriodRPDamage,
    kPeriodRPRecover,
    kUpdateFunction,
  };
  // `count`: how many effects hold the status now.
  using EffectCallback = void (*)(BattleContext& battle, const BuffEffect& effect, BattleFighter& target, int count);
  using CancelCallback = void (*)(BattleContext& battle, const BuffEffect& effect, BattleFighter& target,
                                  BuffEnd reason, int count);
  using UpdateFunction = void (*)(BattleContext& battle, BattleFighter& target);

  // What else a status does when it comes and goes: `daze().withCancelCallback(...)`.
  BuffEffect withEffectCallback(EffectCallback callback) const;
  BuffEffect withCancelCallback(CancelCallback callback) const;

  Kind kind = kMark;
  bool ignoresShield = false;
  AttributeNumber::Direction direction = AttributeNumber::kRaise;
  Attribute attribute = kNoAttribute;
  int interval = Period::kEveryRound;
  int start = 0;
  Name name;  // the status, or the item of the attribute number
  HealthShare amount = 0;
  double limit = 0;   // 0: none
  BuffFilter filter;  // of an immunity
  EffectCallback onEffect = nullptr;
  CancelCallback onCancel = nullptr;
  UpdateFunction onUpdate = nullptr;

  // What this application did, to be undone.
  double given = 0;    // shield or lives left, number booked
  int64_t nextAt = 0;  // when a periodic effect acts next

  bool isStatus() const { return !name.empty() && (kind == kStatus || kind == kFreeze || isPeriodic()); }
  bool isPeriodic() const { return kind >= kPeriodHPDamage; }
};

// "+atkrate" of the scripts is `raises(kAttrAtkrate, value)`, "-defrate" is `lowers(kAttrDefrate, value)`.
// A limit caps the item of the attribute in which the value counts.
BuffEffect raises(Attribute attribute, double value, double limit = 0, Name item = "+a");
BuffEffect lowers(Attribute attribute, double value, double limit = 0, Name item = "+a");
BuffEffect markEffect();

BuffEffect statusEffect(Name status);
BuffEffect daze();
BuffEffect numb();
BuffEffect silence();
BuffEffect damageImmunity();
// Deals the damage when it is dispelled, not when it runs out.
BuffEffect freeze(HealthShare damage);
BuffEffect sealCard();

BuffEffect shieldEffect(double value, double upperLimit = 0);
BuffEffect neverDie(int lives = 1);
BuffEffect revivalEffect(double hp, double hpRatio);
BuffEffect resizeEffect(double value);
BuffEffect immuneEffect(BuffFilter buffs);
// On the energy of the target's player; 0.25 is a quarter faster.
BuffEffect offsetEnergySpeedRate(double value);
BuffEffect offsetEnergyGrowthRate(double value);

BuffEffect periodHPDamage(Name status, HealthShare value, Period period = {});
BuffEffect periodHPRecover(Name status, HealthShare value, Period period = {});
BuffEffect periodRPDamage(Name status, HealthShare value, Period period = {});
BuffEffect periodRPRecover(Name status, HealthShare value, Period period = {});
// Calls the function in its rhythm while the buff lasts; by default in every frame.
BuffEffect updateFunction(BuffEffect::UpdateFunction function, Period period = {.interval = 0});
