#pragma once

#include <optional>
#include <string>

#include "engine/nodes/Node.h"

// The guide heroine with her speech bubble, in battles and on screens. Its position is its middle.
namespace GuideBubble {

struct Options {
  std::string text;
  // The name of who speaks. Without it, that of the guide heroine.
  std::optional<std::string> name;
  // Names the picture of who speaks: "asset/story/xinshou_....png".
  std::string guider = "yindaoyuan_02";
};

Ref<Node> create(const Options& options);

}  // namespace GuideBubble
