#pragma once

#include <string>

#include "foundation/Callback.h"
#include "foundation/Ref.h"

class BattleMainMediator;
struct FinishRecord;

// The game mode that has opened a battle. It hears how the battle goes and decides what comes afterwards. Each mode
// overrides what it needs; by default, every end leads to the home screen.
class BattleDelegate : public Object {
 public:
  // Called when the fight is over, before its end is shown, so that the mode can tell the server. Not called in
  // replays.
  virtual void onGainFinishData(BattleMainMediator& /*sender*/, const FinishRecord&) {}
  // Called when the end of the fight has been shown. The mode shows its result.
  virtual void onBattleFinished(BattleMainMediator& sender, const FinishRecord&) { onLeavingBattle(sender); }

  // Called when the player wants to leave a running battle. `answer(true, false)` ends the scene, `answer(true, true)`
  // gives up the fight and waits for its regular end, and `answer(false, false)` goes on.
  using LeaveAnswer = Callback<void(bool isLeaving, bool isGivingUp)>;
  virtual void tryLeaving(BattleMainMediator& /*sender*/, LeaveAnswer answer) { answer(true, false); }
  // Called when the player has left the battle, and by default also at each end of it. Leads to the home screen if the
  // mode doesn't override it.
  virtual void onLeavingBattle(BattleMainMediator& sender);

  // Called when the player pauses the battle. Returns true if the mode shows a pause menu of its own, which then calls
  // `goOn` or `leave`. If it returns false, the scene opens the common one.
  virtual bool onPauseBattle(BattleMainMediator& /*sender*/, const Callback<void()>& /*goOn*/,
                             const Callback<void()>& /*leave*/) {
    return false;
  }
  // Called when the player taps the skip button of a replay.
  virtual void onSkipBattle(BattleMainMediator& sender) { onLeavingBattle(sender); }
  virtual void onChangeSpeedLevel(BattleMainMediator& /*sender*/, const std::string& /*level*/) {}
  virtual void onAMStateChanged(BattleMainMediator& /*sender*/, bool /*isAuto*/) {}
  // Returns true if the combo effect is new to the player. The scene then shows a banner for it.
  virtual bool onComboEffect(BattleMainMediator& /*sender*/, const std::string& /*ruleId*/) { return false; }
  // Called when a wave of the player's own side has entered: at the start, and again for each further wave.
  virtual void onReadyEvent(BattleMainMediator& /*sender*/) {}

  // For replays of the tournament only: called after the scene has compared both players' damage and healing.
  virtual void showResult(BattleMainMediator& sender) { onLeavingBattle(sender); }

  // Called when the player wants to begin a practice battle anew. `resume` goes on with the present battle instead.
  virtual void onRestart(BattleMainMediator& /*sender*/, const Callback<void()>& resume) { resume(); }
  // Called when the player taps the auto button but can't use it.
  virtual void onAMInVisibleChanged(BattleMainMediator& /*sender*/, bool /*isAuto*/) {}
};
