#pragma once

#include <string>
#include <string_view>

// The portrait of a model that makes a face: "angry", "joy", ...; its own without one. Who has a real portrait keeps
// it until that face is painted too.
std::string getFacePicture(std::string_view modelId, std::string_view face);
