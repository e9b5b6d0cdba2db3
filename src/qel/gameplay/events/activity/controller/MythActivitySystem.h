#pragma once

#include "qel/gameplay/events/activity/service/ActivityService.h"
#include "vosk/Facade.h"

// Requests the ranking of a club's members in the contest of the clubs.
class MythActivitySystem : public Facade<ActivityService> {
 public:
  // Fetches the ranking within the player's club, from place `from` to place `to`. On success the event's object has
  // the ranking when the callback runs. The callback also runs after a refusal.
  void requestMythPlayerRankData(std::string_view id, std::string_view childId, int from, int to,
                                 ResponseCallback callback);
};
