#pragma once

#include <map>
#include <optional>

#include "engine/stage/Scheduler.h"
#include "qel/gameplay/contests/rtpvp/model/LadderTeam.h"
#include "qel/gameplay/contests/rtpvp/view/RTPVPMediator.h"
#include "qel/gameplay/heroes/team/view/EmbattleHero.h"

class EmbattleDrag;
class LadderController;
class LadderMatchSystem;
class TeamHeroListWidget;
class TeamMatrixWidget;

// The team-up of a ladder match: half a minute to place the picked heroes. The line-up is sent once, by the player or
// when the time is up, and the battle takes this screen's place.
class LadderEmbattleMediator : public RTPVPMediator {
 public:
  LadderEmbattleMediator() { _battleType = kRTBattleType::LadderPvp; }

  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;
  // `data` holds {`maxHeroNumber`: a list, `maxSubNum`, `battleField`}.
  void enterWithData(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;

 protected:
  void onDispose() override;
  void battleMatch(const Ref<RTPVPBattleSession>& session, std::string_view bgId) override;
  void battleShowResult(const Value& resultData) override;

 private:
  void mapListeners();
  void buildStripAndField();
  void createSurrenderButton();
  void setupHeadLayer();
  void refreshRivalStatus(const Value& readyPlayers);
  // Called when the line-up may have changed. Shows field, strip, rule line and arrows as the line-up has them.
  void resetView();
  void refreshRulePanel();
  void refreshArrow();
  void moveTableViewByDirection(float direction);
  // Shows, in the dragged hero's cell of the strip, the hero who would be replaced.
  void previewSwap(const std::string& heroId, const std::string& replacedId);

  void createTimer();
  void tick();
  void drawSeconds(int seconds);
  void requestEmbattleTime();
  // Sends the line-up. Later calls do nothing.
  void enterBattle();
  void showConnectErrorAlert();

  void onClickBattle();
  void onClickEmbattle();
  void onClickLeft() { moveTableViewByDirection(1); }
  void onClickRight() { moveTableViewByDirection(-1); }
  void onHeroIconTouchEvent(const std::string& heroId, Node* sender, TouchEventType type);
  void onFloorTouchEvent(TeamPlace place, Node* sender, TouchEventType type, bool isFix);
  void onEmbattleReadyCallback(const Event& event) { refreshRivalStatus(event.getData()["ready"]); }
  void onBattleResultCallback(const Event& event) { battleShowResult(event.getData()["resultData"]); }
  void onResumed();
  void homeResign() { _wasInactive = true; }
  void homeReturn();

  Inject<LadderController> _ladderController{this};
  Inject<LadderMatchSystem> _ladderMatchSystem{this};
  LadderTeam _team;
  std::map<std::string, EmbattleHero, std::less<>> _heroes;
  TeamHeroListWidget* _strip = nullptr;
  TeamMatrixWidget* _field = nullptr;
  EmbattleDrag* _drag = nullptr;
  bool _isReady = false, _hasResult = false, _wasInactive = false, _isStripMoving = false;

  Ref<ScheduledTask> _timer;
  int _secondToShow = LadderProtocol::kTeamupSeconds;
  // The seconds of the team-up that have passed, as the server has told. The next tick takes them over.
  std::optional<double> _passTime;
  // Ticks since the countdown has reached 0; std::nullopt before.
  std::optional<int> _waitCount;
};
