#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/trade/shop/mintage/MintageActivity.h"

class ActivitySystem;
class Clip;

// The mint's cat, with its counter, its bubble, and the coins that it lets rain once a day.
class LuckyCatWidget : public BaseWidget {
 public:
  struct Options {
    Ref<MintageActivity> activity;
    // Above the top bar.
    Node* rainPlace;
  };

  LuckyCatWidget(Node* node, const Options& options)
      : BaseWidget(node), _activity(options.activity), _rainPlace(options.rainPlace) {}

  // The counter at rest, and the button.
  void refreshView() override;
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
