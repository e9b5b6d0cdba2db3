#pragma once

#include "story/nodes/StageNode.h"

namespace story::StageNodeFactory {

// Makes a node by the config's "type". Returns null if the type is unknown, or if an "Animation" has no "resource".
Ref<StageNode> createNodeWithConfig(const Value& config);
// True if nodes of that type know the verb.
bool hasVerb(std::string_view type, std::string_view verb);

}  // namespace story::StageNodeFactory
