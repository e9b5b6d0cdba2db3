#pragma once

#include "engine/nodes/Node.h"
#include "engine/stage/StageProbe.h"

// Returns the point where a finger takes hold of a node, a little above its middle.
inline Vec2 gripOf(const Node& node) {
  const Rect box = node.getWorldBox();
  return {box.x + box.width / 2, box.y + box.height * 0.6f};
}

inline void dragOnto(const Node& from, const Node& to) { StageProbe::drag(gripOf(from), gripOf(to)); }
