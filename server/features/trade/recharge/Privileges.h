#pragma once

#include "server/core/Record.h"

// Paid periods, by the server's clock.
namespace Privileges {

bool isMember(const Record& player);
bool isSubscriber(const Record& player);

}  // namespace Privileges
