#pragma once

#include <array>
#include <vector>

#include "qel/battle/core/attributes/Attribute.h"
#include "qel/battle/core/attributes/AttributeNumber.h"
#include "qel/battle/core/basics/BattleTypes.h"
#include "qel/battle/core/basics/StateVisitor.h"

// Returns the attribute of a family for skills of one kind: `attributeFor(kAttrSkillhurt, kUniqueSkill)`.
constexpr Attribute attributeFor(Attribute family, SkillKind kind) {
  return static_cast<Attribute>(family + static_cast<int>(kind) - kUniqueSkill);
}

// Returns the attribute of a family against opponents of one kind: `attributeFor(kAttrCoHurtrate, kCoTANK)`.
constexpr Attribute attributeFor(Attribute family, CoTag tag) {
  return static_cast<Attribute>(family + static_cast<int>(tag));
}

// A fighter's attributes. A value is worked out when something changes it, so reading is cheap.
class FightAttributes {
 public:
  void setup(const std::array<double, kAttributeCount>& bases, double maxHp);

  double operator[](Attribute attribute) const { return _values[attribute]; }
  // True if the fighter may have attributes that count only against opponents of one kind.
  bool hasCoAttributes() const { return _hasCoAttributes; }

  void add(Attribute attribute, AttributeNumber::Direction direction, double number) {
    change(attribute, direction, number);
  }
  void remove(Attribute attribute, AttributeNumber::Direction direction, double number) {
    change(attribute, direction, -number);
  }
  // Returns the `AttributeNumber` behind an attribute, to use items other than "+a" and limits. Call `refresh` after a
  // change.
  AttributeNumber& getNumber(Attribute attribute);
  void refresh(Attribute attribute);

  const std::array<double, kAttributeCount>& getValues() const { return _values; }
  void visitState(StateVisitor& visit) const;

 private:
  void change(Attribute attribute, AttributeNumber::Direction direction, double number);

  std::array<double, kAttributeCount> _values;
  std::array<double, kAttributeCount> _bases;
  std::array<double, kAttributeCount> _sums[2];
  bool _hasCoAttributes = false;
  struct Itemized {
    Attribute attribute;
    AttributeNumber number;
  };
  std::vector<Itemized> _itemized;
};
