#pragma once

#include <initializer_list>

#include "engine/files/XmlFile.h"
#include "engine/nodes/Node.h"

// One node as a line of a layout describes it, without its children; clips use it for their layers.
// `more` names attributes that the caller reads itself.
Ref<Node> makeLayoutNode(const XmlFile& file, pugi::xml_node at, std::initializer_list<std::string_view> more = {});
