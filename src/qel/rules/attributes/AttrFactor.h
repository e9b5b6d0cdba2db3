#pragma once

#include <span>

#include "qel/rules/attributes/HeroAttributeType.h"

// The numbers from which a hero's attributes are computed: for each kind a vector of elements that effects add to.
// A base kind has six elements: 'a' is its base value, 'b' a share on it, 'c' a flat bonus, 'd' a share on all of
// these, and 'f' a flat bonus on top; 'e' is kept but doesn't count. Any other kind has 'a' and 'b', which are summed.
// The sum of a percentage form ("ATK_RATE") also adds to the 'b' of its base kind.
class AttrFactor {
 public:
  // Returns an empty span if there is no such kind.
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
