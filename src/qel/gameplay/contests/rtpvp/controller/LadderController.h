#pragma once

#include "qel/gameplay/contests/rtpvp/model/LadderBanpick.h"
#include "qel/gameplay/contests/rtpvp/service/LadderService.h"
#include "vosk/Facade.h"

class LadderMatchSystem;

// Leads a confirmed match to the battle server and through the picks, until the team-up screen takes over. If the match
// or the connection ends before, it has the result shown.
class LadderController : public Facade<LadderService> {
 public:
  // Connects to the battle server. Once the connection stands, `connectSucc` joins the match's room.
  void enterRTPVP(const std::string& battleServerIP, int battleServerPort, std::string roomId, Value battleData);
  void connectSucc();
  // Disconnects from the battle server, because the match is over or won't take place.
  void abort();
  // Called by the team-up screen, which leads the match from then on.
  void handOver() { _stage = Stage::kIdle; }
  // True from `enterRTPVP` until the match ends or is handed over.
  bool isLeading() const { return _stage != Stage::kIdle; }

  // Returns the picks of the last match, or null before the first one.
  LadderBanpick* getModel() const { return _model.get(); }
  // Returns the rids of the players who have sent their team.
  const Value& getReadyPlayers() const { return _readyPlayers; }
  // Returns the push that begins the battle if it came before the team-up screen was open, otherwise `Value()`. Forgets
  // the push.
  Value takeBattle() { return std::exchange(_battle, {}); }
  void bankpickStart(const Event& event);
  void onClickHero(const std::string& heroId) { getService()->pick(heroId); }
  // Picks a random free hero if it is the player's turn.
  void mockClick();
  void ready(const Value& teamData) { getService()->ready(teamData); }
  // Sends the player's picks as the team, in the order of picking and without substitutes.
  void mockTeamUp();
  void teamupStart(const Event&) { mockTeamUp(); }

  void requestPickTime(ResponseCallback done) { getService()->requestPickTime(std::move(done)); }
  void requestEmbattleTime(ResponseCallback done) { getService()->requestEmbattleTime(std::move(done)); }
  void requestPickStatus(ResponseCallback done) { getService()->requestPickStatus(std::move(done)); }

  // Returns the data that open the ladder's scene: {`heros`, `background`, `maxHeroNumber`, `maxSubNum`,
  // `battleField`}.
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
