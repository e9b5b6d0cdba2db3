#pragma once

#include <climits>
#include <map>
#include <string>
#include <vector>

#include "qel/gameplay/campaign/stage/controller/StageBattles.h"
#include "qel/gameplay/campaign/stage/model/BaseStage.h"
#include "qel/gameplay/campaign/stage/model/StageHeroPresent.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "vosk/Actor.h"

class AdventureStage;
class EventPointsSystem;
class HeroPresents;
class MapNews;
class Text;

// The campaign: its stages, maps and points, what can be taken on them, and the way into their battles
// (docs/campaign.md). Lookups give null for what doesn't exist; indexes count from 1.
class StageSystem : public Actor, public EntryKeeper {
 public:
  BaseStage* getStage(StageType type) const;
  BaseStageMap* getMap(StageType type, int mapIndex) const;
  BaseStageMap* getMapById(std::string_view mapId) const;
  BaseStagePoint* getPointById(std::string_view pointId) const;
  BaseStagePoint* getCurPassPoint(StageType type) const;
  // 0 for an unknown point.
  int getPointIndexById(std::string_view pointId) const;
  int getMapIndexByPointId(std::string_view pointId) const;
  bool isPointsInSameMap(std::string_view oneId, std::string_view otherId) const;
  bool isPassed(std::string_view pointId) const;

  // Opens "stageView" with {`stageType`, `mapIndex`, `mapId`, `pointId`}, unless what they name is locked.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  StageLock checkEnabled(const Value& data) const;
  void describeEntry(std::string_view entryId, EntryState& state) override;

  // Fighting and sweeping. {`mapId`, `pointId`}; the callback runs when the battle begins.
  void requestEnter(const Value& params, const std::vector<std::string>& loadingList, bool /*unused*/,
                    Callback<void()> entered = {});
  void requestEnter(const std::string& pointId);
  void requestStageRankReport(const std::string& rid, const std::string& pointId, const std::string& teamId);
  bool isStoolTeamOpen(std::string_view unlockId) const;
  bool isPointCanWipeOnce(std::string_view pointId) const;
  bool isOpenSweep50() const;
  // Both end in EVT_STAGE_WIPE_SUCC. The raid sweeps every elite point that it can.
  void requestWipe(const std::string& mapId, const std::string& pointId, int times);
  void requestSuperWipe(StageType type);
  // Of the last battle's point: it had been passed before; it was passed just now.
  bool getPointHasPass() const { return _battles->getLastBattle().wasPassed; }
  bool getPointJustPass() const { return _battles->getLastBattle().isWon; }
  const std::string& getLastPointId() const { return _battles->getLastBattle().pointId; }
  void forgetLastBattle() { _battles->forgetLastBattle(); }

  // Boxes; StageEvents.h tells what came.
  using OnRewards = Callback<void(const Value& rewards)>;
  void requestOpenMapBox(const std::string& mapId, int stars);
  void requestOpenPointBox(const std::string& mapId, const std::string& pointId, bool notShowRewardView = false,
                           OnRewards callback = {}, Callback<void()> afterShown = {});
  void requestSpecialBoxClick(const std::string& mapId, const std::string& pointId);
  void requestRunBoxClick(const std::string& mapId, const std::string& pointId, const Value& data, bool blockUI);
  void requestOneKeyGetReward(const std::string& mapId);
  void requestMapDiamond(const std::string& mapId, OnRewards callback);
  bool isPointHasBox(std::string_view pointId) const;
  bool isPointBoxCanReceived(StageType type, int mapIndex, int pointIndex) const;
  bool isShowOneKeyButton(StageType type, int mapIndex) const;

