#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/stage/Scheduler.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/battle/core/players/BattleOperation.h"
#include "qel/battle/core/records/BattleRecords.h"
#include "qel/battle/view/hud/BattleClock.h"
#include "qel/utils/KeyBoardResponder.h"

class BattleAnnouncer;
class BattleDelegate;
class BattleDirector;
class BattleEnding;
class BattleGroundLayer;
class BattleInterpreter;
class BattleMenu;
class BattleOpLayer;
class BattleOrders;
class BattlePlayer;
class BattlePlayerController;
class BattleRole;
class BattleTurns;
class BattleViewContext;
class ComboDisplay;
class RoleTip;
class TeamInfoWidget;
struct BattleSceneData;

// The battle screen. It lets the battle's time pass, hands the player's taps to the battle, and leads from the start of
// the fight to the mode's result. What happens in the fight comes from the records alone.
class BattleMainMediator : public QelAreaViewMediator, public PausableScreen {
 public:
  BattleMainMediator();
  ~BattleMainMediator() override;

  void enterWithData(const Value& data) override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType type) override;
  std::string getMusicId() const override;
  // `pushMusic` plays other music until `popMusic` brings back what was playing before.
  void pushMusic(const std::string& id);
  void popMusic();
  // Scales the place and its fighters around the middle of the screen.
  void zoomCamera(float scale, float seconds = 0);

  // ---- the pieces of the scene

  BattleViewContext* getContext() const { return _context.get(); }
  BattleDelegate* getDelegate() const;
  const BattleSceneData& getSceneData() const { return *_data; }
  TeamInfoWidget& getTeamInfoWidget(bool isMine) const { return *_teams[isMine ? 0 : 1]; }
  ComboDisplay& getCombo() const { return *_combo; }
  BattleTurns& getTurns() const { return *_turns; }
  BattleAnnouncer& getAnnouncer() const { return *_announcer; }
  BattleMenu& getBattleMenu() const { return *_menu; }

  // ---- time

  // Pauses the battle until `resume` is called with the same `who`. Several pauses can run at once.
  void pause(std::string_view who);
  void resume(std::string_view who);
  void setTimeScale(double factor);
  // Stops the battle: it takes no further steps, and no end of the fight is shown.
  void stopScheduler();
  // Like `stopScheduler`, but also tells the scene's pieces that the fight is over. The mode isn't told, so the caller
  // has to lead on.
  void finishBattle();
  bool isTurnBased() const { return _isTurnBased; }
  int getFieldCapacity() const { return _capacity; }
  // Lets the clock count down from these seconds. The fight's own limit stays the same.
  void resetCountDown(double seconds) { _clock.resetCountDown(seconds); }
  void pauseCountDown() { _clock.pauseCountDown(); }
  void resumeCountDown() { _clock.resumeCountDown(); }
  // Returns the time of the battle's own clock in ms.
  int64_t getLogicTime() const { return _clock.getLogicTime(); }

  // Sends an order of the player to the battle. The callback hears whether the battle has accepted it, and if not, the
  // reason.
  virtual void sendMessage(Name operation, const OperationArgs& args, OperationCallback answer = {});
  bool isOperationEnabled(Name operation, const OperationArgs& args = {}) const;

  // ---- buttons

  void onPause() override;
  virtual void onSkip();
  // Shows the explanation of a practice stage. Does nothing in other battles.
  virtual void onGuide() {}
  virtual void onSpeedLevelChanged(const std::string& level);
  bool isAuto() const { return _isAuto; }
  virtual void setMainPlayerIsAuto(bool isAuto);

  // ---- what the records tell

  void onRecordsBegan(const RecordsMeta& meta);
  void syncTime(int64_t logicTime, bool isPaused) { _clock.sync(logicTime, isPaused, getFramesMs()); }
  void openFight();
  void onFinish(const FinishRecord& record);
  void showWave(const WaveComingRecord& record);
  void onReady();
  void onRoleEntered(BattleRole& role);
  // Slows the battle down for a moment, so that the player can see the blow that ends the fight.
  void slowDownFinalBlow();
  void onCardsChanged();
  void addGroundEffect(const Ref<Node>& effect, Vec2 worldPoint);

 protected:
  void onDispose() override;
  virtual void newWidgets();
  virtual Ref<TeamInfoWidget> createTeamInfo(Node* node, bool isMine);
  BattleDirector* getDirector() const { return _director.get(); }
  bool isOver() const { return _isOver; }

 private:
  void buildScene();
  void keepPanelsOnTop();
  void beginBattle();
  void onStoriesOver();
  void announceFight();
  void update(double seconds);
  void waitForFrames(int64_t ms);
  void onTouchFieldNode(Node* sender, TouchEventType type);
  void onTouchField(Vec2 point);
  void leave();
  void onAnsweredLeave(bool isLeaving, bool isGivingUp);
  void enableStrategy(bool isEnabled);
  void skipToEnd();
  int64_t getFramesMs() const;
  void closeFight(const FinishRecord& record);

  Ref<BattleSceneData> _data;
  Ref<BattleViewContext> _context;
  Ref<BattleDirector> _director;
  Ref<BattleInterpreter> _interpreter;
  BattlePlayer* _mainPlayer = nullptr;
  std::unique_ptr<BattlePlayerController> _controller;
  Ref<ScheduledTask> _updating;

  BattleGroundLayer* _ground = nullptr;
  BattleOpLayer* _opLayer = nullptr;
  BattleAnnouncer* _announcer = nullptr;
  BattleMenu* _menu = nullptr;
  BattleOrders* _orders = nullptr;
  BattleEnding* _ending = nullptr;
  TeamInfoWidget* _teams[2] = {};
  ComboDisplay* _combo = nullptr;
  BattleTurns* _turns = nullptr;
  Ref<RoleTip> _roleTip;

  bool _isTurnBased = false, _isAuto = false, _isPauseOpen = false, _isOver = false, _isSkipping = false,
       _isFirstWave = true;
  int _capacity = 9, _interval = 50, _danger = 0;
  BattleClock _clock;
  double _restMs = 0;
  bool _hasBegun = false;
  std::vector<std::string> _musicStack;
  int _lastFrame = -1;
  int64_t _waitedMs = 0;  // ms of battle time since the last new frame
};
