#pragma once

#include <string>
#include <string_view>

// Returns the file of a model's portrait that makes a face, such as "angry" or "joy"; without a face, that of its usual
// portrait. If only the usual portrait exists as a picture file, that one is returned too.
std::string getFacePicture(std::string_view modelId, std::string_view face);
