#pragma once

#include <span>

#include "qel/rules/attributes/HeroAttributeType.h"

// What a hero's attributes are made of: for each kind a vector of elements that effects add to.
//
// A base kind has six: 'a' its base value, 'b' a share more, 'c' a flat bonus, 'd' and 'f' share and flat bonus of the
// environment; 'e' is carried and doesn't count. Any other kind has 'a' and 'b', which add up. Of a percentage form
// ("ATK_RATE") that sum also counts as more of its base kind's 'b'.
class AttrFactor {
 public:
  // Empty for what is no kind.
  std::span<const double> getVector(std::string_view attrType) const;
  // An element that the vector lacks reads as 0 and can't be set.
  double getElement(std::string_view attrType, char elementType) const;
  void setElement(std::string_view attrType, char elementType, double attrNum);
  void addElement(int kind, char elementType, double attrNum);
  // Adds all of the other's elements.
  void copyAttrFactor(const AttrFactor& other);

  AttrValues getValues() const;

 private:
  static constexpr int kBaseSize = 6, kRateSize = 2;
  static int startOf(int kind);
  static int findElement(int kind, char elementType);
  double getRate(int kind) const;
  double getPercentage(int baseKind) const;
  double getBaseValue(int kind) const;

  std::array<double, AttrKinds::kBaseCount*(kBaseSize - kRateSize) + AttrKinds::kCount * kRateSize> _vectors{};
};
