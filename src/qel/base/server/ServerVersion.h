#pragma once

#include <string>

#include "foundation/Value.h"

// Whether this game fights battles as its server does.
namespace ServerVersion {

// As the server has said at a login or a reconnect; it may have been renewed meanwhile.
void note(const Value& battleVersion);
// Which of the two is older, and what to do; nothing while both are the same.
std::string explain();
// The account login's answer with that before the server's news, which opens by itself.
Value announce(Value login);

}  // namespace ServerVersion
