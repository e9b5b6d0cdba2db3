#pragma once

#include <string_view>

#include "engine/Geometry.h"

// What a hero or monster without art of its own looks like. Figures and portraits agree on it, so that
// a player knows a hero again.
struct ModelLook {
  Color skin, hair, eyes, cloth, trim;
  // From 0; whoever draws takes them modulo the drawings there are.
  int hairStyle = 0, weapon = 0, face = 0, outfit = 0;
  // Around 1: slim and broad, short and tall.
  float breadth = 1, height = 1;
  bool isFemale = false, isMonster = false;
};

// Any name that holds a model id ("asset/heros/H026/portraitpic_H026.png", "Model_H026") gives that
// model's look. Another skin changes the clothes only.
ModelLook lookOfModel(std::string_view name, std::string_view skin = {});
