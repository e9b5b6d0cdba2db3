#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class BattleGate;
class ChatSystem;
class DateBattle;

// Counts down while the player's challenge waits. As long as it is up, no battle or mini-game can begin.
class DateBattleToastWidget : public BaseWidget {
 public:
  explicit DateBattleToastWidget(Node* node, const Options& = {});
  ~DateBattleToastWidget() override;
  static Ref<Node> createWidgetNode();
  // Until the player's own challenge runs out.
  static int64_t getSecondsLeft(const DateBattle& dates);

  // It hangs in the middle of the upper edge, or further right to leave this much of it free.
  void keepRightOf(float windowX);
  // Nobody came: says so and closes.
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
