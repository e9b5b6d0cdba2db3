#pragma once

#include <string_view>

#include "foundation/Value.h"

// The `type` of a point's `Event`.
namespace EventPointType {
inline constexpr std::string_view kReward = "REWARD", kStory = "STORY", kFlowerpot = "FLOWERPOT", kBattle = "BATTLE",
                                  kCrack = "CRACK", kStar = "STAR";
}

// Its `EventType`.
namespace EventPointTimeType {
inline constexpr std::string_view kTimeLimit = "TIMELIMIT";
}

// The keys of the player's `eggStatus`.
namespace EggTypes {
inline constexpr std::string_view kTirrik = "1";
// He looks for this hero: whoever has it is asked nothing.
inline constexpr std::string_view kMissedHero = "H051";
}  // namespace EggTypes

// When a record of "StageEventPoint" counts. Times are seconds of the server's clock.
namespace EventPointRules {

bool isTimeLimited(const Value& record);
// By its `Duration`: from `start` on, and no longer at `end`.
bool isExpire(const Value& record, int64_t now);
bool isInShowTime(const Value& record, int64_t now);

// Whether a story whose last question got this answer finishes its point. An `Event` without `answers` or
// `optionRewards` takes any.
bool isFinishedBy(const Value& event, std::string_view answer);

}  // namespace EventPointRules
