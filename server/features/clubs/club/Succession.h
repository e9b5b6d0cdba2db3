#pragma once

#include "server/core/Record.h"

// Who leads a club whose president no longer comes. Only days on which one of its people came count, so nobody loses
// his club while the server is off; and townsfolk don't miss him, so whoever plays alone finds it as he left it.
namespace Succession {

// With each request of a member. The next in rank of the people who still come takes the place, and is told when he is
// there.
void noteVisit(Record& club, const Record& member);

}  // namespace Succession
