#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class BattleGate;
class ChatSystem;
class DateBattle;

// The toast that counts down while the player's own challenge waits. As long as it is shown, no battle, mini-game or
// draw (of heroes, equipment or signets) can begin.
class DateBattleToastWidget : public BaseWidget {
 public:
  explicit DateBattleToastWidget(Node* node, const Options& = {});
  ~DateBattleToastWidget() override;
  static Ref<Node> createWidgetNode();
  // Returns the seconds until the player's own challenge runs out; 0 once it has.
  static int64_t getSecondsLeft(const DateBattle& dates);

  // Places the toast in the middle of the upper edge, or further right if it would cover something left of `windowX`.
  void keepRightOf(float windowX);
  // Tells the player that nobody has accepted the challenge, and closes the toast.
  void runOut();

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void tick();
  void onClickWithdraw();
  void close();

  Inject<BattleGate> _gate{this};
  Inject<ChatSystem> _chatSystem{this};
  bool _isClosed = false;
};
