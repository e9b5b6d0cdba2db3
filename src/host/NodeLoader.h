#pragma once

#include <string>
#include <string_view>

#include "foundation/Callback.h"

// Loads a picture from the web into a file that `Image` can show, such as a logo or a poster.
class NodeLoader : public Object {
 public:
  // Calls one of the two functions once: with the file's path, or with what went wrong. If the file exists already, it
  // is loaded again only if `force` is set.
  void load(std::string_view url, bool force, std::string_view fileName,
            Callback<void(const std::string& path)> succeeded, Callback<void(const std::string& problem)> failed);
};
