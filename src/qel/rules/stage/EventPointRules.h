#pragma once

#include <string_view>

#include "foundation/Value.h"

// The `type` in the `Event` of an event point.
namespace EventPointType {
inline constexpr std::string_view kReward = "REWARD", kStory = "STORY", kFlowerpot = "FLOWERPOT", kBattle = "BATTLE",
                                  kCrack = "CRACK", kStar = "STAR";
}

// The `EventType` of an event point.
namespace EventPointTimeType {
inline constexpr std::string_view kTimeLimit = "TIMELIMIT";
}

// The key in the player's `eggStatus` for the companion, who flies over the home screen and asks a question.
namespace EggTypes {
inline constexpr std::string_view kTirrik = "1";
// The hero whom the companion misses. A player who has that hero isn't asked.
inline constexpr std::string_view kMissedHero = "H051";
}  // namespace EggTypes

// When an event point, a record of "StageEventPoint", can be found. Times are seconds of the server's clock.
namespace EventPointRules {

bool isTimeLimited(const Value& record);
// Only for time-limited points. They go by the record's `Duration`: the point is shown from `start` on, and has expired
// at `end`. A point without a `Duration` counts as expired.
bool isExpire(const Value& record, int64_t now);
bool isInShowTime(const Value& record, int64_t now);

// True if the answer to a story's last question finishes the story's point. An `Event` without `answers` and
// `optionRewards` is finished by any answer.
bool isFinishedBy(const Value& event, std::string_view answer);

}  // namespace EventPointRules
