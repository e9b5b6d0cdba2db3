#pragma once

#include <set>

#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

class Membership;

// The growth fund, an event for members. They pay once to join. Then they get the reward of each row of "FundTask" when
// the combat of their best heroes reaches its target.
class FundActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  bool getIsPurchased() const { return _isPurchased; }
  // Returns the price of joining: {`type`: an item's id, `count`}.
  const Value& getCost() const { return getActivityConfig()["cost"]; }
  std::vector<Ref<ActivityTask>> getSortActivityList() const;
  static int64_t getTarget(const ActivityTask& row) { return row.getCondition()[0]["factor1"][0].asInt(); }

  std::string_view getSwitch() const override { return "closeRechargeAndVip"; }
  bool hasRedPoint() const override;

 private:
  Inject<Membership> _membership{this};
  bool _isPurchased = false;
  std::set<std::string> _claimed;
};
