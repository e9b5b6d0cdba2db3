#pragma once

#include <string>
#include <vector>

#include "foundation/Ref.h"
#include "foundation/Value.h"

class BattleRole;

// What the fighters say: one at a time, in the order in which it is due, each line long enough to be read. What was
// shouted at a moment is dropped when that has passed; a conversation waits for its turn.
class FieldTalk {
 public:
  // Lines are [text key, ms]. Without a delay they are shouts.
  void add(BattleRole& speaker, const Value& lines, double delaySeconds);
  // Nobody begins before then: other words fill the screen.
  void waitFor(double seconds) { _quietUntil = _now + seconds; }
  // While a guide speaks, their time stands still. Whom it cuts short says his line again.
  void setHushed(bool isHushed);
  // For so much battle time.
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
