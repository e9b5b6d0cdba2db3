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
// season ends. Lasting changes arrive with the player's data. Events tell the screens to refresh.
class WOFSystem : public Actor {
 public:
  using Done = Callback<void()>;

  WOFSystem();
  ~WOFSystem() override;

  void initGames();
  // Returns null if the mode has no game.
  WOFPVEGame* getWOFGameByMode(const std::string& mode) const;
  WOFPlayer* getWOFPlayerById(const std::string& id) const;
  WOFPVEGame& getCurrentWOFGame() const { return *_wOFGames.at(_currentGameMode); }
  WOFMap& getMapData() const { return getCurrentWOFGame().getWOFMap(); }

  // Returns the cells of the player `rid` next to the cell `logic`, or next to any cell of the building there. If the
  // player owns the building, its own cells are among them.
  std::vector<const WOFGrid*> getAroundMapGrid(const std::string& rid, WOFCell logic) const;
  // Returns the buildings to which a team with members belongs, the nearest first. If `rid` is "", the owner doesn't
  // matter.
  std::vector<WOFCell> getNearestAndHasMemeberBuilding(WOFCell logic, const std::string& rid = {}) const;

  bool tryEnter(const Value& data = {}, const Callback<void(Value)>& gotoView = {}) override;
  void enterWOF();

  // The requests up to `requestTeamCureAtOnce` call back only if they succeed.
  void requestEnterGame(const std::string& gameMode, Done callback);
  void requestMapRange(WOFCell center, WOFSize size, Callback<void(const Value& changes)> callback,
                       bool noWaiting = true);
  void requestEmbattle(int teamIndex, const WOFTeam::Members& teamData, const WOFTeam::Members& supportData,
                       Done callback);
  // `cureDosage` maps hero ids to hit points.
  void requestTeamCure(int teamIndex, const Value& cureDosage, Done callback);
  void requestTeamCureAtOnce(int teamIndex, const Value& cureDosage, Done callback);

  // The requests up to `requestBuildFort` call back whether or not they succeed.
  void requestExpedite(WOFCell target, int teamIndex, ResponseCallback callback = {});
  void requestExploreGrid(WOFCell target, int teamIndex, ResponseCallback callback = {});
  void requestGiveUpGrid(WOFCell target, ResponseCallback callback = {});
  void requestUnlockArea(const std::string& areaId, ResponseCallback callback);
  void requestUnlockRange(const std::string& rangeId, ResponseCallback callback);
  void requestBattleReport(ResponseCallback callback);
  void requestCancelSchedule(const std::string& taskId, ResponseCallback callback = {});
  // If the player can't pay, this shows where to get what is missing, and sends nothing.
  void requestSpeedUpSchedule(const std::string& taskId, ResponseCallback callback = {});
  void requestBattleReplay(const std::string& reportId, ResponseCallback callback = {});
  void requestBuildFort(const std::string& buildingId, WOFCell target, const std::string& buildingName,
                        ResponseCallback callback);

  void requestSettleRes();
  void requestDispatch(WOFCell target, int teamIndex);
  // `wavesData` maps team indexes to what `WOFTeam::toJson` returns.
  void requestTeamSwitch(const Value& wavesData);
  void requestTechUpgrade(const std::string& techId);

  // Replays a battle. Returns false if it has no records.
  bool enterBattle(const Value& battleData);
  // Leads back to the map, or to the main scene if the season is over.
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
  // Returns the fields with the current mode added.
  Value inMode(std::initializer_list<Value::Entry> fields = {}) const;
  // Returns the handler of an answer. On success it dispatches the event before it calls `callback`.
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
