#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"

class BagSystem;

// An entry of an `ExchangeActivity`: a trade that the player can make.
struct ActivityExchange {
  std::string id;
  // The entry's record of "ActivityExchange".
  Value config;
  // How often the player can still take the entry.
  int64_t amount = 0;
  // True if the entry may cause a red dot. The player switches that with the entry's bell.
  bool isReminding = true;
};

// An event in which the player trades items for rewards.
class ExchangeActivity : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  // Returns the entries in their order, with sold-out ones at the end.
  std::vector<ActivityExchange> getSortExchangeList() const;
  const ActivityExchange* getExchangeDataById(std::string_view exchangeId) const;

  bool isUnlocked(const ActivityExchange& entry) const { return meets(entry.config["ClientCondition"]); }
  // Returns how often the player could take the entry now; 0 if it is locked.
  int64_t getAffordable(const ActivityExchange& entry) const;
  bool hasRedPoint() const override;

 private:
  Inject<BagSystem> _bagSystem{this};
  std::vector<ActivityExchange> _entries;
};
