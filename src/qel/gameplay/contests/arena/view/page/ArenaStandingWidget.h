#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ArenaEmbattle;
class ArenaPrizes;
class ArenaSystem;
class DevelopSystem;

// The strip over the rivals: the player's head, rank and daily rewards, and when the season ends.
class ArenaStandingWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // The first time it comes in.
  void refreshView() override;
  // The way to the next rank reward and the word on worship take turns.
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
