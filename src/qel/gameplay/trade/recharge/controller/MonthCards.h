#pragma once

#include <map>
#include <optional>

#include "qel/assets/PlayerFacts.h"
#include "qel/rules/PaymentRules.h"
#include "vosk/Injectable.h"

class DevelopSystem;
class PayOffSystem;
class RechargeService;

// A card that brings diamonds each day until it ends.
struct MonthCard {
  int64_t getMsLeft() const;
  bool isRunning() const { return getMsLeft() > 0; }
  bool canClaim() const { return isRunning() && rewardStatus == PrivilegeRewardStatus::kCanGet; }

  int64_t endTimeMs = 0;
  PrivilegeRewardStatus rewardStatus = PrivilegeRewardStatus::kCannotGet;
};

// The player's month cards by their ids in the table "MonthCard".
class MonthCards : public Injectable {
 public:
  void synchronize(const Value& data);

  // Returns a card that has ended long ago if the player has never had it.
  MonthCard getCard(std::string_view id) const;
  // Returns `std::nullopt` if the player has never had the card.
  std::optional<PlayerFacts::Privilege> getPrivilegeById(std::string_view id) const;
  bool isAnyRunning() const;
  bool hasRedPoint() const;

  // Buys a card. EVT_BUY_MONTHCARD_SUCC follows.
  void requestBuy(const std::string& id);
  void requestReward(const std::string& id);

 private:
  Inject<DevelopSystem> _developSystem{this};
  Inject<PayOffSystem> _payOff{this};
  Inject<RechargeService> _service{this};
  std::map<std::string, MonthCard, std::less<>> _cards;
};
