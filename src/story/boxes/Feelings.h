#pragma once

#include <string_view>

#include "engine/Geometry.h"

namespace story {

class StoryScene;

// The face that goes with the bubble over the head of whoever stands there; nothing without one.
std::string_view findFeeling(const StoryScene& scene, Vec2 place);

}  // namespace story
