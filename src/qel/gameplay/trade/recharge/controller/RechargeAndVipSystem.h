#pragma once

#include <set>

#include "qel/assets/widgets/RedPoint.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "qel/gameplay/trade/recharge/RechargeEvents.h"
#include "vosk/Actor.h"

class DevelopSystem;
class Membership;
class MonthCards;
class PayOffSystem;
class RechargeOffers;
class RechargeService;

// Diamonds for money, and the VIP levels that they add up to. MonthCards, Membership, FirstRechargeGifts and
// RechargeOffers are sold on the same screen, which this class opens.
class RechargeAndVipSystem : public Actor, public EntryKeeper {
 public:
  using RewardsCallback = Callback<void(const Value& rewards)>;

  // Diamonds. Tells by EVT_DIAMOND_RECHARGE_SUCC.
  bool isPackDoubled(std::string_view packId) const { return !_boughtPacks.contains(packId); }
  void requestBuyDiamonds(const std::string& packId);

  // VIP.
  static int getMaxVipLevel();
  static int64_t getVipNeedDiamond(int level);
  int getVipLevel() const;
  int64_t getRechargeDiamond() const;
  // Whether the level's free gift is claimed; whether its other one is bought.
  bool getVipFreeRewardInfo(int level) const { return _takenFreeGifts.contains(level); }
  bool getVipRewardInfo(int level) const { return _boughtGifts.contains(level); }
  bool hasVipRedPoint() const { return hasFreeGiftBetween(1, getMaxVipLevel()); }
  // The VIP tab has turned to that page, so the dots on its arrows may have changed.
  void refreshVipRewardRedPoint(int /*page*/) const { dispatch(Event(EVT_REDPOINT_REFRESH)); }
  bool showLeftVipRewardRedPoint(int page) const { return hasFreeGiftBetween(1, page - 1); }
  bool showRightVipRewardRedPoint(int page) const { return hasFreeGiftBetween(page + 1, getMaxVipLevel()); }
  void requestFreeVipReward(int level, RewardsCallback callback);
  void requestBuyVipReward(int level, RewardsCallback callback);

  // {`tabType`, `subIndex`}
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;

 private:
  bool hasFreeGiftBetween(int first, int last) const;
  // Anything to claim.
  bool hasGift() const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<Membership> _membership{this};
  Inject<MonthCards> _monthCards{this};
  Inject<PayOffSystem> _payOff{this};
  Inject<RechargeOffers> _offers{this};
  Inject<RechargeService> _service{this};
  std::set<std::string, std::less<>> _boughtPacks;
  // VIP levels.
  std::set<int> _takenFreeGifts, _boughtGifts;
};
