#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/guide/BeautyStrategyEntry.h"
#include "qel/gameplay/contests/pageant/guide/BeautyStrategyList.h"
#include "vosk/Actor.h"

class BeautyStrategyService;
class DevelopSystem;

// The beauty guide: the campaign opens the heroines' pages, and each task's reward wins a heart.
class BeautyStrategySystem : public Actor {
 public:
  enum class Outcome { kRefused, kNothingShown, kRewardsShown };

  // `info` is the player's `flowerStrategyInfo`.
  void sync(const Value& info);
  void syncDiff(std::string_view, const Value& data) override { sync(data); }

  std::vector<BeautyStrategyEntry>& getList() { return _list.getBeautyStrategyList(); }
  BeautyStrategyEntry* getStrategyById(std::string_view id) { return _list.getStrategyById(id); }
  BeautyStrategyList::Progress getStrategyCount() const { return _list.getStrategyCount(); }
  void setIsNew(std::string_view id, bool isNew);
  bool hasRedPoint() override { return _list.hasRedPoint(); }
  bool hasNewBeautyUnlock() const { return _list.hasNewBeautyUnlock(); }
  // True while this player has never opened the guide on this device.
  bool hasPoppedOut() const;
  void markOpened();

  // Fetches a task's reward. `params` holds {`flowerId`, `taskId`}. The callback comes last, after the popup with the
  // rewards and EVT_BEAUTY_STRATEGY_STATUS_REFRESH, and also if the server refuses.
  void requestReward(const Value& params, Callback<void(Outcome)> callback = {});

 private:
  std::string getRid() const;

  Inject<BeautyStrategyService> _service{this};
  Inject<DevelopSystem> _developSystem{this};
  BeautyStrategyList _list;
};
