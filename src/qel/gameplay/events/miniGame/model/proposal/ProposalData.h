#pragma once

#include <string>

#include "foundation/Value.h"

// The state of one run of the bubble game. Times are seconds.
class ProposalData {
 public:
  static constexpr float kTouchRadius = 60, kFullLoveRadius = 200;

  void resetData() { *this = {}; }

  int64_t getTimeLeft() const { return _timeLeft; }
  void addTime(int64_t seconds) { _timeLeft += seconds; }
  int64_t getCharm() const { return _charm; }
  void addCharm(int64_t charm) { _charm += charm; }
  // Returns the ids of the bubbles that were popped.
  const Value& getClickedItems() const { return _clickedItems; }
  void addClickedItem(const std::string& id) { _clickedItems.add(id); }

  // Returns the number of the next full love, counted from 1.
  int64_t getFullLoveTimes() const { return _fullLoveTimes; }
  void addFullLoveTimes() { ++_fullLoveTimes; }
  int64_t getFullLoveTimeLeft() const { return _fullLoveTimeLeft; }
  void addFullLoveTime(int64_t seconds) { _fullLoveTimeLeft += seconds; }
  void resetFullLoveTimeLeft() { _fullLoveTimeLeft = kFullLoveSeconds; }
  bool isFullLoving() const { return _isFullLoving; }
  void setFullLoving(bool isFullLoving) { _isFullLoving = isFullLoving; }
  float getTouchRadius() const { return _isFullLoving ? kFullLoveRadius : kTouchRadius; }

 private:
  static constexpr int64_t kFullLoveSeconds = 5;

  int64_t _timeLeft = 30, _charm = 0, _fullLoveTimes = 1, _fullLoveTimeLeft = kFullLoveSeconds;
  bool _isFullLoving = false;
  Value _clickedItems = Value::list();
};
