#pragma once

#include <climits>
#include <map>
#include <string>
#include <vector>

#include "qel/base/server/Request.h"
#include "qel/gameplay/campaign/stage/model/BaseStage.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class AdventureSystem;
class EventPointsSystem;
class HeroPresents;
class MapNews;
class StageBattles;
class StageService;
class SystemKeeper;

// The campaign: its stages, maps and points, and the ways to them. docs/campaign.md names the classes that stand beside
// it. Lookups return null if there is no such stage, map or point; indexes count from 1.
class StageSystem : public Actor, public EntryKeeper {
 public:
  BaseStage* getStage(StageType type) const;
  BaseStageMap* getMap(StageType type, int mapIndex) const;
  BaseStageMap* getMapById(std::string_view mapId) const;
  BaseStagePoint* getPointById(std::string_view pointId) const;
  BaseStagePoint* getCurPassPoint(StageType type) const;
  // The next two return 0 if there is no such point.
  int getPointIndexById(std::string_view pointId) const;
  int getMapIndexByPointId(std::string_view pointId) const;
  bool isPointsInSameMap(std::string_view oneId, std::string_view otherId) const;
  bool isPassed(std::string_view pointId) const;

  // Opens "stageView" with {`stageType`, `mapIndex`, `mapId`, `pointId`}, or calls `gotoView` if there is one. If the
  // stage, the map `mapId` or the point is locked, tells the player why and returns false.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  StageLock checkEnabled(const Value& data) const;
  void describeEntry(std::string_view entryId, EntryState& state) override;

  // Starts the battle of the point {`pointId`}, or its mini game. `entered` is called when it begins. For hard points
  // there is `HardStageBattles`.
  void requestEnter(const Value& params, const std::vector<std::string>& loadingList, bool /*unused*/,
                    Callback<void()> entered = {});
  void requestEnter(const std::string& pointId);
  void requestStageRankReport(const std::string& rid, const std::string& pointId, const std::string& teamId);
  bool isStoolTeamOpen(std::string_view unlockId) const;
  // True if the point can be swept, which means to win it again without a battle.
  bool isPointCanWipeOnce(std::string_view pointId) const;
  bool isOpenSweep50() const;
  // EVT_STAGE_WIPE_SUCC tells what the sweeps brought. `requestSuperWipe` sweeps all elite points that can be swept.
  void requestWipe(const std::string& mapId, const std::string& pointId, int times);
  void requestSuperWipe(StageType type);

  // True if an event point on the map starts a guide and hasn't been triggered yet.
  bool hasGuideOpenEventPoint(StageType type, int mapIndex) const;
  // True if a flowerpot on one of the maps is ripe.
  bool hasPotRed(StageType type, int lastMapIndex = INT_MAX, int firstMapIndex = 1) const;
  bool hasShowRedPoint(StageType type, int lastMapIndex = INT_MAX, int firstMapIndex = 1) const;
  bool hasUnclaimedReward(StageType type) const { return hasShowRedPoint(type); }

  void syncLogin(std::string_view part, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void startAfterLogin() override;

 protected:
  void userInject() override;

 private:
  void syncStages(const Value& stages);
  ResponseCallback tellWipes();

  Inject<StageService> _service{this};
  Inject<StageBattles> _battles{this};
  Inject<AdventureSystem> _adventure{this};
  Inject<EventPointsSystem> _eventPoints{this};
  Inject<HeroPresents> _heroPresents{this};
  Inject<MapNews> _mapNews{this};
  Inject<SystemKeeper> _systemKeeper{this};
  std::map<StageType, Ref<BaseStage>> _stages;
};
