#pragma once

#include "qel/battle/view/BattleMainMediator.h"

class RTPVPBattleDirector;
class RTPVPController;

// A battle against another player in real time. Nobody can pause, skip or speed it up; a player can only surrender.
class RTPVPBattleMediator : public BattleMainMediator {
 public:
  void onRegister() override;
  // Asks the player whether to surrender, while the fight goes on.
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
  bool _wasSilent = false;  // whether frames were missing since the delay was last shown
};
