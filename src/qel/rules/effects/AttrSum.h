#pragma once

#include "qel/rules/effects/Effects.h"

class Grant;

// The sum of several attribute effects, in the order in which they came. Effects become one entry if they add to the
// same element of an attribute for the same target and mode.
class AttrSum {
 public:
  AttrSum() = default;
  AttrSum(std::string_view effectId, int level) { add(effectId, level); }

  // Adds a record of "SkillAttrEffect". At level 0 this adds nothing.
  AttrSum& add(std::string_view effectId, int level = 1, double factor = 1);
  AttrSum& add(const AttrSum& other, double factor = 1);

  double get(std::string_view attrType) const;
  const std::vector<AttrEffect>& getEffects() const { return _effects; }
  void giveTo(Grant grant) const;

 private:
  void addOne(AttrEffect effect, double factor);

  std::vector<AttrEffect> _effects;
};
