#pragma once

#include <map>

#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "qel/gameplay/trade/shop/supply/SupplyRecord.h"
#include "vosk/Actor.h"

class CustomDataSystem;
class DevelopSystem;
class HomePopupQueue;
class ShopService;

// The offer to take back what the player has missed in his days away. It lasts to the end of the game day.
class QelSupplySystem : public Actor, public EntryKeeper {
 public:
  // Gets the answer's {`rewards`}, after a success only.
  using Answered = Callback<void(const Value& answer)>;

  // The whole offer.
  void synchronize(const Value& recoverInfo);

  int64_t getAfkDays() const { return _afkDays; }
  // Seconds; below 0 once it has ended.
  int64_t getCountdown() const;
  // The records of "ResourceRecovery", in their order.
  static std::vector<Value> getResourceData();
  // Null for a resource that the offer doesn't hold.
  const SupplyRecord* getSupplyDataById(std::string_view id) const;
  // Those with a way that is still open.
  std::vector<const SupplyRecord*> getSupplyList() const;
  bool isOnOffer() const { return getCountdown() > 0 && !getSupplyList().empty(); }
  bool hasFreeWay() const;

  void requestGetSupplyReward(const std::string& positionId, StageGetType way, Answered callback);
  // Every free way; with `isGetAll` the paid ones too.
  void requestOneKeyGetSupplyReward(bool isGetAll, Answered callback);

  bool hasRedPoint() override { return isOnOffer() && hasFreeWay(); }
  void describeEntry(std::string_view, EntryState& state) override { state.isShown = isOnOffer(); }
  void syncDiff(std::string_view, const Value& data) override { synchronize(data); }
  void startAfterLogin() override;

 protected:
  void userInject() override;

 private:
  void openOnceADay();
  void onFinished();

  Inject<CustomDataSystem> _customData{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HomePopupQueue> _homePopups{this};
  Inject<ShopService> _service{this};

  std::map<std::string, SupplyRecord, std::less<>> _supplies;
  int64_t _afkDays = 0, _endTime = 0;
};
