#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ArenaEmbattle;
class ArenaPrizes;
class ArenaSystem;
class DevelopSystem;

// The strip above the rivals: the player's head, rank and daily rewards, and when the season ends.
class ArenaStandingWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // Shows the present values, with an entrance the first time.
  void refreshView() override;
  // Shows a bubble with the way to the next rank reward, which takes turns with one about worship.
  void refreshRankBubble();

 protected:
  void userInject() override;

 private:
  void enter();
  void showHead();
  void showTime();
  void showWorshipBubble();
  void showBubble(const std::string& text, Callback<void()> next);
  void onClickRecommend();

  Inject<ArenaEmbattle> _embattle{this};
  Inject<ArenaPrizes> _prizes{this};
  Inject<ArenaSystem> _arenaSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  bool _hasEntered = false;
};
