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

// The state of one of the buttons over the battle.
struct BattleButtonState {
  bool enabled = false, inVisible = false, locked = false;
  std::string tips;      // why automatic play isn't available; empty if it is
  std::string waitTips;  // the text key of the skip button's answer until it can be used
  int waitTime = 0;      // seconds until the skip button can be used
};

// What a game mode gives the battle scene when it opens it:
//
//   auto battle = make<BattleSceneData>();
//   battle->session = session;                       // after `buildAll`; for a replay, set `battleRecords` instead
//   battle->delegate = make<MyDelegate>(...);
//   dispatch(SceneEvent(EVT_SWITCH_SCENE, "battleScene", {}, battle->toValue()));
struct BattleSceneData : Object {
  // The battle that is fought now, and who runs it. Without a director, it runs on this device alone.
  Ref<DualPlayerBattleSession> session;
  Ref<BattleDirector> director;
  // The stored records of a replay, which has no session.
  Value battleRecords;
  Ref<BattleDelegate> delegate;

  // The id of the player whose side is shown as the player's own; "" for the player of side A.
  std::string mainPlayerId;
  bool isAuto = false;
  std::string background;  // id of a "Background" record
  std::string music;
  bool hasNoMusic = false;
  // When health bars are shown over the fighters: 1 while a fighter is hurt or aimed at, 2 always, 3 always and with
  // the health as a number.
  int roleBarMode = 2;
  bool enemyEnergyVisible = false;
  // Whether automatic play begins when the player has let two of their turns in a row pass.
  bool changeModeByTurnbasedTimedout = false;

  std::string initSpeed = "S1";
  std::vector<std::string> speedLevels = {"S1", "S2", "S3"};
  BattleButtonState autoButton, skipButton, speedButton, pauseButton;
  bool showOtherTarget = false;

  // Whether the battle begins with stories, which `onReadyEvent` shows. Nothing else is shown before them, and the
  // fight is announced after them.
  bool beginsWithStories = false;
  // The banner that names the battle at its start: {`animName`, `nameStr`, `factorStr`}, or `Value()` for none.
  Value stageInfo;
  // The conditions for the stage's stars, which are listed during the battle: a list of {`text`, `done`}.
  Value conditions;
  // The name of the mode's battle screen, and further data for it: `guide`, `beginsDark`, and what the mode's own
  // screen needs.
  std::string mainView = "battlePlayer";
  Value viewData;
  std::vector<std::string> loadingList;
  std::string soulLoadingType = "6v6";
  bool skipLoading = false;
  LoadingTask::CustomTaskCreator customTaskCreator;

  // Sets up the speed and skip buttons as a "BattleConfig" record says. The highest speed, "S5", is offered only if the
  // player has unlocked it.
  void setupButtons(const Value& battleConfig, bool isTopSpeedUnlocked = true);
  // Sets the speed at the start. If the level isn't offered, it is the lowest one.
  void setSpeed(const std::string& level);

  bool isReplay() const { return !session; }
  Value toValue() { return Value::map({{"battle", Ref<BattleSceneData>(this)}}); }
  static BattleSceneData* of(const Value& data) { return data["battle"].asObject<BattleSceneData>(); }
};
