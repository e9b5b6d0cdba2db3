#pragma once

#include <string>

#include "foundation/Callback.h"
#include "foundation/Ref.h"

class BattleMainMediator;
struct FinishRecord;

// The game mode that opened a battle: it hears how the battle goes and says what comes afterwards. Each mode
// overrides what it needs; the rest leads the player on by itself.
class BattleDelegate : public Object {
 public:
  // The fight is decided, its end not yet shown: time to tell the server. Not in replays.
  virtual void onGainFinishData(BattleMainMediator& /*sender*/, const FinishRecord&) {}
  // All has been shown: time for the result.
  virtual void onBattleFinished(BattleMainMediator& sender, const FinishRecord&) { onLeavingBattle(sender); }

  // The player wants to leave a running battle. Answer when it is clear: (true) ends the scene,
  // (true, true) gives the fight up and waits for its regular end.
  using LeaveAnswer = Callback<void(bool isLeaving, bool isGivingUp)>;
  virtual void tryLeaving(BattleMainMediator& /*sender*/, LeaveAnswer answer) { answer(true, false); }
  // The player has left; by default back to the home screen.
  virtual void onLeavingBattle(BattleMainMediator& sender);

  // False: the scene opens its own pause popup.
  virtual bool onPauseBattle(BattleMainMediator& /*sender*/, const Callback<void()>& /*goOn*/,
                             const Callback<void()>& /*leave*/) {
    return false;
  }
  // The skip button of a replay.
  virtual void onSkipBattle(BattleMainMediator& sender) { onLeavingBattle(sender); }
  virtual void onChangeSpeedLevel(BattleMainMediator& /*sender*/, const std::string& /*level*/) {}
  virtual void onAMStateChanged(BattleMainMediator& /*sender*/, bool /*isAuto*/) {}
  // Whether the combo effect is new to the player, who then sees its banner.
  virtual bool onComboEffect(BattleMainMediator& /*sender*/, const std::string& /*ruleId*/) { return false; }
  // The main player's wave stands.
  virtual void onReadyEvent(BattleMainMediator& /*sender*/) {}

  // Tournament replays only: the numbers of both teams were shown.
  virtual void showResult(BattleMainMediator& sender) { onLeavingBattle(sender); }

  // Practice battles only: begin anew, or call the function to go on; the auto button was touched without effect.
  virtual void onRestart(BattleMainMediator& /*sender*/, const Callback<void()>& resume) { resume(); }
  virtual void onAMInVisibleChanged(BattleMainMediator& /*sender*/, bool /*isAuto*/) {}
};
