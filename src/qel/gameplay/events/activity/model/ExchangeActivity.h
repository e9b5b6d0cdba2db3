#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"

class BagSystem;

struct ActivityExchange {
  std::string id;
  // Its record of "ActivityExchange".
  Value config;
  // How often it may still be taken.
  int64_t amount = 0;
  // Whether it may raise the red point.
  bool isReminding = true;
};

// An event that trades items for rewards.
class ExchangeActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  // What is sold out comes last.
  std::vector<ActivityExchange> getSortExchangeList() const;
  const ActivityExchange* getExchangeDataById(std::string_view exchangeId) const;

  bool isUnlocked(const ActivityExchange& entry) const { return meets(entry.config["ClientCondition"]); }
  // How often the player could take it now.
  int64_t getAffordable(const ActivityExchange& entry) const;
  bool hasRedPoint() const override;

 private:
  Inject<BagSystem> _bagSystem{this};
  std::vector<ActivityExchange> _entries;
};
