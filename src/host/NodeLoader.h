#pragma once

#include <string>
#include <string_view>

#include "foundation/Callback.h"

// A picture from the web as a file that `Image` can show: logos, posters, pictures to share.
class NodeLoader : public Object {
 public:
  // Calls one of the two once: with the file's path, or with what went wrong. A file that is already
  // there is not loaded again unless forced.
  void load(std::string_view url, bool force, std::string_view fileName,
            Callback<void(const std::string& path)> succeeded, Callback<void(const std::string& problem)> failed);
};
