#pragma once

#include <string_view>

#include "engine/Geometry.h"

// What a hero or monster without art of its own looks like. Heads, portraits and figures use the same look, so that
// players recognise a hero.
struct ModelLook {
  Color skin, hair, eyes, cloth, trim;
  // The words by which drawings choose their parts. `kind` is "man", "woman" or "monster"; `extra` may be empty.
  std::string_view kind, style, extra, weapon, outfit, face;
  // Factors around 1, for slim or broad and for short or tall models.
  float breadth = 1, height = 1;

  bool has(std::string_view word) const {
    return word == kind || word == style || word == extra || word == weapon || word == outfit || word == face;
  }
};

// Returns the look of the model whose id is in the name, as in "asset/heros/H026/portraitpic_H026.png" or "Model_H026".
// It is read from the model's row in assets/art/looks.csv. What the row leaves open is chosen by lot, with the same
// result each time; without an extra in the row, the model has none.
//
// Another skin changes the colour of the clothes, and what the skin's own row ("H026_Skin1") names; the skin "hurt"
// replaces the extra by a plaster. Without `skin`, the name may tell it. A person's face at the end of the name, as in
// "portraitpic_H026_joy.png", replaces the usual one.
ModelLook lookOfModel(std::string_view name, std::string_view skin = {});
// True if the table has a row for the model.
bool hasOwnLook(std::string_view name);
