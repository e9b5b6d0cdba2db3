#pragma once

#include "qel/gameplay/events/activity/service/ActivityService.h"
#include "vosk/Facade.h"

// What the myth event asks beside its sub-commands.
class MythActivitySystem : public Facade<ActivityService> {
 public:
  // The places of the members of the player's club. They are in the event's record when the callback runs, which also
  // hears of a refusal.
  void requestMythPlayerRankData(std::string_view id, std::string_view childId, int from, int to,
                                 ResponseCallback callback);
};
