#pragma once

#include <string>

#include "server/core/Call.h"

// Read what players write for their club. They refuse the call if the text isn't allowed.
namespace ClubWords {

// Reads the name of a club from the field `name`.
std::string readName(const Call& call);
// Reads the id of an emblem from the field `icon`.
std::string readEmblem(const Call& call);
// Reads a text, which may be empty.
std::string readText(const Call& call, std::string_view field, int64_t longest);

}  // namespace ClubWords
