#pragma once

#include "qel/assets/PlayerFacts.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "qel/gameplay/trade/recharge/RechargeEvents.h"
#include "qel/gameplay/trade/recharge/model/RechargeAndVipModel.h"
#include "vosk/Actor.h"

class DevelopSystem;
class PayOffSystem;
class RechargeService;
struct FirstRecharge;

// Diamonds for money, the VIP levels that they add up to, month cards, membership and the gifts for first purchases.
class RechargeAndVipSystem : public Actor, public EntryKeeper {
 public:
  using RewardsCallback = Callback<void(const Value& rewards)>;

  // Diamonds. Tells by EVT_DIAMOND_RECHARGE_SUCC.
  bool isPackDoubled(std::string_view packId) const { return !_model.boughtPacks.contains(packId); }
  void requestBuyDiamonds(const std::string& packId);

  // VIP.
  static int getMaxVipLevel();
  static int64_t getVipNeedDiamond(int level);
  int getVipLevel() const;
  int64_t getRechargeDiamond() const;
  // Whether the level's free gift is claimed; whether its other one is bought.
  bool getVipFreeRewardInfo(int level) const { return _model.takenFreeGifts.contains(level); }
  bool getVipRewardInfo(int level) const { return _model.boughtGifts.contains(level); }
  bool hasVipRedPoint() const { return hasFreeGiftBetween(1, getMaxVipLevel()); }
  // The VIP tab has turned to that page, so the dots on its arrows may have changed.
  void refreshVipRewardRedPoint(int /*page*/) const { dispatch(Event(EVT_REDPOINT_REFRESH)); }
  bool showLeftVipRewardRedPoint(int page) const { return hasFreeGiftBetween(1, page - 1); }
  bool showRightVipRewardRedPoint(int page) const { return hasFreeGiftBetween(page + 1, getMaxVipLevel()); }
  void requestFreeVipReward(int level, RewardsCallback callback);
  void requestBuyVipReward(int level, RewardsCallback callback);

  // Month cards, by their ids in "MonthCard". A purchase tells by EVT_BUY_MONTHCARD_SUCC.
  MonthCard getMonthCard(std::string_view id) const;
  bool hasNoEffectiveMC() const;
  bool hasMonthCardRedPoint() const;
  std::optional<PlayerFacts::Privilege> getPrivilegeById(std::string_view id) const;
  void requestBuyMonthCard(const std::string& id);
  void requestMonthCardReward(const std::string& id);

  // Membership and subscription.
  const MemberPrivilege* getMember() const { return &_model.member; }
  const SubscribePrivilege* getSubscribe() const { return &_model.subscribe; }
  bool hasMemberRedPoint() const;
  // Puts out the dot that others than members get once a day.
  void setMemberDailyRedPoint();
  // A membership tells by EVT_PURCHASE_MEMBER_SUCC, a subscription as a month card does.
  void requestPurchaseMember(const std::string& type, const std::string& configId);
  // Tells by EVT_MEMBER_GETREWARD_SUCC.
  void requestGetPrivilegeReward(const std::string& type);

  // First recharge: a gift for each login day, from 1.
  FirstRechargeRewardState getFirstRechargeReachState(FirstRechargeCategory category) const;
  FirstRechargeRewardState getFirstRechargeDayState(FirstRechargeCategory category, int day) const;
  bool hasFirstRechargeGift(FirstRechargeCategory category) const;
  void requestFirstRechargeReward(FirstRechargeCategory category, int day, RewardsCallback callback);

  const ChargeGuide& getChargeGuide() const { return _model.guide; }
  void requestGuideSeen(const std::string& id, Callback<void()> callback);

  // The cards of the tab "rechargeOffers".
  struct Offer {
    // Its record of "RechargeOffer".
    std::string id;
    // Server seconds; 0 when it stays.
    int64_t endsAt = 0;
    bool hasRedPoint = false;
  };
  std::vector<Offer> getOffers() const;
  bool hasOfferRedPoint() const;

  // {`tabType`, `subIndex`}
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;

 private:
  bool hasFreeGiftBetween(int first, int last) const;
  const FirstRecharge& getFirstRecharge(FirstRechargeCategory category) const;
  std::string getMemberSeenKey() const;
  // For the request that places an order: has it paid, shows what came, and tells by the event.
  Callback<void(const struct Response&)> payAndTell(EventType event);

  Inject<DevelopSystem> _developSystem{this};
  Inject<PayOffSystem> _payOff{this};
  Inject<RechargeService> _service{this};
  RechargeAndVipModel _model;
};
