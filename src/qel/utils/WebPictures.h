#pragma once

#include <string>
#include <string_view>

#include "foundation/Callback.h"

// Pictures that the server only gives the address of: posters, news.
namespace WebPictures {

// A file name for the address that leads nowhere else, and differs where the addresses do.
std::string nameOf(std::string_view url);
// Brings the picture to that place in the writable folder, unless it is there already; tells whether it is.
void load(std::string_view url, const std::string& path, Callback<void(bool isThere)> done);

}  // namespace WebPictures
