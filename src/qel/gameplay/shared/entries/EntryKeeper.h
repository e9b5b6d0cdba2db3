#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// How an entry of the home screen or a card of a hub stands just now.
struct EntryState {
  bool isShown = true;
  // Something behind it can be taken now, without paying.
  bool hasRedPoint = false;
  // A card's line: "3 challenges left". With `endsAt` (seconds of the server's clock) "${time}" in it counts down.
  std::string status;
  int64_t endsAt = 0;
  // A word on its corner: "NEW", "OPEN", or how many wait for an answer.
  std::string mark;
  // Grey although it is unlocked; a tap still asks the System.
  bool isResting = false;
  // Something behind it can be raised.
  bool hasArrow = false;
};

// A System that has more to say about its entries than `hasRedPoint` also derives from this. It is asked again after
// `EVT_REDPOINT_REFRESH`, when its countdown ends and when the screen comes back, and only about entries that are
// unlocked.
class EntryKeeper {
 public:
  // `entryId` is the row's; the state comes as the table and `hasRedPoint` have it.
  virtual void describeEntry(std::string_view entryId, EntryState& state) = 0;

 protected:
  ~EntryKeeper() = default;
};
