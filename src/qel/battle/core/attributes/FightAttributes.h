#pragma once

#include <array>
#include <vector>

#include "qel/battle/core/attributes/Attribute.h"
#include "qel/battle/core/attributes/AttributeNumber.h"
#include "qel/battle/core/basics/BattleTypes.h"
#include "qel/battle/core/basics/StateVisitor.h"

// The attribute of a family for skills of one kind: `attributeFor(kAttrSkillhurt, kUniqueSkill)`.
constexpr Attribute attributeFor(Attribute family, SkillKind kind) {
  return static_cast<Attribute>(family + static_cast<int>(kind) - kUniqueSkill);
}

// The attribute of a family against opponents of one kind: `attributeFor(kAttrCoHurtrate, kCoTANK)`.
constexpr Attribute attributeFor(Attribute family, CoTag tag) {
  return static_cast<Attribute>(family + static_cast<int>(tag));
}

// A fighter's attributes. Each is worked out when something changes it, and then only read.
class FightAttributes {
 public:
  void setup(const std::array<double, kAttributeCount>& bases, double maxHp);

  double operator[](Attribute attribute) const { return _values[attribute]; }
  // Whether any attribute counts against opponents of some kind only.
  bool hasCoAttributes() const { return _hasCoAttributes; }

  void add(Attribute attribute, AttributeNumber::Direction direction, double number) {
    change(attribute, direction, number);
  }
  void remove(Attribute attribute, AttributeNumber::Direction direction, double number) {
    change(attribute, direction, -number);
  }
  // Items other than "+a", and limits, need the whole attribute number.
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
