#pragma once

#include "foundation/EventType.h"
#include "qel/base/server/Service.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattle.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattlePlayer.h"
#include "qel/gameplay/shared/entries/EntryKeeper.h"
#include "qel/rules/challenge/TeamBattleRules.h"
#include "vosk/Actor.h"

class ChatSystem;
class CustomDataSystem;
class DevelopSystem;
class HeritageSystem;
class HeroLookups;
class TeamBattleService;
struct BattlePlan;

// The team battle: four players with a hero each against a rival. Each of them makes a run of their own, of three
// stages a day, with all four heroes. Answers and pushes change the model first. Then an event of TeamBattleEvents.h,
// or the request's callback, tells of them.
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
  // Returns the last call for help that the player hasn't answered, {`teamId`, `rivalId`, `nickname`, `heroIds`}, or
  // `Value()`.
  const Value& getCall() const { return _call; }
  // Returns the seconds until the player may call for help again; 0 if they may now.
  int64_t getSecondsToNextCall() const;

  // The requests up to `requestLeaveTeam` are for joining and leaving a team. The player joins with their strongest
  // hero. A team that has called for help gets the strongest hero that it doesn't have yet.
  void requestMainInfo(Callback<void(const Value& data)> callback);
  void requestUpdateTeamInfo();
  void requestCreateTeam(const std::string& rivalId);
  void requestQuickJoin(const std::string& rivalId);
  void requestAcceptInvite();
  void requestLeaveTeam();

  // The requests up to `requestInviteFriend` are about the player's team, and about heroes whom players lend.
  void requestSelectHero(const std::string& heroId);
  void requestAssisttHero(const std::string& heroId);
  void requestSelectBuff(const std::string& buffId);
  void requestForbidQuickJoin(int flag);
  void requestWorldInvite();
  // Asks for the players from place `first` to place `last` who lend heroes. Places count from 1. The answer to a
  // request from 1 on replaces the known lists.
  void requestInviteList(TBInviteType type, int64_t first, int64_t last, Callback<void()> callback = {});
  void requestInviteFriend(TBInviteType type, const std::string& rid, const std::string& heroId, int slot,
                           TBInviteAction action);

  // The requests up to `requestCollectReward` are for the player's own run, and for rewards.
  void requestSaveTeam(const Value& team, Callback<void()> callback);
  void requestEnterBattle();
  void requestStageBox(int passedStages, int openedBefore);
  void requestNotOpenStageBox(int passedStages);
  void requestTeamBox();
  void requestCollectReward(const std::string& collectId);
  // The next two lead to the screen of the team battle, from a battle or after a reset. `gotoTeamBattleView` also opens
  // the line-up for the next stage.
  void gotoTeamBattleView() { goBackWith(Value::map({{"showFormation", true}})); }
  void gotoMainBattleView() { goBackWith(Value::map()); }

  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  bool hasRedPoint() override;
  void describeEntry(std::string_view entryId, EntryState& state) override;
  void syncDiff(std::string_view part, const Value& data) override;
  void listenPush() override;
  // Does nothing, since the server tells of the reset by a push of its own.
  void doReset(std::string_view, const Value&, const Value&) override {}

 protected:
  void userInject() override;

 private:
  void apply(const Value& data);
  // Leads to the screen of the team battle. If there was a reset since the last battle began, the player is told so
  // there.
  void goBackWith(Value data);
  // Returns a callback for answers that bring the team: it updates the model and dispatches the event.
  ResponseCallback thenTell(EventType event, const Value& eventData = {});
  ResponseCallback thenTellOfBoxes();
  std::string findStrongestHero(const Value& takenHeroIds = {}) const;
  BattlePlan planBattle(const Value& battle);
  void onReset();

  Inject<ChatSystem> _chatSystem{this};
  Inject<CustomDataSystem> _customData{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<HeritageSystem> _heritageSystem{this};
  Inject<TeamBattleService> _service{this};
  TeamBattle _model;
  Value _call;
  bool _hasNewsOfReset = false;
};
