#pragma once

#include "server/features/events/activity/Activities.h"
#include "server/player/Deeds.h"

// Events whose score is the sum of a deed's amounts: their `ActivityConfig` has "deed", and perhaps "subject".
class EventScores {
 public:
  explicit EventScores(std::vector<std::string_view> types) : _types(std::move(types)) {}
  // Returns those of the player's runs that count the deed. Mostly there are none, which is found out at once.
  std::vector<RunningActivity> findRuns(const Deeds::Deed& deed) const;

 private:
  struct Counted {
    std::string_view realId, deed, subject;
  };
  std::vector<Counted> listCounted() const;

  std::vector<std::string_view> _types;
  mutable std::optional<std::vector<Counted>> _counted;
};