  // The hard stage. {`mapId`, `pointId`, `params`: the teams by their ids, `firstBattle`, `currTeam`}
  void requestEnterHardStage(const Value& params, const std::vector<std::string>& loadingList, int teamIndex);
  void requestSaveHardTeam(const std::string& mapId, const std::string& pointId, const Value& teams,
                           Callback<void()> callback, bool blockUI);
  // Gives up the run between its two battles.
  void requestLeaveHardStage(const std::string& mapId, const std::string& pointId);
  // `type` is "first" or "star".
  void requestHardPointReward(const std::string& pointId, std::string_view type);
  void requestHardStageStarReward(const std::string& mapId, int stars) { requestOpenMapBox(mapId, stars); }
  void requestOneKeyGetHardReward();
  // The sun team's name is orange, the moon team's blue.
  static void setHardTextStyle(Text* label, int teamIndex);

  // The adventure. Its bosses are fought through `requestEnter`.
  AdventureStage& getAdventure() const;
  bool hasAdventureTeam() const;
  void requestEnterAdventureStage();
  void requestLeaveAdventureStage();
  // With `pay` it is filled up first, if it can't be opened yet.
  void requestAdventureBox(bool pay, OnRewards callback);
  void requestFastRewardData();
  void requestCallFriendsData();
  // A point that he hasn't tried can be fought; the box opens.
  bool isShowAdventureNewOpenAnim() const;
  bool isShowHomeAdventureBubble() const;

  // One that starts a guide waits on that map.
  bool hasGuideOpenEventPoint(StageType type, int mapIndex) const;
  // A flowerpot is ripe.
  bool hasPotRed(StageType type, int lastMapIndex = INT_MAX, int firstMapIndex = 1) const;
  bool hasShowRedPoint(StageType type, int lastMapIndex = INT_MAX, int firstMapIndex = 1) const;
  bool hasUnclaimedReward(StageType type) const { return hasShowRedPoint(type); }
  bool hasPresentRed(StageType type) const;
  // A stage's tab calls for attention until it was opened once.
  bool getStageTabFirstTipState(StageType type, bool isUnlocked) const;
  void SetStageTabFirstTiped(StageType type);

  // A map that has opened, or was passed, owes the player its animation until it has played.
  bool hasNewMapAnim(StageType type, int mapIndex) const;
  bool hasAllPassAnim(StageType type, int mapIndex) const;
  void setNewMapAnim(StageType type, int mapIndex);
  void setAllPassAnim(StageType type, int mapIndex);
  // Nothing is owed for what a player had reached before anybody kept count.
  void checkMapAnimData();

  // The first that isn't received.
  StageHeroPresent* getStageHeroPresent() const;
  // The same until its point is passed, but only once while the game runs.
  StageHeroPresent* getStageHeroPresentCompulsively();
  bool hasHeroPresentRedPoint(std::string_view presentId) const;
  bool isHeroPresentReceivedById(std::string_view presentId) const;
  void requestHeroPresent(const std::string& presentId, OnRewards callback);
  void syncStageHeroPresent(const Value& presents);
  void syncDiffStageHeroPresent(const Value& presents);

  // For looking at battles without a server.
  using Start = StageBattles::Start;
  Ref<BattleSceneData> makeBattle(const std::string& pointId, const Value& battleData, const Start& start);
  void startSampleBattle(const std::string& pointId, const Start& start);
  static Value makeSampleTeam();

  void syncLogin(std::string_view part, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;
  void startAfterLogin() override { checkMapAnimData(); }

 protected:
  void userInject() override;

 private:
  void syncStages(const Value& stages);
  void syncAdventure(const Value& saStages);
  std::string getTabTipKey(StageType type) const;
  ResponseCallback tellRewards(EventType event);
  ResponseCallback tellWipes();

  Inject<StageService> _service{this};
  Inject<StageBattles> _battles{this};
  Inject<EventPointsSystem> _eventPoints{this};
  Inject<SystemKeeper> _systemKeeper{this};
  std::map<StageType, Ref<BaseStage>> _stages;
  HeroPresents* _heroPresents = nullptr;
  MapNews* _mapNews = nullptr;
};
