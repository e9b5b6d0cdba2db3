/*
 * Sends the requests of mini-games in events, in the club and at campaign points, and passes on
 * the answers. Where an answer changes a model here, the model is updated before the caller's
 * callback runs, so the callback can read it. For events and the club, mayBegin is asked when a
 * run begins; for campaign points it is asked on entering. The game systems are made in userInject
 * and used without a null check afterwards, so that has to run before a stage event or a sync
 * arrives.
 */
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/miniGame/MiniGameEvents.h"
#include "qel/gameplay/events/miniGame/controller/BreakoutSystem.h"
#include "qel/gameplay/events/miniGame/controller/JumpSystem.h"
#include "qel/gameplay/events/miniGame/controller/PlaneWarSystem.h"
#include "qel/gameplay/events/miniGame/controller/ProposalSystem.h"
#include "qel/gameplay/events/miniGame/service/BreakoutService.h"
#include "qel/gameplay/events/miniGame/service/MiniGameService.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/rules/miniGame/MiniGameRules.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

// The header only forward-declares the four game systems. Here their full types are known when the
// Ref members are made and destroyed.
MiniGameSystem::MiniGameSystem() = default;
MiniGameSystem::~MiniGameSystem() = default;

void MiniGameSystem::userInject() {
  Actor::userInject();
  _breakoutSystem = getInjector()->instantiate<BreakoutSystem>();
  // These three take `this` because they find their event or club game through the manager.
  // BreakoutSystem holds its own model and service, so it needs no way back.
  _jumpSystem = getInjector()->instantiate<JumpSystem>(this);
  _planeWarSystem = getInjector()->instantiate<PlaneWarSystem>(this);
  _proposalSystem = getInjector()->instantiate<ProposalSystem>(this);
  mapEventListener(EVT_STAGE_MINIGAME, &MiniGameSystem::onStagePoint);
}

MiniGameActivity* MiniGameSystem::getActivityByGameType(std::string_view type) const {
  for (const std::string& id : _activitySystem->getAllActivityIds()) {
    auto* activity = _activitySystem->getActivityById<MiniGameActivity>(id);
    // The walk covers the ids of all activities, so the pointer is tested before the settings are
    // read. If two open events share a type, the order of getAllActivityIds decides which one is
    // used.
    if (activity && _activitySystem->isActivityOpen(id) && activity->getMiniGameConfig()["type"].text() == type)
      return activity;
  }
  return nullptr;
}

bool MiniGameSystem::mayBegin() const {
  if (!_gate->areMiniGamesForbidden()) return true;
  dispatch(ShowTipEvent(Strings::get("forbiddenBattleTips")));
  return false;
}

// Builds one handler for both outcomes. The event goes out on failure too, but with an empty map,
// so a listener tells the two apart by whether `response` is there.
ResponseCallback MiniGameSystem::tellResult(EventType type) {
  return whileAlive([this, type](const Response& response) {
    const Value answer = Value::map({{"resCode", response.resCode}, {"data", response.data}});
    dispatch(Event(type, response.isSuccess() ? Value::map({{"response", answer}}) : Value::map()));
    dispatch(Event(EVT_REDPOINT_REFRESH));
  });
}

// ---- events

void MiniGameSystem::requestActivityGameBegin(const std::string& activityId, Done callback) {
  if (!mayBegin()) return;
  // The event notes the begin before the request goes out. A club game notes it only on success,
  // because its seed comes with the answer.
  if (auto* activity = _activitySystem->getActivityById<MiniGameActivity>(activityId)) activity->noteBegin();
  _miniGameService->requestActivityGameBegin(Value::map({{"activityId", activityId}}), true, onSuccess(callback));
}

void MiniGameSystem::requestActivityGameResult(const std::string& activityId, const Value& result) {
  const ResponseCallback tell = tellResult(EVT_ACTIVITY_MINIGAME_RESULT_SCUESS);
  // The handler is passed twice because it serves success and failure alike; it looks at isSuccess
  // itself.
  _activitySystem->requestDoActivity(
      activityId, Value::map({{"doActivityType", MiniGameRules::kFinishRun}, {"result", result}}), tell, tell);
}

