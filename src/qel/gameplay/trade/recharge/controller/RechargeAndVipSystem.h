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

// Sells diamonds for money, and knows the VIP levels, which rise with everything that players pay for. Also opens the
// recharge screen, on which MonthCards, Membership, FirstRechargeGifts and RechargeOffers have their places.
class RechargeAndVipSystem : public Actor, public EntryKeeper {
 public:
  using RewardsCallback = Callback<void(const Value& rewards)>;

  // Packs of diamonds. Each gives the double amount when it is bought for the first time. EVT_DIAMOND_RECHARGE_SUCC
  // follows a purchase.
  bool isPackDoubled(std::string_view packId) const { return !_boughtPacks.contains(packId); }
  void requestBuyDiamonds(const std::string& packId);

  // VIP levels. Every payment counts as a number of diamonds, the column `Diamonds` of "Pay". `getRechargeDiamond`
  // returns their sum so far, `getVipNeedDiamond` the sum that a level takes.
  static int getMaxVipLevel();
  static int64_t getVipNeedDiamond(int level);
  int getVipLevel() const;
  int64_t getRechargeDiamond() const;
  // Each level has a free gift and a gift for diamonds. These tell whether the player has taken the free one, and
  // whether they have bought the other.
  bool getVipFreeRewardInfo(int level) const { return _takenFreeGifts.contains(level); }
  bool getVipRewardInfo(int level) const { return _boughtGifts.contains(level); }
  bool hasVipRedPoint() const { return hasFreeGiftBetween(1, getMaxVipLevel()); }
  // Called when the VIP tab shows another page, since the red points on its arrows may have changed.
  void refreshVipRewardRedPoint(int /*page*/) const { dispatch(Event(EVT_REDPOINT_REFRESH)); }
  bool showLeftVipRewardRedPoint(int page) const { return hasFreeGiftBetween(1, page - 1); }
  bool showRightVipRewardRedPoint(int page) const { return hasFreeGiftBetween(page + 1, getMaxVipLevel()); }
  void requestFreeVipReward(int level, RewardsCallback callback);
  void requestBuyVipReward(int level, RewardsCallback callback);

  // Opens the recharge screen. `data` may be {`tabType`, `subIndex`}, see RechargeMainMediator.h. If recharge isn't
  // open, tells the player why and returns false.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;

 private:
  bool hasFreeGiftBetween(int first, int last) const;
  // True if the player can take any gift on the recharge screen.
  bool hasGift() const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<Membership> _membership{this};
  Inject<MonthCards> _monthCards{this};
  Inject<PayOffSystem> _payOff{this};
  Inject<RechargeOffers> _offers{this};
  Inject<RechargeService> _service{this};
  std::set<std::string, std::less<>> _boughtPacks;
  // The levels whose free gifts were taken, and those whose other gifts were bought.
  std::set<int> _takenFreeGifts, _boughtGifts;
};
