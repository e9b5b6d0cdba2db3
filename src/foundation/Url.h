#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

std::string urlEncode(std::string_view text);
// "%41" and "+" as what they stand for; a broken "%" stays as it is.
std::string urlDecode(std::string_view text);

// "view://shopView?id=3&tab=daily" in parts.
struct Url {
  std::string scheme;
  // What stands between "://" and the query.
  std::string path;
  // The decoded values by name, as texts.
  Value query = Value::map();
};
Url parseUrl(std::string_view text);
