#pragma once

#include "foundation/EventType.h"
#include "qel/base/server/Service.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattle.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattlePlayer.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "qel/rules/challenge/TeamBattleRules.h"
#include "vosk/Actor.h"

class CustomDataSystem;
class DevelopSystem;
class HeritageSystem;
class HeroLookups;
class TeamBattleService;
struct BattlePlan;

// Four players with a hero each against a rival: everybody makes his own run of three stages a day with all four.
// Answers and pushes go into the model before an event of TeamBattleEvents.h tells of them.
class TeamBattleSystem : public Actor, public EntryKeeper {
 public:
  static constexpr const char* kHeritageView = "TeamBattleView";

  const TeamBattle& getTeamBattle() const { return _model; }
  bool isHasJoinTeam() const { return getOwnMember() != nullptr; }
  const TeamBattlePlayer* getOwnMember() const;
  bool isCaptain() const;
  int getTeamShortNums() const { return TeamBattleRules::kSlots - _model.getPlayerCOunt(); }
  bool isCollectRewardToGet() const;
  static const Value& getHeroLibraryByRivalId(std::string_view rivalId);
  static std::string getHeroIdByRivalId(std::string_view rivalId) {
    return getHeroLibraryByRivalId(rivalId)["HeroID"].asText();
  }
  static bool hasHeritageFlag(std::string_view flag, std::string_view heroId);
  // The last call for help that he hasn't answered: {`teamId`, `rivalId`, `nickname`, `heroIds`}.
  const Value& getCall() const { return _call; }
  // Until he may call for help himself; 0: now.
  int64_t getSecondsToNextCall() const;

  // Coming and going. He brings his strongest hero who isn't in the team.
  void requestMainInfo(Callback<void(const Value& data)> callback);
  void requestUpdateTeamInfo();
  void requestCreateTeam(const std::string& rivalId);
  void requestQuickJoin(const std::string& rivalId);
  void requestAcceptInvite();
  void requestLeaveTeam();

  // The team.
  void requestSelectHero(const std::string& heroId);
  void requestAssisttHero(const std::string& heroId);
  void requestSelectBuff(const std::string& buffId);
  void requestForbidQuickJoin(int flag);
  void requestWorldInvite();
  // From 1, both included. A first page empties the lists.
  void requestInviteList(TBInviteType type, int64_t first, int64_t last, Callback<void()> callback = {});
  void requestInviteFriend(TBInviteType type, const std::string& rid, const std::string& heroId, int slot,
                           TBInviteAction action);

  // The run.
  void requestSaveTeam(const Value& team, Callback<void()> callback);
  void requestEnterBattle();
  void requestStageBox(int passedStages, int openedBefore);
  void requestNotOpenStageBox(int passedStages);
  void requestTeamBox();
  void requestCollectReward(const std::string& collectId);
  // From a battle: to the main screen with the formation over it, or without.
  void gotoTeamBattleView() { goBackWith(Value::map({{"showFormation", true}})); }
  void gotoMainBattleView() { goBackWith(Value::map()); }

  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void listenPush() override;
  // The server's push follows.
  void doReset(std::string_view, const Value&, const Value&) override {}

 protected:
  void userInject() override;

 private:
  void apply(const Value& data);
  // Whom a reset has met in a fight hears of it on his return.
  void goBackWith(Value data);
  // For an answer that brings the team.
  ResponseCallback thenTell(EventType event, const Value& eventData = {});
  ResponseCallback thenTellOfBoxes();
  std::string findStrongestHero(const Value& takenHeroIds = {}) const;
  BattlePlan planBattle(const Value& battle);
  void onReset();

  Inject<CustomDataSystem> _customData{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<HeritageSystem> _heritageSystem{this};
  Inject<TeamBattleService> _service{this};
  TeamBattle _model;
  Value _call;
  bool _hasNewsOfReset = false;
};
