#pragma once

#include <string>

#include "foundation/Callback.h"

class Text;

// A label that counts down by the server's clock, for as long as it is on the stage:
//
//   Countdown::start(child<Text>("txt_time"), {.endsAt = season.getEndTime(), .onEnd = bind(&ArenaMediator::reload)});
namespace Countdown {

struct Options {
  // In seconds of the server's clock.
  int64_t endsAt = 0;
  // "${time}" is the usual short form; "${D}", "${HH}", "${MM}", "${SS}" make one of your own.
  std::string format = "${time}";
  // In place of zeros.
  std::string endText;
  // Once, when it runs out. Never for one that was over at its start: asking the server anew can't go round for ever.
  Callback<void()> onEnd;
};

// In place of the label's last one: rows that are used again just start theirs.
void start(Text* label, Options options);
void stop(Text* label);

// "2d 5h" from a day on, "05:12:09" below.
std::string describe(int64_t seconds);

}  // namespace Countdown
