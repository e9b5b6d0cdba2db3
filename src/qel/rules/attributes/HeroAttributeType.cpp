/*
 * Numbers the kinds of attributes and translates between names and numbers. One table, built on
 * first use and constant afterwards, holds the kinds in order and a map from name to number;
 * `AttrValues` goes through it to reach its array by name. Unknown names are not an error here:
 * they read as 0, and adding to them does nothing.
 */
#include "qel/rules/attributes/HeroAttributeType.h"

#include <deque>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

namespace {

class KindTable {
 public:
  KindTable() {
    using namespace HeroAttributeType;
    // A kind's number is its position here, so the order must agree with the constants in
    // `AttrKinds`: 4 base kinds, 3 percentage forms and 26 general rates make 33, where the
    // families start.
    for (std::string_view name :
         {kAttack,    kDefense,     kHp,         kFirstHand,  kAttackRate,   kDefenseRate, kHpRate,        kAtkRate,
          kDefRate,   kAtkWeaken,   kDefWeaken,  kCritRate,   kUncritRate,   kCritStrg,    kBlockRate,     kUnblockRate,
          kBlockStrg, kHurtRate,    kUnhurtRate, kEffectRate, kUneffectRate, kEffectStrg,  kAbsorption,    kReflection,
          kCureRate,  kBeCuredRate, kCtrlRate,   kUnctrlRate, kBleedHurt,    kBleedUnHurt, kBurningunHurt, kRpRecvRate,
          kShieldRate})
      add({name});
    constexpr std::string_view kRates[] = {kAtkRate,  kDefRate,    kCritRate, kUncritRate, kBlockRate,  kUnblockRate,
                                           kHurtRate, kUnhurtRate, kCritStrg, kBlockStrg,  kEffectRate, kUneffectRate};
    // The families add 3 * 12 + 4 * 8 + 8 * 1 = 76 kinds, which brings the total to `kCount`, 109.
    // A new rate or family has to change that constant too, since it sizes the arrays.
    for (std::string_view type : {"DPS", "GANK", "TANK"}) addFamily(type, kRates);
    for (std::string_view group : {"FRONT", "BACK", "MALE", "FEMALE"}) addFamily(group, std::span(kRates).first(8));
    for (std::string_view sect : {"SECT1", "SECT2", "SECT3", "SECT4", "SECT5", "SECT6", "SECT7", "SECT8"})
      addFamily(sect, {&kUnhurtRate, 1});
  }

  std::vector<AttrKinds::Kind> kinds;
  std::unordered_map<std::string_view, int> numbers;

 private:
  void add(const AttrKinds::Kind& kind) {
    numbers[kind.name] = static_cast<int>(kinds.size());
    kinds.push_back(kind);
  }
  void addFamily(std::string_view family, std::span<const std::string_view> rates) {
    for (std::string_view rate : rates) add({_names.emplace_back(std::string(family).append(rate)), family, rate});
  }

  // Owns the joined names that `kinds` and `numbers` only view. A deque leaves its elements in
  // place as it grows; a vector would move the strings and leave the views dangling.
  std::deque<std::string> _names;
};

const KindTable& kindTable() {
  static const KindTable table;
  return table;
}

}  // namespace

// Unlike `find`, this is strict: `kNone` becomes a huge index in the cast, and `at` throws.
const AttrKinds::Kind& AttrKinds::get(int kind) { return kindTable().kinds.at(static_cast<size_t>(kind)); }

int AttrKinds::find(std::string_view attrType) {
  const auto& numbers = kindTable().numbers;
  const auto found = numbers.find(attrType);
  return found == numbers.end() ? kNone : found->second;
}

double AttrValues::operator[](std::string_view attrType) const {
  const int kind = AttrKinds::find(attrType);
  return kind == AttrKinds::kNone ? 0 : byKind[kind];
}

void AttrValues::add(std::string_view attrType, double number) {
  if (const int kind = AttrKinds::find(attrType); kind != AttrKinds::kNone) byKind[kind] += number;
}
