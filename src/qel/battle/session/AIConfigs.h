#pragma once

#include <vector>

#include "qel/battle/core/ai/AIConfig.h"

// The "BattleAI" records of the ids, in their order. Throws for an id without a record.
std::vector<AIConfig> genAIConfigs(const Value& ruleIds);
