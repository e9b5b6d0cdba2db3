#pragma once

#include "qel/assets/rows/Ground.h"
#include "qel/gameplay/shared/popups/ChangeRows.h"
#include "qel/rules/effects/AttrSum.h"

// Shows sums of attributes to the player, in the order of "Attr_ShowOrder".
namespace AttrLines {

// Returns "12.5%" for 0.125.
std::string toPercent(double rate);
// Returns all attributes in one line: "Attack +12, Health +80".
std::string describe(const AttrSum& sum);
// Returns a row for each attribute of `after`, with its value in both sums.
std::vector<ChangeRow> listChanges(const AttrSum& before, const AttrSum& after);

struct Style {
  Ground ground = Ground::kDark;
  float fontSize = 21, lineHeight = 30;
  int columns = 1;
};
// Replaces the children of the node by a line for each attribute, from the top: the name at the left, the value at the
// right. Tests find a value by its attribute: "attrs.ATK".
void fill(Node* place, const AttrSum& sum, const Style& style = {});
// Like `fill`, but without the names, for a second column of values.
void fillValues(Node* place, const AttrSum& sum, const Style& style = {});

}  // namespace AttrLines
