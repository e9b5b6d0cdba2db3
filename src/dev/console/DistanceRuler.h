#pragma once

#include <optional>

#include "engine/nodes/Image.h"

// A layer over the game that takes all touches. A tap outlines the topmost thing at that place. A second tap outlines
// another one, and shows the distances between their edges.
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
