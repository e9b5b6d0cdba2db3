#pragma once

#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

// Decides about the red dots and arrows of some buttons, such as those of the home screen and its hubs. Such a red dot
// means that the player can take something now, without paying. The Systems' own red dots often mean more: they also
// point at what is new or could be bought, raised or played.
class HomeGifts : public Actor, public EntryKeeper {
 public:
  void describeEntry(std::string_view entryId, EntryState& state) override;
  bool hasGift(std::string_view entryId) const;
};
