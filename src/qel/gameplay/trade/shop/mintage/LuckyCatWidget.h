#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/trade/shop/mintage/MintageActivity.h"

class ActivitySystem;
class Clip;

// The cat of the mint. It has a counter of spent coins and a speech bubble, and once a day it lets coins rain.
class LuckyCatWidget : public BaseWidget {
 public:
  struct Options {
    Ref<MintageActivity> activity;
    // The node in which the coins rain, in front of the top bar.
    Node* rainPlace;
  };

  LuckyCatWidget(Node* node, const Options& options)
      : BaseWidget(node), _activity(options.activity), _rainPlace(options.rainPlace) {}

  // Updates the counter and the button.
  void refreshView() override;
  // Called when the server has granted the coins. Calls back when the rain has ended.
  void letCoinsRain(Callback<void()> onEnd);

 protected:
  void userInject() override;

 private:
  void startAnimations();
  void startBubble();
  void showNextSaying();
  void setCatNum();
  void refreshCatButton();
  void onClickCat();
  std::string describe(std::string_view textKey) const;

  Inject<ActivitySystem> _activitySystem{this};

  Ref<MintageActivity> _activity;
  Node* _rainPlace;
  Clip *_counter = nullptr, *_rain = nullptr, *_light = nullptr;
  Callback<void()> _onRainEnd;
  int _saying = 0;
};
