#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// The money cat: a fixed number of draws, each of which pays back at least as many diamonds as it costs. Eggs are
// hidden around the cat.
class MoneyCatActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override {
    if (!data) return;
    BaseActivity::synchronize(data);
    _drawCount = data["drawCount"].asInt32(_drawCount);
    if (data.has("triggeredEggs")) _triggeredEggs = data["triggeredEggs"];
  }

  int getDrawCount() const { return _drawCount; }
  // Returns the eggs that the player has found, as ids of "StageEventPoint".
  const Value& getTriggeredEggs() const { return _triggeredEggs; }
  // Returns an id of "WealthyCat" for each draw.
  const Value& getActivityConfig() const { return BaseActivity::getActivityConfig()["wealthyCatId"]; }
  bool isUsedUp() const { return _drawCount >= std::ssize(getActivityConfig()); }

 private:
  int _drawCount = 0;
  Value _triggeredEggs = Value::list();
};
