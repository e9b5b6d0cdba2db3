#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "foundation/Callback.h"
#include "foundation/Value.h"
#include "qel/battle/interactor/BattleDirector.h"
#include "qel/battle/session/DualPlayerBattleSession.h"
#include "qel/battle/view/BattleDelegate.h"
#include "qel/utils/loading/LoadingTask.h"

// One of the buttons over the battle.
struct BattleButtonState {
  bool enabled = false, inVisible = false, locked = false;
  std::string tips;      // why the auto button won't do it; empty when it does
  std::string waitTips;  // the skip button's text key, until it may be used
  int waitTime = 0;      // seconds until then
};

// What a game mode opens the battle scene with:
//
//   auto battle = make<BattleSceneData>();
//   battle->session = session;                       // built; or `battleRecords` for a replay
//   battle->delegate = make<MyDelegate>(...);
//   dispatch(SceneEvent(EVT_SWITCH_SCENE, "battleScene", {}, battle->toValue()));
struct BattleSceneData : Object {
  // A battle that is fought now, and who drives it; without a director it runs on this device alone.
  Ref<DualPlayerBattleSession> session;
  Ref<BattleDirector> director;
  // Or a replay.
  Value battleRecords;
  Ref<BattleDelegate> delegate;

  // Whose side is shown as the own one; "": side A's.
  std::string mainPlayerId;
  bool isAuto = false;
  std::string background;  // id of a "Background" record
  std::string music;
  bool hasNoMusic = false;
  // Health bars over the heads: 1 when hurt or aimed at, 2 always, 3 with the number.
  int roleBarMode = 2;
  bool enemyEnergyVisible = false;
  // Two own turns without an action switch automatic play on.
  bool changeModeByTurnbasedTimedout = false;

  std::string initSpeed = "S1";
  std::vector<std::string> speedLevels = {"S1", "S2", "S3"};
  BattleButtonState autoButton, skipButton, speedButton, pauseButton;
  bool showOtherTarget = false;

  // Stories come at `onReadyEvent`: nothing is shown before them, and the fight is announced after them.
  bool beginsWithStories = false;
  // The banner at the start: {`animName`, `nameStr`, `factorStr`}.
  Value stageInfo;
  // Star conditions to watch: a list of {`text`, `done`}.
  Value conditions;
  // For the mode's own battle screen.
  std::string mainView = "battlePlayer";
  Value viewData;
  std::vector<std::string> loadingList;
  std::string soulLoadingType = "6v6";
  bool skipLoading = false;
  LoadingTask::CustomTaskCreator customTaskCreator;

  // Speeds and skipping as the "BattleConfig" record offers them; "S5" needs the feature "Speed_Battle".
  void setupButtons(const Value& battleConfig, bool isTopSpeedUnlocked = true);
  // The level to start with; one that isn't offered becomes the lowest.
  void setSpeed(const std::string& level);

  bool isReplay() const { return !session; }
  Value toValue() { return Value::map({{"battle", Ref<BattleSceneData>(this)}}); }
  static BattleSceneData* of(const Value& data) { return data["battle"].asObject<BattleSceneData>(); }
};
