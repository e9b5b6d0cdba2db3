#pragma once

#include <optional>
#include <string>

#include "engine/nodes/Node.h"

// The guide heroine with her speech bubble, in battles and on screens. Its position is its middle.
namespace GuideBubble {

struct Options {
  std::string text;
  // Her own when there is none.
  std::optional<std::string> name;
  // Which of her pictures.
  std::string guider = "yindaoyuan_02";
};

Ref<Node> create(const Options& options);

}  // namespace GuideBubble
