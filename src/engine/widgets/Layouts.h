#pragma once

#include <string_view>

#include "engine/nodes/Node.h"

// Screens as people write them (docs/layouts.md): "asset/ui/Login.csb" opens assets/ui/Login.xml, one line
// a node. The extension may be left out. Layouts that were loaded lately are kept and copied.
namespace Layouts {

// A missing layout gives an empty node of the design size and one log line. What is wrong in a layout is
// logged with file and line when it is first loaded.
Ref<Node> load(std::string_view path);
bool exists(std::string_view path);
// Texts that begin with "@" are looked up by this function; the game sets it to its text table.
void setTextSource(Callback<std::string(std::string_view key)> source);
// `style="title"` on a text or button calls this with the node and the style's name.
void setStyleSource(Callback<void(Node&, std::string_view style)> source);
// Forgets what was loaded: after an asset pack arrived, when the language changes, while editing.
void forgetAll();

}  // namespace Layouts
