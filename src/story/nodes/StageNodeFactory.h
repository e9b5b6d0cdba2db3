#pragma once

#include "story/nodes/StageNode.h"

namespace story::StageNodeFactory {

// By the config's `type`. Nothing for an unknown one, and for an "Animation" without its `resource`.
Ref<StageNode> createNodeWithConfig(const Value& config);
// Whether nodes of the type know the verb.
bool hasVerb(std::string_view type, std::string_view verb);

}  // namespace story::StageNodeFactory
