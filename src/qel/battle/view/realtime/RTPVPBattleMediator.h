#pragma once

#include "qel/battle/view/BattleMainMediator.h"

class RTPVPBattleDirector;
class RTPVPController;

// A battle against another player, now: nobody can pause, skip or speed it up, only give up.
class RTPVPBattleMediator : public BattleMainMediator {
 public:
  void onRegister() override;
  // Asks whether to surrender; the fight goes on meanwhile.
  void onPause() override;
  bool canPause() const override { return false; }
  void onSkip() override {}

 protected:
  void newWidgets() override;

 private:
  RTPVPBattleDirector* getRealTimeDirector() const;
  void onSpeedUp(const Event& event);
  void onStopTick(const Event&) { _wasSilent = true; }
  void addEmojiBar();
  void onEmoji(const Event& event);
  void onResult(const Event& event);
  void onAnswered(const Value& answer);
  void showNetDelay();

  Inject<RTPVPController> _controller{this};
  bool _isAsking = false;
  bool _wasSilent = false;  // the fight stood still for want of frames since the delay was last shown
};
