#pragma once

#include <type_traits>

#include "qel/battle/core/attributes/Attribute.h"
#include "qel/battle/core/attributes/AttributeNumber.h"
#include "qel/battle/core/basics/Name.h"

class BuffObject;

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

// Which buffs are meant: those with a tag, those that pass a test, or all of them.
//
//   env.dispelBuff(unit, "DEBUFF");
//   env.dispelBuff(unit, [](const BuffObject& buff) { return buff.isMatched("DOT") && buff.isMatched("BURNING"); });
struct BuffFilter {
  constexpr BuffFilter() = default;
  constexpr BuffFilter(Name name) : tag(name) {}
  template <size_t N>
  consteval BuffFilter(const char (&literal)[N]) : tag(literal) {}
  template <class F>
  requires std::is_convertible_v<F, bool (*)(const BuffObject&)>
  constexpr BuffFilter(F passes) : test(passes) {}

  bool matches(const BuffObject& buff) const;
  constexpr bool isEmpty() const { return tag.empty() && !test; }
  friend constexpr bool operator==(const BuffFilter&, const BuffFilter&) = default;

  Name tag;
  bool (*test)(const BuffObject&) = nullptr;
};

// An amount that is read anew each time: fixed, or with shares of the target's health and of its maximum.
struct HealthShare {
  constexpr HealthShare(double fixed, double ofHp = 0, double ofMaxHp = 0)
      : constant(fixed), hp(ofHp), maxHp(ofMaxHp) {}
  double constant, hp, maxHp;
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
  };

  Kind kind = kMark;
  bool ignoresShield = false;
  AttributeNumber::Direction direction = AttributeNumber::kRaise;
  Attribute attribute = kNoAttribute;
  int interval = Period::kEveryRound;
  int start = 0;
  Name name;  // the status, the immunity's tag, or the item of the attribute number
  HealthShare amount = 0;
  double limit = 0;  // 0: none
  bool (*test)(const BuffObject&) = nullptr;

  // What this application did, to be undone.
  double given = 0;    // shield or lives left, number booked
  int64_t nextAt = 0;  // when a periodic effect acts next

  bool isStatus() const { return kind == kStatus || kind == kFreeze || isPeriodic(); }
  bool isPeriodic() const { return kind >= kPeriodHPDamage; }
  BuffFilter getFilter() const;  // of an immunity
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
