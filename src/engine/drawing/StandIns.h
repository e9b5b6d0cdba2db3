#pragma once

#include <string>
#include <string_view>

#include "engine/drawing/Picture.h"

// Pictures for names that no file answers to.
namespace StandIns {

// A drawing of the family in assets/art/, chosen, tinted and sized by the words in the name.
Ref<Picture> draw(std::string_view name);
// Who turns a caption of the table into what the player reads; without one it stands as it is.
using CaptionSource = std::string (*)(const std::string& caption);
void setCaptionSource(CaptionSource source);
// A box of the same size with the name in it.
Ref<Picture> drawNamedBox(std::string_view name);
// Whether a line is meant for the name, and not only for its whole folder or kind.
bool hasOwnLine(std::string_view name);

}  // namespace StandIns
