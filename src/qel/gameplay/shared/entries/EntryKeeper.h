#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// The present state of an entry, such as a button of the home screen or a card on a hub.
struct EntryState {
  bool isShown = true;
  // True if the player can take something there now, without paying.
  bool hasRedPoint = false;
  // The text on a card, such as "3 challenges left". If `endsAt` is set, in seconds of the server's clock, "${time}" in
  // the text counts down to it.
  std::string status;
  int64_t endsAt = 0;
  // A word on the entry's corner, such as "NEW", "OPEN", or how many people wait for an answer.
  std::string mark;
  // True if the entry is shown grey although it is unlocked. A tap still calls the System.
  bool isResting = false;
  // True if the entry gets an arrow, since the player can raise something there, such as a piece of gear.
  bool hasArrow = false;
};

// A System derives from this if it has more to say about its entries than `hasRedPoint`. It is asked again after
// `EVT_REDPOINT_REFRESH` and each change of the player's data, when the entry's countdown ends, and when the screen
// comes back. It isn't asked about locked entries.
class EntryKeeper {
 public:
  // Changes the state of the entry. `entryId` is the id of its row. `state` is already filled from the table and
  // `hasRedPoint`.
  virtual void describeEntry(std::string_view entryId, EntryState& state) = 0;

 protected:
  ~EntryKeeper() = default;
};
