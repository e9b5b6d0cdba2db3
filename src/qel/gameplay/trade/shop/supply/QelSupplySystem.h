#pragma once

#include <map>

#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "qel/gameplay/trade/shop/supply/SupplyRecord.h"
#include "vosk/Actor.h"

class CustomDataSystem;
class DevelopSystem;
class HomePopupQueue;
class ShopService;

// The offer to get back what the player has missed while away. It lasts until the game day of the return ends.
class QelSupplySystem : public Actor, public EntryKeeper {
 public:
  // Called on success only. `answer` has {`rewards`}.
  using Answered = Callback<void(const Value& answer)>;

  // Takes the whole offer from the server.
  void synchronize(const Value& recoverInfo);

  int64_t getAfkDays() const { return _afkDays; }
  // Returns the seconds until the offer ends. They are negative afterwards.
  int64_t getCountdown() const;
  // Returns the records of "ResourceRecovery", sorted by their column `Order`.
  static std::vector<Value> getResourceData();
  // Returns null if the offer doesn't have this resource.
  const SupplyRecord* getSupplyDataById(std::string_view id) const;
  // Returns the resources of which something can still be taken.
  std::vector<const SupplyRecord*> getSupplyList() const;
  bool isOnOffer() const { return getCountdown() > 0 && !getSupplyList().empty(); }
  bool hasFreeWay() const;

  void requestGetSupplyReward(const std::string& positionId, StageGetType way, Answered callback);
  // Takes all resources by their free ways. With `isGetAll` takes and pays the paid ways, too.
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
