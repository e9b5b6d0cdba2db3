#pragma once

#include "server/core/Record.h"

// Periods for which a player has paid. They run by the server's clock.
namespace Privileges {

bool isMember(const Record& player);
bool isSubscriber(const Record& player);

}  // namespace Privileges
