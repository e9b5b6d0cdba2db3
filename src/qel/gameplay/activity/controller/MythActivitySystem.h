#pragma once

#include "qel/gameplay/activity/service/ActivityService.h"
#include "vosk/Facade.h"

// What the myth event asks beside its sub-commands.
class MythActivitySystem : public Facade<ActivityService> {
 public:
  // The places of the members of the player's club.
  void requestMythPlayerRankData(std::string_view id, std::string_view childId, int from, int to,
                                 ResponseCallback callback) {
    const Value params = Value::map({{"activityId", id}, {"childId", childId}, {"first", from}, {"last", to}});
    getService()->requestMythRanking(params, true, std::move(callback));
  }
};
