#pragma once

#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

// Decides about the red dots and arrows of some entries on the home screen, on its hubs and in the club's yard. There,
// a red dot means that the player can take something now, without paying. The Systems of these features can't be asked,
// since their own dots also point at what is new or could be bought, raised or played.
class HomeGifts : public Actor, public EntryKeeper {
 public:
  void describeEntry(std::string_view entryId, EntryState& state) override;
  bool hasGift(std::string_view entryId) const;
};
