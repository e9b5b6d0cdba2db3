#pragma once

#include <array>
#include <string_view>

// The kinds of a hero's attributes, spelled as in the tables. Rates are fractions: 0.15 is 15%.
//
// Beside these there are rates against one family of targets. Their names join two words: "DPSHURTRATE" is `kHurtRate`
// against heroes of the type "DPS".
namespace HeroAttributeType {
inline constexpr std::string_view kAttack = "ATK", kDefense = "DEF", kHp = "HP", kFirstHand = "FIRSTHAND";
// Percentage forms, which scale the base kinds.
inline constexpr std::string_view kAttackRate = "ATK_RATE", kDefenseRate = "DEF_RATE", kHpRate = "HP_RATE";
// Rates that count in battle. There, `kAtkRate` raises the attack that `kAttackRate` has scaled already.
inline constexpr std::string_view kAtkRate = "ATKRATE", kDefRate = "DEFRATE", kAtkWeaken = "ATKWEAKEN",
                                  kDefWeaken = "DEFWEAKEN", kCritRate = "CRITRATE", kUncritRate = "UNCRITRATE",
                                  kCritStrg = "CRITSTRG", kBlockRate = "BLOCKRATE", kUnblockRate = "UNBLOCKRATE",
                                  kBlockStrg = "BLOCKSTRG", kHurtRate = "HURTRATE", kUnhurtRate = "UNHURTRATE",
                                  kEffectRate = "EFFECTRATE", kUneffectRate = "UNEFFECTRATE",
                                  kEffectStrg = "EFFECTSTRG", kAbsorption = "ABSORPTION", kReflection = "REFLECTION",
                                  kCureRate = "CURERATE", kBeCuredRate = "BECUREDRATE", kCtrlRate = "CTRLRATE",
                                  kUnctrlRate = "UNCTRLRATE", kBleedHurt = "BLEEDHURT", kBleedUnHurt = "BLEEDUNHURT",
                                  kBurningunHurt = "BURNINGUNHURT", kRpRecvRate = "RPRECVRATE",
                                  kShieldRate = "SHIELDRATE";
}  // namespace HeroAttributeType

// All kinds, numbered, so that sums are made in arrays: the base kinds, their percentage forms in the same order, the
// general rates, the families' rates.
namespace AttrKinds {

inline constexpr int kNone = -1, kBaseCount = 4, kFirstRate = 7, kFirstOfFamily = 33, kCount = 109;

struct Kind {
  std::string_view name;
  // The two words of a rate against a family of targets, such as "DPS" and "HURTRATE"; "" for all other kinds.
  std::string_view family, rate;
};
const Kind& get(int kind);
int find(std::string_view attrType);

inline bool isBase(int kind) { return kind >= 0 && kind < kBaseCount; }
inline bool isPercentage(int kind) { return kind >= kBaseCount && kind < kFirstRate; }
inline bool isRate(int kind) { return kind >= kFirstRate; }

}  // namespace AttrKinds

// A number for each kind: `values[HeroAttributeType::kAttack]`.
struct AttrValues {
  std::array<double, AttrKinds::kCount> byKind{};

  // Returns 0 if there is no such kind.
  double operator[](std::string_view attrType) const;
  void add(std::string_view attrType, double number);
};