void MiniGameSystem::requestActivityGameBuyTimes(const std::string& activityId, Done callback) {
  // Each call buys one play. The caller's callback runs before the event, so its changes are in
  // place when the listeners hear of the purchase.
  _activitySystem->requestDoActivity(
      activityId, Value::map({{"doActivityType", MiniGameRules::kBuyPlays}, {"count", 1}}), onSuccess([this, callback] {
        callback();
        dispatch(Event(EVT_ACTIVITY_MINIGAME_BUYTIMES_SCUESS));
      }));
}

void MiniGameSystem::requestActivityScoreReward(const std::string& activityId, int64_t score,
                                                Callback<void(const Value&)> rewarded) {
  const Value params = Value::map({{"doActivityType", MiniGameRules::kTakeScoreReward}, {"score", score}});
  // The caller gets only the `rewards` part of the answer. The red points are refreshed after
  // that.
  _activitySystem->requestDoActivity(activityId, params, onSuccess([this, rewarded](const Value& data) {
                                       rewarded(data["rewards"]);
                                       dispatch(Event(EVT_REDPOINT_REFRESH));
                                     }));
}

void MiniGameSystem::requestActivityRankData(const std::string& activityId, int64_t from, int64_t to, Done callback) {
  // All events share the one _activityRank, whatever the activityId, so a view has to request its
  // own event's ranks before it reads them. A club game has a rank list of its own.
  _miniGameService->requestRankData(Value::map({{"activityId", activityId}, {"from", from}, {"to", to}}), true,
                                    onSuccess([this, callback](const Value& page) {
                                      _activityRank.synchronize(page);
                                      callback();
                                    }));
}

// ---- the club's games

void MiniGameSystem::requestClubGameStart(const std::string& gameId, Done callback) {
  if (!mayBegin()) return;
  _miniGameService->requestClubGameStart(Value::map({{"game", gameId}}), true,
                                         onSuccess([this, gameId, callback](const Value& data) {
                                           // The seed is stored before the callback runs, so the
                                           // callback can already build the run from it. The game
                                           // must be listed in _clubGames under this id.
                                           _clubGames.getGameById(gameId)->noteBegin(data["seed"].asInt());
                                           callback();
                                         }));
}

void MiniGameSystem::requestClubGameFinish(const std::string& gameId, const Value& result) {
  _miniGameService->requestClubGameFinish(Value::map({{"game", gameId}, {"result", result}}), true,
                                          tellResult(EVT_CLUB_MINIGAME_RESULT_SCUESS));
}

void MiniGameSystem::requestClubGameBuyTimes(std::string_view type, Done callback) {
  _miniGameService->requestClubGameBuyTimes(Value::map({{"game", getGameByType(type)->getId()}}), true,
                                            onSuccess([this, callback] {
                                              callback();
                                              dispatch(Event(EVT_CLUB_MINIGAME_BUYTIMES_SCUESS));
                                            }));
}

void MiniGameSystem::requestClubGameCustom(const std::string& gameId, Value params, ResponseCallback callback) {
  // Adds the game's id, so callers needn't put it into their parameters. The callback gets the
  // whole response, failures included.
  _miniGameService->requestClubGameCustom(params.set("game", gameId), true, std::move(callback));
}

void MiniGameSystem::requestClubGameInfo(const std::string& gameId, Done callback) {
  _miniGameService->getClubGameInfo(Value::map({{"game", gameId}}), false,
                                    onSuccess([this, gameId, callback](const Value& state) {
                                      // The answer is the state of a single game. It is wrapped
                                      // under the game's id because synchronize takes a map of
                                      // games, as it does for `player.clubGames` in syncDiff.
                                      _clubGames.synchronize(Value::map({{gameId, state}}));
                                      callback();
                                    }));
}

