#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

// Translates messages from and to the server. Servers keep the names, news and letters of their townsfolk in English
// (data/texts/en/town.csv). Players of another language read them translated, and a name that a player types, such as
// that of a friend to find, is sent in English.
namespace ServerWords {

// Like `parseJson` and `writeJson`, but for messages that come from a server or go to one.
Value read(std::string_view message);
std::string write(const Value& message);

}  // namespace ServerWords
