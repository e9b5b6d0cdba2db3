#pragma once

#include <string_view>

#include "engine/nodes/Node.h"

// Loads the screens that people write as files, one line a node (docs/layouts.md). "asset/ui/Login.csb" opens
// assets/ui/Login.xml, and the extension may be left out. Layouts that were used lately are kept and copied.
namespace Layouts {

// Returns the screen's nodes. If the file is missing or broken, this is an empty node of 1136 x 640 points, and the
// problem is logged. Other mistakes in a layout are logged with file and line when it is first loaded.
Ref<Node> load(std::string_view path);
bool exists(std::string_view path);
// Sets the function that looks up texts which begin with "@". The game uses its text table.
void setTextSource(Callback<std::string(std::string_view key)> source);
// Sets the function that applies a style, such as `style="title"`, to a node with text. It gets the node and the
// style's name.
void setStyleSource(Callback<void(Node&, std::string_view style)> source);
// Forgets all loaded layouts, so that the next `load` reads the file again.
void forgetAll();

}  // namespace Layouts
