#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/arena/ArenaEvents.h"
#include "qel/gameplay/contests/arena/controller/ArenaSystem.h"
#include "qel/gameplay/contests/arena/service/ArenaService.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

Value noArenaParameters() { return Value::map({{"key", "value"}}); }

}  // namespace

void ArenaSystem::requestArenaData(const Value& state, Callback<void()> callFunc, Callback<void()> onRefused) {
  const auto refused = [onRefused](int) {
    if (onRefused) onRefused();
  };
  _service->requestArenaData(state ? Value::map({{"state", state}}) : Value::map(), true,
                             whenSynced([callFunc](const Value&) { callFunc(); }, refused));
}

void ArenaSystem::requestGetMyRank(Callback<void()> callFunc) {
  _service->requestGetMyRank(noArenaParameters(), true, whenSynced([callFunc](const Value&) { callFunc(); }));
}

void ArenaSystem::requestRefreshPlayer() {
  _service->requestRefreshPlayer(noArenaParameters(), true, whenSynced([this](const Value&) {
                                   dispatch(Event(EVT_ARENA_REFRESHENERY, Value::map({{"keepOppoPos", true}})));
                                   dispatch(ShowTipEvent(Strings::get("Arean_Text87")));
                                 }));
}

void ArenaSystem::requestArenaWipe(int64_t rank, Value report) {
  _service->requestArenaWipe(Value::map({{"rival", rank}}), true, whenSynced([this, report](const Value& data) {
                               dispatch(Event(EVT_ARENA_CHALLANGE));
                               dispatch(PopupEvent("ArenaWipeView", Value(report).set("times", data["times"])));
                             }));
}

void ArenaSystem::requestArenaWorship(const ArenaOppoRecord& rival) {
  const Value params = Value::map({{"rank", rival.rank}, {"rid", rival.rid}});
  _service->requestArenaWorship(
      params, true, whenSynced([this, rid = rival.rid](const Value& data) {
        _arena.addWorship(rid, data);
        if (const Value& gold = data["rewards"][0])
          dispatch(ShowTipEvent(Strings::get("Arena_Rank_Worship_Succ", {{"num", gold["amount"]}})));
        dispatch(Event(EVT_ARENA_WORSHIP_SUCC, Value::map({{"rid", rid}})));
        if (data["helpHero"]) dispatch(PopupEvent("ArenaWorshipResultView", data["helpHero"], {}, 204));
      }));
}

void ArenaSystem::requestBuyChallengeTimes(int64_t buyNum, Callback<void()> callBack) {
  _service->requestBuyChallengeTimes(Value::map({{"buyNum", buyNum}}), true, whenSynced([=, this](const Value&) {
                                       dispatch(Event(EVT_ARENA_BUYCHALLANGETIME));
                                       if (callBack) callBack();
                                     }));
}

void ArenaSystem::requestChangeDeclare(const std::string& text) {
  _service->requestChangeDeclare(Value::map({{"declareText", text}}), true, whenSynced([=, this](const Value&) {
                                   for (ArenaOppoRecord& rival : getChallengeRecord().enemyList)
                                     if (isOwn(rival.rid)) rival.declareText = text;
                                   dispatch(Event(EVT_ARENA_CHANGEDECLARE));
                                   dispatch(ShowTipEvent(Strings::get("Arean_Text131")));
                                 }));
}

void ArenaSystem::requestSetTipState(bool wantsTip) {
  _service->requestSetTipState(Value::map({{"state", wantsTip ? 1 : 0}}), true,
                               whenSynced([this](const Value&) { dispatch(Event(EVT_ARENA_SETTIPSTATE)); }));
}

void ArenaSystem::requestOffTip() {
  _service->requestOffTip(noArenaParameters(), true, whenSynced([this](const Value&) { _arena.clearTip(); }));
}

void ArenaSystem::requestChangePlayerImage(const std::string& headImg) {
  _service->requestChangePlayerImage(Value::map({{"headImg", headImg}}), true,
                                     whenSynced([this](const Value&) { dispatch(Event(EVT_ARENA_CHOOSE_HEAD_SUCC)); }));
}

void ArenaSystem::requestGetReward(ArenaRewardType type, int64_t threshold) {
  const ResponseCallback answered = whenSynced([=, this](const Value& data) {
    dispatch(Event(EVT_ARENA_GETREWARDSUCC, Value::map({{"response", data["rewards"]}, {"viewType", type}})));
    if (type == ArenaRewardType::kScore) saveGuideStep("arenaGuide");
  });
  if (type == ArenaRewardType::kScore)
    _service->requestGetScoreReward(Value::map({{"score", threshold}}), true, answered);
  else
    _service->requestGetRankReward(Value::map({{"rank", threshold}}), true, answered);
}

void ArenaSystem::requestGetAllScoreReward(ArenaRewardType type) {
  _service->requestGetAllScoreReward(Value::map({{"rewardtype", type}}), true, whenSynced([=, this](const Value& data) {
                                       dispatch(Event(EVT_ARENA_GETALLSCOREREWARDSUCC,
                                                      Value::map({{"response", data["rewards"]}, {"viewType", type}})));
                                     }));
}

void ArenaSystem::requestGetSeasonReward() {
  _service->requestGetSeasonReward(Value::map(), true, whenSynced([this](const Value& data) {
                                     dispatch(Event(EVT_ARENA_GETSEASONREWARD, Value::map({{"response", data}})));
                                   }));
}

void ArenaSystem::requestArenaReport(Callback<void()> callFunc) {
  _service->requestArenaReport(noArenaParameters(), true, whenSynced([=, this](const Value& data) {
                                 _arena.getArenaReport().synchronize(data);
                                 callFunc();
                               }));
}

void ArenaSystem::requestGiveThumbsUp(const std::string& reportId) {
  _service->requestGiveThumbsUp(Value::map({{"reportId", reportId}}), true, whenSynced([this](const Value& data) {
                                  _arena.getArenaReport().updateHearts(data);
                                  dispatch(Event(EVT_ARENA_REPORTISLIKED));
                                }));
}
