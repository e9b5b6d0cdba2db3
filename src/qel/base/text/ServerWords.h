#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

// The town's names, news and letters travel as the English words that the servers keep (data/texts/en/town.csv).
// A player of another language reads them in his own; a name that he writes, such as that of a friend to find,
// arrives in English.
namespace ServerWords {

// In place of `parseJson` and `writeJson` for what comes from a server and goes to one.
Value read(std::string_view message);
std::string write(const Value& message);

}  // namespace ServerWords
