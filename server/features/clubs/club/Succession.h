#pragma once

#include "server/core/Record.h"

// Replaces a president who no longer comes. Only days on which a person of the club came count. So nobody loses a club
// while the server is off, and a player who is alone with townsfolk keeps it.
namespace Succession {

// Called by `Clubs::require` for the member who makes the request. If the president has missed too many days, the next
// in rank among the people who still come becomes president, and is told at their next request.
void noteVisit(Record& club, const Record& member);

}  // namespace Succession
