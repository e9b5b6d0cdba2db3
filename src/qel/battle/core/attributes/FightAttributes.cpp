/*
 * Works out a fighter's attribute values on every change, so that reading is a plain array access.
 * Changes go to the sums of each direction until getNumber gives an attribute its own
 * AttributeNumber; after that they go there, and refresh copies the result to _values. setup must
 * run before the first read, since it fills the arrays.
 */
#include "qel/battle/core/attributes/FightAttributes.h"

void FightAttributes::setup(const std::array<double, kAttributeCount>& bases, double maxHp) {
  _bases = bases;
  _bases[kAttrMaxHp] = maxHp;
  _sums[AttributeNumber::kRaise].fill(0);
  _sums[AttributeNumber::kLower].fill(0);
  for (int i = 0; i < kAttributeCount; ++i) {
    _values[i] = _bases[i] == 0 ? 0 : AttributeNumber::combine(_bases[i], 0, 0);
    if (i >= kCoAttributesBegin && _bases[i] != 0) _hasCoAttributes = true;
  }
}

void FightAttributes::change(Attribute attribute, AttributeNumber::Direction direction, double number) {
  if (attribute >= kCoAttributesBegin) _hasCoAttributes = true;
  for (Itemized& itemized : _itemized) {
    if (itemized.attribute != attribute) continue;
    itemized.number.add(direction, number);
    return refresh(attribute);
  }
  double& sum = _sums[direction][attribute];
  sum += number;
  // Taking away more than is there leaves no debt: 3 less 5 gives 0, and a later 4 counts in full.
  if (sum < 0) sum = 0;
  _values[attribute] = AttributeNumber::combine(_bases[attribute], _sums[AttributeNumber::kRaise][attribute],
                                                _sums[AttributeNumber::kLower][attribute]);
}

AttributeNumber& FightAttributes::getNumber(Attribute attribute) {
  if (attribute >= kCoAttributesBegin) _hasCoAttributes = true;
  for (Itemized& itemized : _itemized)
    if (itemized.attribute == attribute) return itemized.number;
  AttributeNumber number(_bases[attribute]);
  // Carries over what was added so far, as change no longer uses the sums of this attribute.
  for (AttributeNumber::Direction direction : {AttributeNumber::kRaise, AttributeNumber::kLower})
    number.add(direction, _sums[direction][attribute]);
  // The reference may dangle once another attribute gets its own number, because the vector can
  // move its elements.
  return _itemized.emplace_back(Itemized{attribute, std::move(number)}).number;
}

void FightAttributes::refresh(Attribute attribute) { _values[attribute] = getNumber(attribute).value(); }

void FightAttributes::visitState(StateVisitor& visit) const {
  for (int i = 0; i < kAttributeCount; ++i)
    if (_values[i] != 0) visit(nameOf(static_cast<Attribute>(i)).c_str(), _values[i]);
}
