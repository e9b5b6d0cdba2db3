#pragma once

#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

// A red dot on the home screen, its hubs and their tabs says: something behind it can be taken now, without paying.
// This speaks for features whose own screens also point at what is new, or could be bought, raised or played.
class HomeGifts : public Actor, public EntryKeeper {
 public:
  void describeEntry(std::string_view entryId, EntryState& state) override;
  bool hasGift(std::string_view entryId) const;
};
