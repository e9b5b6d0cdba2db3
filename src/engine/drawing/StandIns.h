#pragma once

#include <string>
#include <string_view>

#include "engine/drawing/Picture.h"

// Pictures for names that have no file.
namespace StandIns {

// Returns a drawing of assets/art/. The words in the name decide which one it is, its tint and its size.
Ref<Picture> draw(std::string_view name);
// Sets the function that turns a caption of the table into what the player reads. Without one, captions are shown as
// they stand there.
using CaptionSource = std::string (*)(const std::string& caption);
void setCaptionSource(CaptionSource source);
// Returns a plain box of the same size with the name in it.
Ref<Picture> drawNamedBox(std::string_view name);
// True if a line of the table is meant for the name itself, and not only for its whole folder or kind.
bool hasOwnLine(std::string_view name);

}  // namespace StandIns
