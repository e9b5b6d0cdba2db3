#pragma once

#include "qel/assets/rows/Ground.h"
#include "qel/gameplay/shared/popups/ChangeRows.h"
#include "qel/rules/effects/AttrSum.h"

// Summed attributes as the player reads them, in the order of "Attr_ShowOrder".
namespace AttrLines {

// "12.5%" for 0.125.
std::string toPercent(double rate);
// "Attack +12, Health +80"
std::string describe(const AttrSum& sum);
// Each attribute of the second, with both values.
std::vector<ChangeRow> listChanges(const AttrSum& before, const AttrSum& after);

struct Style {
  Ground ground = Ground::kDark;
  float fontSize = 21, lineHeight = 30;
  int columns = 1;
};
// In place of what the node holds, from its top: names at the left, values at the right. Tests find a value by its
// attribute: "attrs.ATK".
void fill(Node* place, const AttrSum& sum, const Style& style = {});
// The values alone, for a column beside those.
void fillValues(Node* place, const AttrSum& sum, const Style& style = {});

}  // namespace AttrLines
