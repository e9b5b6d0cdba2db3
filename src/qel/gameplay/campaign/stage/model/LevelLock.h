#pragma once

#include <string_view>

#include "qel/gameplay/campaign/stage/model/StageLock.h"

class BasePlayer;

// Closed until the player has that level. The text is told the `level`, and how much experience is `missing`.
StageLock lockUntilLevel(const BasePlayer& player, int level, std::string_view text);
