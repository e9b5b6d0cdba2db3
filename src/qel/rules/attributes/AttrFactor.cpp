/*
 * Keeps the elements of all kinds in one flat array and turns them into final attribute values.
 * Callers give a kind by text or number, and `findElement` maps it and an element letter to a
 * place, where the accessors read, set or add. `getValues` then works out each kind from what has
 * gathered there, without changing it.
 */
#include "qel/rules/attributes/AttrFactor.h"

#include <algorithm>

// Base kinds come first with 6 places each, the others follow with 2: kind 1 starts at 2 + 4 = 6,
// kind 5 at 10 + 16 = 26.
int AttrFactor::startOf(int kind) {
  return kind * kRateSize + std::min(kind, AttrKinds::kBaseCount) * (kBaseSize - kRateSize);
}

int AttrFactor::findElement(int kind, char elementType) {
  const int element = elementType - 'a', size = AttrKinds::isBase(kind) ? kBaseSize : kRateSize;
  // A letter past the kind's size must give -1, because the next place belongs to another kind:
  // 'c' of one rate would be 'a' of the following one.
  return kind == AttrKinds::kNone || element < 0 || element >= size ? -1 : startOf(kind) + element;
}

std::span<const double> AttrFactor::getVector(std::string_view attrType) const {
  const int kind = AttrKinds::find(attrType);
  if (kind == AttrKinds::kNone) return {};
  return std::span(_vectors).subspan(startOf(kind), AttrKinds::isBase(kind) ? kBaseSize : kRateSize);
}

double AttrFactor::getElement(std::string_view attrType, char elementType) const {
  const int place = findElement(AttrKinds::find(attrType), elementType);
  return place < 0 ? 0 : _vectors[place];
}

void AttrFactor::setElement(std::string_view attrType, char elementType, double attrNum) {
  if (const int place = findElement(AttrKinds::find(attrType), elementType); place >= 0) _vectors[place] = attrNum;
}

void AttrFactor::addElement(int kind, char elementType, double attrNum) {
  if (const int place = findElement(kind, elementType); place >= 0) _vectors[place] += attrNum;
}

void AttrFactor::copyAttrFactor(const AttrFactor& other) {
  for (size_t i = 0; i < _vectors.size(); ++i) _vectors[i] += other._vectors[i];
}

double AttrFactor::getRate(int kind) const { return _vectors[startOf(kind)] + _vectors[startOf(kind) + 1]; }

// `kFirstHand` is the only base kind without a percentage form.
double AttrFactor::getPercentage(int baseKind) const {
  // For `kFirstHand`, 3 + 4 is 7, the number of "ATKRATE"; without the check that rate would scale
  // it.
  const int form = baseKind + AttrKinds::kBaseCount;
  return AttrKinds::isPercentage(form) ? getRate(form) : 0;
}

double AttrFactor::getBaseValue(int kind) const {
  const auto element = [&](char name) { return _vectors[startOf(kind) + name - 'a']; };
  const double share = element('b') + getPercentage(kind);
  // With 'a' 100, 'b' 0.1, a percentage form of 0.2, 'c' 10, 'd' 0.5 and 'f' 5 this is (100 * 1.3
  // + 10) * 1.5 + 5 = 215.
  return (element('a') * (1 + share) + element('c')) * (1 + element('d')) + element('f');
}

AttrValues AttrFactor::getValues() const {
  AttrValues values;
  for (int kind = 0; kind < AttrKinds::kCount; ++kind)
    values.byKind[kind] = AttrKinds::isBase(kind) ? getBaseValue(kind) : getRate(kind);
  return values;
}
