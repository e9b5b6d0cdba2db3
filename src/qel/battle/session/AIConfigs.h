#pragma once

#include <vector>

#include "qel/battle/core/ai/AIConfig.h"

// Returns the "BattleAI" records of the ids, in the order of the ids. Throws if an id has no record.
std::vector<AIConfig> genAIConfigs(const Value& ruleIds);