void MiniGameSystem::requestClubGameRankData(std::string_view type, int64_t from, int64_t to, Done callback) {
  BasicClubGame* game = getGameByType(type);
  _miniGameService->requestClubGameRankData(Value::map({{"game", game->getId()}, {"from", from}, {"to", to}}), true,
                                            onSuccess([game, callback](const Value& page) {
                                              game->getRankList().synchronize(page);
                                              callback();
                                            }));
}

void MiniGameSystem::tryEnterClubGameRank(std::string_view type) {
  // The popup opens only once the first page has arrived, so it has ranks to show. The type is
  // copied into a string because the view's characters may be gone by the time the answer comes.
  requestClubGameRankData(type, 1, MiniGameRank::kPageSize, [this, type = std::string(type)] {
    dispatch(PopupEvent("MiniGameRankView", Value::map({{"type", type}, {"evn", MiniGameEvn::kClub}})));
  });
}

void MiniGameSystem::offerClubPlay(const BasicClubGame& game) {
  if (game.getBuyTimes() <= 0) return ui::toast(*this, "MiniPlane_Ticket_Unenough");
  // The price is that of the next purchase: with getExtraTimes() at 2, the cost of number 3 is
  // asked for. Nothing is bought here; requestClubGameBuyTimes does that.
  const Value cost =
      Value::map({{"id", game.getBuyCostItemId()}, {"amount", game.getCostBuyTimes(game.getExtraTimes() + 1)}});
  dispatch(PopupEvent("ClubGameBuyTimesView", Value::map({{"costData", cost}, {"gameType", game.getGameType()}})));
}

// ---- points of the campaign

void MiniGameSystem::onStagePoint(const Event& event) { tryEnterByStage(event.getData()["pointId"].asText()); }

void MiniGameSystem::tryEnterByStage(const std::string& stagePointId) {
  if (!mayBegin()) return;
  // The key `MiniGameConfig` marks a plane war, and everything else goes to the breakout. A point
  // without settings opens nothing, since both systems return on an empty config.
  if (ConfigReader::getDataByNameIdAndKey("StagePoint", stagePointId, "PointGameConfig").has("MiniGameConfig"))
    _planeWarSystem->tryEnterByStage(stagePointId);
  else
    _breakoutSystem->tryEnterByStage(stagePointId);
}

// The kind of game isn't looked at: each campaign run goes through BreakoutService. The `pointId`
// sent here is the stage point's id, whereas in the data of the views `pointId` is the `point` of
// the settings.
void MiniGameSystem::requestStageGameBegin(const std::string& stagePointId, ResponseCallback callback) {
  BreakoutService* service = _breakoutSystem->getBreakoutService();
  service->requestBegin(Value::map({{"pointId", stagePointId}}), true, std::move(callback));
}

void MiniGameSystem::requestStageGameFinish(const std::string& stagePointId, const Value& result,
                                            ResponseCallback callback) {
  BreakoutService* service = _breakoutSystem->getBreakoutService();
  service->requestFinish(Value::map({{"pointId", stagePointId}, {"result", result}}), true, std::move(callback));
}

// ---- the player

bool MiniGameSystem::hasRedPoint() {
  // Only unclaimed score rewards of these two events count here. Club membership is tested before
  // the plane war's tasks and scores, so the club's data isn't read for a player without a club.
  for (const std::string_view type : {MiniGameType::kPlaneWar, MiniGameType::kProposal})
    if (const MiniGameActivity* activity = getActivityByGameType(type); activity && activity->hasRewardRedPoint())
      return true;
  return _clubSystem->getHasJoinClub() && _planeWarSystem->hasRedPointByReward();
}

// Any part other than `player.clubGames` is taken for the plane war's tasks, so a further part
// needs a branch of its own here.
void MiniGameSystem::syncDiff(std::string_view part, const Value& data) {
  if (part == "player.clubGames")
    _clubGames.synchronize(data);
  else
    _planeWarSystem->getPlaneClubGameTaskListOj().updateTasks(data);
}

// The part is ignored, so every deletion is applied to the club's games.
void MiniGameSystem::syncDel(std::string_view, const Value& data) { _clubGames.del(data); }
