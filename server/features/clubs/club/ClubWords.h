#pragma once

#include <string>

#include "server/core/Call.h"

// What a club's people type for others to read. Each refuses the call when it doesn't fit.
namespace ClubWords {

// The field `name`.
std::string readName(const Call& call);
// The field `icon`.
std::string readEmblem(const Call& call);
// It may be empty.
std::string readText(const Call& call, std::string_view field, int64_t longest);

}  // namespace ClubWords
