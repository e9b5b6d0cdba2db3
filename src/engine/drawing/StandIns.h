#pragma once

#include <string>
#include <string_view>

#include "engine/drawing/Picture.h"

// Pictures for names that have no file. The tables assets/art/standins.csv and standins.<feature>.csv say which drawing
// a name gets, with its size, its tint and a caption.
namespace StandIns {

// Returns the drawing that the table names, or a plain tile if the drawing is missing.
Ref<Picture> draw(std::string_view name);
// Sets the function that turns a caption of the table into what the player reads. Without one, captions are shown as
// the table has them.
using CaptionSource = std::string (*)(const std::string& caption);
void setCaptionSource(CaptionSource source);
// Returns a plain box with the name in it, as large as the drawing would be.
Ref<Picture> drawNamedBox(std::string_view name);
// True if the tables have more for the name than a line for its whole folder, for all scenes or for all backgrounds.
bool hasOwnLine(std::string_view name);

}  // namespace StandIns
