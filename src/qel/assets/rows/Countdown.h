#pragma once

#include <string>

#include "foundation/Callback.h"

class Text;

// A label that counts down by the server's clock, for as long as it is on the stage:
//
//   Countdown::start(child<Text>("txt_time"), {.endsAt = season.getEndTime(), .onEnd = bind(&ArenaMediator::reload)});
namespace Countdown {

struct Options {
  // The end, in seconds of the server's clock.
  int64_t endsAt = 0;
  // "${time}" is the usual short form; "${D}", "${HH}", "${MM}", "${SS}" make one of your own.
  std::string format = "${time}";
  // The text at the end, in place of zeros.
  std::string endText;
  // Called once, when the time runs out. It isn't called if the time was over at the start: otherwise a screen that
  // then asks the server again might do so for ever.
  Callback<void()> onEnd;
};

// Replaces the label's last countdown, so rows of a list that are used again just start theirs.
void start(Text* label, Options options);
void stop(Text* label);

// Returns "2d 5h" from one day on, and "05:12:09" below.
std::string describe(int64_t seconds);

}  // namespace Countdown
