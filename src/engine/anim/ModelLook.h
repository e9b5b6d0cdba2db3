#pragma once

#include <string_view>

#include "engine/Geometry.h"

// What a hero or monster without art of its own looks like. Heads, portraits and figures agree on it, so that
// a player knows a hero again.
struct ModelLook {
  Color skin, hair, eyes, cloth, trim;
  // The words by which drawings choose their parts. `kind` is "man", "woman" or "monster"; `extra` may be empty.
  std::string_view kind, style, extra, weapon, outfit, face;
  // Around 1: slim and broad, short and tall.
  float breadth = 1, height = 1;

  bool has(std::string_view word) const {
    return word == kind || word == style || word == extra || word == weapon || word == outfit || word == face;
  }
};

// Any name that holds a model id ("asset/heros/H026/portraitpic_H026.png", "Model_H026") gives that model's look:
// its row of assets/art/looks.csv, the rest by lot. Another skin recolours the clothes, and changes what its own row
// ("H026_Skin1") names; "hurt" adds a plaster. A face at the name's end ("portraitpic_H026_joy.png") is his for now.
ModelLook lookOfModel(std::string_view name, std::string_view skin = {});
// Whether the table has a row for it.
bool hasOwnLook(std::string_view name);
