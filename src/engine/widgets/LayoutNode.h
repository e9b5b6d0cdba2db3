#pragma once

#include <initializer_list>

#include "engine/files/XmlFile.h"
#include "engine/nodes/Node.h"

// Creates the node that a line of a layout describes, without its children. Clips use it for their layers. `more` names
// attributes that the caller reads itself.
Ref<Node> makeLayoutNode(const XmlFile& file, pugi::xml_node at, std::initializer_list<std::string_view> more = {});
