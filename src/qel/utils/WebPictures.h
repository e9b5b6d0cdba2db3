#pragma once

#include <string>
#include <string_view>

#include "foundation/Callback.h"

// Downloads pictures of which the server only gives the web address, such as posters and those of the news.
namespace WebPictures {

// Returns a file name for the address. It can't lead out of its folder, and differs for different addresses.
std::string nameOf(std::string_view url);
// Downloads the picture to `path` in the writable folder, unless it is there already. `isThere` is false if that fails.
void load(std::string_view url, const std::string& path, Callback<void(bool isThere)> done);

}  // namespace WebPictures
