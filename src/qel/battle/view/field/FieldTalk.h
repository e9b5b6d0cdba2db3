#pragma once

#include <string>
#include <vector>

#include "foundation/Ref.h"
#include "foundation/Value.h"

class BattleRole;

// What the fighters say. They speak one at a time, in the order in which the lines are due, and each line stays long
// enough to be read. A shout is dropped if its moment has passed; a conversation waits for its turn.
class FieldTalk {
 public:
  // Adds lines, each a list of [text key, ms]. Without a delay, they are shouts.
  void add(BattleRole& speaker, const Value& lines, double delaySeconds);
  // Lets no fighter begin to speak for some seconds, since other words fill the screen.
  void waitFor(double seconds) { _quietUntil = _now + seconds; }
  // Stops the talk while a guide speaks. A line that was cut short before it could be read is said again afterwards.
  void setHushed(bool isHushed);
  // Lets `seconds` of battle time pass.
  void advance(double seconds);

 private:
  struct Line {
    WeakRef<BattleRole> speaker;
    std::string textKey;
    double dueAt, seconds, latest;
  };
  bool isWaiting() const { return !_lines.empty() && _lines.front().dueAt <= _now; }

  std::vector<Line> _lines;  // by `dueAt`
  WeakRef<BattleRole> _speaker;
  Line _said;
  bool _isHushed = false;
  double _now = 0, _saidFor = 0, _quietUntil = 0;
};
