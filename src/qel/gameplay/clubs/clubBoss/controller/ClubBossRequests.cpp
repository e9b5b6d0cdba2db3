/*
 * Sends the player's club boss actions to the server and brings the answers back into `_clubBoss`,
 * the state that the rest of the class reads. Where an answer changes that state, it is synced
 * before the caller's callback runs, so the callback can read the new values. Leaderboards and the
 * members' progress are handed to the caller without being stored. A boss that turns out to have
 * fallen leads to a second request, `requestEnter`, which loads everything anew.
 */
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/service/ClubService.h"
#include "qel/gameplay/clubs/clubBoss/ClubBossEvents.h"
#include "qel/gameplay/clubs/clubBoss/controller/ClubBossSystem.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/heroes/hero/team/TeamEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

// Replaces the whole state, so the data must be complete: a field that they lack falls back to its
// default. `requestEnter` and the quiet `fetchState` both end here.
void ClubBossSystem::takeState(const Value& data) {
  _clubBoss.initSync(data);
  dispatch(Event(EVT_CLUBBOSS_GETDATA_SUCC, Value::map()));
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void ClubBossSystem::requestEnter(Done callback) {
  _service->requestBossEnter({}, true, onSuccess([this, callback](const Value& data) {
                               takeState(data);
                               callback();
                             }));
}

void ClubBossSystem::requestPointInfo(const std::string& pointId, Answered callback) {
  // `wasPassed` is read when the request is sent, not when the answer comes. A push in between
  // could already have added the boss to the passed ones, and the fall would then look like old
  // news.
  const auto onAnswer = [=, this, wasPassed = getPassedPoints().contains(pointId)](const Value& data) {
    // Health of 0 at a boss not yet known as passed means that it has just fallen. The callback
    // then waits for the club's new data, but still gets the answer about the boss.
    if (data["hpPct"].asInt() <= 0 && !wasPassed) return requestEnter([=] { callback(data); });
    refreshCurHpPct(pointId, data["hpPct"].asInt());
    callback(data);
  };
  _service->requestBossPointInfo(Value::map({{"pointId", pointId}}), true, onSuccess(onAnswer));
}

// Shared by the three requests that take rewards. The sync comes first, so that `getAllReward` no
// longer lists what was taken when the callback rebuilds a list.
ResponseCallback ClubBossSystem::takeRewardsThen(Answered callback) {
  return onSuccess([this, callback](const Value& data) {
    _clubBoss.sync(data);
    dispatch(Event(EVT_REDPOINT_REFRESH));
    if (!callback) return;
    callback(data);
    dispatch(Event(EVT_CLUB_PUSHREDPOINT_SUCC));
  });
}

// `index` is sent as it is. It is the same number, from 1, that `getPointReward` puts into the
// reward's key.
void ClubBossSystem::requestPointProgressRewardInfo(const std::string& pointId, int index, Answered callback) {
  _service->requestPointProgressRewardInfo(Value::map({{"pointId", pointId}, {"index", index}}), true,
                                           takeRewardsThen(callback));
}

void ClubBossSystem::requestTakePassReward(const std::string& pointId, Answered callback) {
  _service->requestTakePassReward(Value::map({{"pointId", pointId}}), true, takeRewardsThen(callback));
}

void ClubBossSystem::requestOneKeyTakeReward(Answered callback) {
  _service->requestOneKeyTakeReward(Value::map(), true, takeRewardsThen(callback));
}

void ClubBossSystem::requestGetMembersProgress(Answered callback, int onlyNotFinish) {
  _service->requestGetMembersProgress(Value::map({{"onlyNotFinish", onlyNotFinish}}), true,
                                      onSuccess([callback](const Value& data) { callback(data); }));
}

void ClubBossSystem::requestDamageRank(const std::string& pointId, Answered callback, int64_t begin, int64_t end) {
  _service->requestDamageRank(Value::map({{"pointId", pointId}, {"start", begin}, {"end", end}}), true,
                              onSuccess([callback](const Value& data) { callback(data); }));
}

void ClubBossSystem::requestPointPassRank(const std::string& pointId, Answered callback, int64_t begin, int64_t end) {
  _service->requestPointPassRank(Value::map({{"pointId", pointId}, {"start", begin}, {"end", end}}), true,
                                 onSuccess([callback](const Value& data) { callback(data); }));
}

void ClubBossSystem::requestAddLikeNum(const std::string& rid, const std::string& clubId, Answered callback) {
  _service->requestAddLikeNum(Value::map({{"rid", rid}, {"clubId", clubId}}), true,
                              onSuccess([=, this](const Value& data) {
                                _clubBoss.sync(data);
                                // Comes after the sync, which may replace the leaderboard rows and
                                // would wipe out a like added before. `clubId` isn't needed here,
                                // since `addLike` looks through both clubs.
                                _clubBoss.addLike(rid);
                                callback(data);
                              }));
}

void ClubBossSystem::requestAutoEmbattle(std::string_view teamType, Done callback) {
  // Copies `teamType` into a string, because the text behind the view may be gone when the answer
  // arrives.
  const auto onAnswer = [this, callback, type = std::string(teamType)](const Value& data) {
    // Without a team of this type, the sync and the toast are left out, but the callback and both
    // events still follow.
    if (Team* team = _developSystem->getTeamBook()->getTeam(type)) {
      team->sync(data["team"][type], type);
      ui::toast(*this, "Arean_Text84");
    }
    callback();
    dispatch(Event(EVT_EMBATTLE_SUCC, Value::map({{"teamType", type}, {"response", data}})));
    dispatch(Event(EVT_TEAMCHANGE_SUCC));
  };
  _service->requestAutoEmbattle(Value::map({{"teamId", teamType}}), true, onSuccess(onAnswer));
}

void ClubBossSystem::requestOneKeyClubBossFight(const std::string& pointId) {
  // Takes the whole response instead of using `onSuccess`, since two of the error codes need a
  // reaction of their own. Other errors do nothing here.
  const auto onAnswer = [this, pointId](const Response& answer) {
    if (answer.resCode == GS_CLUBBOSS_TEAM_ERROR) dispatch(Event(EVT_CLUBBOSS_OPEN_BATTLETEAM_SUCC));
    if (answer.resCode == GS_ClubBossKilled) requestEnter();
    if (answer.isSuccess())
      dispatch(
          PopupEvent("ClubBossOneKeyFightResultView", Value::map({{"serverData", answer.data}, {"pointId", pointId}})));
  };
  _service->requestOneKeyClubBossFight(Value::map({{"pointId", pointId}}), true, whileAlive(onAnswer));
}
