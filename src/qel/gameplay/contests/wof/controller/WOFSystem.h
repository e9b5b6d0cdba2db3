#pragma once

#include <map>
#include <string>
#include <vector>

#include "foundation/Callback.h"
#include "foundation/Value.h"
#include "qel/base/server/Request.h"
#include "qel/gameplay/contests/wof/model/WOFPVEGame.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"
#include "qel/gameplay/contests/wof/model/map/WOFMap.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapThings.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"
#include "vosk/Actor.h"

class HeroLookups;
class ScheduledTask;
class SystemKeeper;
class WOFService;

// The world map: take land cell by cell, grow on what it yields, and beat the boss of each of four areas before the
// season ends. What a request changes for good comes with the player's changes; events tell the screens to look again.
class WOFSystem : public Actor {
 public:
  using Done = Callback<void()>;

  WOFSystem();
  ~WOFSystem() override;

  void initGames();
  // Null for the modes that have none.
  WOFPVEGame* getWOFGameByMode(const std::string& mode) const;
  WOFPlayer* getWOFPlayerById(const std::string& id) const;
  WOFPVEGame& getCurrentWOFGame() const { return *_wOFGames.at(_currentGameMode); }
  WOFMap& getMapData() const { return getCurrentWOFGame().getWOFMap(); }

  // His among the cells around; a building's are those around all of it.
  std::vector<const WOFGrid*> getAroundMapGrid(const std::string& rid, WOFCell logic) const;
  // Where a team with members belongs, the nearest first. Without a rid, whoever's building it is.
  std::vector<WOFCell> getNearestAndHasMemeberBuilding(WOFCell logic, const std::string& rid = {}) const;

  bool tryEnter(const Value& data = {}, const Callback<void(Value)>& gotoView = {}) override;
  void enterWOF();

  // These call back on success only.
  void requestEnterGame(const std::string& gameMode, Done callback);
  void requestMapRange(WOFCell center, WOFSize size, Callback<void(const Value& changes)> callback,
                       bool noWaiting = true);
  void requestEmbattle(int teamIndex, const WOFTeam::Members& teamData, const WOFTeam::Members& supportData,
                       Done callback);
  // Hero id to hit points.
  void requestTeamCure(int teamIndex, const Value& cureDosage, Done callback);
  void requestTeamCureAtOnce(int teamIndex, const Value& cureDosage, Done callback);

  // These whatever the answer.
  void requestExpedite(WOFCell target, int teamIndex, ResponseCallback callback = {});
  void requestExploreGrid(WOFCell target, int teamIndex, ResponseCallback callback = {});
  void requestGiveUpGrid(WOFCell target, ResponseCallback callback = {});
  void requestUnlockArea(const std::string& areaId, ResponseCallback callback);
  void requestUnlockRange(const std::string& rangeId, ResponseCallback callback);
  void requestBattleReport(ResponseCallback callback);
  void requestCancelSchedule(const std::string& taskId, ResponseCallback callback = {});
  // Who lacks the diamonds is led to more instead.
  void requestSpeedUpSchedule(const std::string& taskId, ResponseCallback callback = {});
  void requestBattleReplay(const std::string& reportId, ResponseCallback callback = {});
  void requestBuildFort(const std::string& buildingId, WOFCell target, const std::string& buildingName,
                        ResponseCallback callback);

  void requestSettleRes();
  void requestDispatch(WOFCell target, int teamIndex);
  // Team index to `WOFTeam::toJson`.
  void requestTeamSwitch(const Value& wavesData);
  void requestTechUpgrade(const std::string& techId);

  // False for a battle without records.
  bool enterBattle(const Value& battleData);
  // Back to the map, if the season still runs.
  void onBattleFinished();
  void tellSeasonOver(Callback<void()> onRead = {});

  void syncGameData(const std::string& gameMode, const Value& playerForce, const Value& extraData = {});
  void syncAllGame(const Value& playerForce);
  void syncDiff(std::string_view, const Value& playerForce) override { syncAllGame(playerForce); }
  void syncDel(std::string_view, const Value& playerForce) override { getCurrentWOFGame().syncDel(playerForce); }
  void listenPush() override;

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  // The fields, with the current mode.
  Value inMode(std::initializer_list<Value::Entry> fields = {}) const;
  // On success the event; then the callback.
  ResponseCallback telling(EventType type, ResponseCallback callback = {}, Value data = {});
  ResponseCallback tellingArmy(int teamIndex, ResponseCallback callback);
  ResponseCallback unlocking(ResponseCallback callback);
  bool canPaySpeedUp(const WOFScheduleTask& task) const;
  void startAutoUpdateRes();
  void syncDiffAndDel(const Event& event);
  void onCellsChange(int, const Value& push);
  void onUnlockInfo(int, const Value& push);

  Inject<HeroLookups> _heroLookups{this};
  Inject<SystemKeeper> _systemKeeper{this};
  Inject<WOFService> _service{this};
  std::map<std::string, Ref<WOFPlayer>> _wOFPlayers;
  std::map<std::string, Ref<WOFPVEGame>> _wOFGames;
  std::string _currentGameMode = WOFGameMode::kPVE;
  Ref<ScheduledTask> _settleTask;
};
