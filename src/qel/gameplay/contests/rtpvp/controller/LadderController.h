#pragma once

#include "qel/gameplay/contests/rtpvp/model/LadderBanpick.h"
#include "qel/gameplay/contests/rtpvp/service/LadderService.h"
#include "vosk/Facade.h"

class LadderMatchSystem;

// Carries a confirmed match to the battle server and through the picks, until the team-up screen takes over. Whatever
// ends it on the way leads to its result.
class LadderController : public Facade<LadderService> {
 public:
  // It joins the room once the connection stands.
  void enterRTPVP(const std::string& battleServerIP, int battleServerPort, std::string roomId, Value battleData);
  void connectSucc();
  // The match won't take place.
  void abort();
  // The team-up screen stands, and sees to the match's end from now on.
  void handOver() { _stage = Stage::kIdle; }
  // Until the match ends or is handed over.
  bool isLeading() const { return _stage != Stage::kIdle; }

  // Of the last match; null before the first.
  LadderBanpick* getModel() const { return _model.get(); }
  // The rids of those who have sent their team.
  const Value& getReadyPlayers() const { return _readyPlayers; }
  // The battle, if it began before the team-up screen stood; once.
  Value takeBattle() { return std::exchange(_battle, {}); }
  void bankpickStart(const Event& event);
  void onClickHero(const std::string& heroId) { getService()->pick(heroId); }
  // Any free hero, if it is the player's turn.
  void mockClick();
  void ready(const Value& teamData) { getService()->ready(teamData); }
  // His picks in their order, without substitutes.
  void mockTeamUp();
  void teamupStart(const Event&) { mockTeamUp(); }

  void requestPickTime(ResponseCallback done) { getService()->requestPickTime(std::move(done)); }
  void requestEmbattleTime(ResponseCallback done) { getService()->requestEmbattleTime(std::move(done)); }
  void requestPickStatus(ResponseCallback done) { getService()->requestPickStatus(std::move(done)); }

  // What the ladder's scene opens with: {`heros`, `background`, `maxHeroNumber`, `maxSubNum`, `battleField`}.
  Value makeTeamUpData() const;

 protected:
  void userInject() override;

 private:
  enum class Stage { kIdle, kConnecting, kJoining, kPicking, kLoading };

  LadderMatchSystem& getMatchSystem() const;
  void onConnected();
  void onResumed();
  void catchUp(const Value& status);
  void onBanpickStart(const Event& event);
  void pickHero(const Event& event);
  void onTeamUpStart();
  void onBattleMatch(const Event& event);
  void onTeamReady(const Event& event) { _readyPlayers = event.getData()["ready"]; }
  void onResult(const Event& event);
  void onNotConnected();
  void onConnectionLost();
  void endWith(const Value& resultData);
  void sendEvent(EventType type, const Value& data) { dispatch(Event(type, data)); }

  Stage _stage = Stage::kIdle;
  std::string _roomId;
  Value _battleData, _readyPlayers, _battle;
  Ref<LadderBanpick> _model;
};
