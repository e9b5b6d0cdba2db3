#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/gameplay/events/activity/play/stage/StageActivityMap.h"

// An event with a small campaign of its own. For tickets, the player can sweep a point that they have passed: get its
// rewards without a battle.
class StageActivity : public BaseActivity {
 public:
  explicit StageActivity(std::string id)
      : BaseActivity(std::move(id)), _map(getActivityConfig()["stageMap"].asText(), this) {}

  void synchronize(const Value& data) override {
    BaseActivity::synchronize(data);
    _map.synchronize(data["points"]);
    _map.setPointOpenStatus(data);
    _totalScore = data["totalScore"].asInt(_totalScore);
    _boughtTickets = data["boughtTickets"].asInt(_boughtTickets);
    _hasDailyTickets = data["hasDailyTickets"].asFlag(_hasDailyTickets);
  }

  const StageActivityMap& getMap() const { return _map; }
  // Returns the sum of the player's best scores.
  int64_t getTotalScore() const { return _totalScore; }
  std::string getTicketId() const { return getActivityConfig()["ticketId"].asText(); }
  int64_t getBoughtTickets() const { return _boughtTickets; }

  bool hasRedPoint() const override { return !_hasDailyTickets; }

 private:
  StageActivityMap _map;
  int64_t _totalScore = 0, _boughtTickets = 0;
  bool _hasDailyTickets = false;
};
