#pragma once

#include <string_view>

#include "qel/gameplay/campaign/stage/model/StageLock.h"

class BasePlayer;

// Returns a lock that is open from the player's level `level` on. Its tip is the text with the key `text`, which gets
// the `level` and how much experience is `missing`.
StageLock lockUntilLevel(const BasePlayer& player, int level, std::string_view text);
