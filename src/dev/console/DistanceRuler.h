#pragma once

#include <optional>

#include "engine/nodes/Image.h"

// Lies over the game and takes its touches: a tap outlines the topmost thing there, a second one another, with the
// distances between their edges.
class DistanceRuler : public Panel {
 public:
  explicit DistanceRuler(Callback<void(const std::string& line)> print);

 private:
  void measureAt(Vec2 worldPoint);
  void outline(const Rect& box, Color color);
  void tell(const std::string& line, Vec2 place);

  Callback<void(const std::string&)> _print;
  std::optional<Rect> _first;
};
