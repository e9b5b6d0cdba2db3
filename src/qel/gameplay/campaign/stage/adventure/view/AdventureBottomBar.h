#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class AdventureStage;
class AdventureSystem;
class BagSystem;

// The bar at the bottom of the adventure: in the middle the box and how full it is, left of it "back" and the fast
// reward, right of it the friends and the challenge.
class AdventureBottomBar : public BaseWidget {
 public:
  struct Options {
    Callback<void()> onBack;
    // Returns true while the bar's buttons mustn't react.
    Callback<bool()> isBusy;
  };
  AdventureBottomBar(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  void refreshView() override;
  void setupClickEnvs();
  Node* getBox() { return child("btn_box"); }

 protected:
  void userInject() override;

 private:
  void wire(std::string_view path, void (AdventureBottomBar::*onClick)());
  void addBoxAnim();
  void showFilling();
  bool isFirstFree(std::string_view recordId, std::string_view priceList) const;
  // Returns true if the box has begun to fill. If not, tells the player so.
  bool hasOutput();

  void onClickBack() { _options.onBack(); }
  void onClickBox();
  void onClickFastReward();
  void onClickCall();
  void onClickChallenge();

  Inject<AdventureSystem> _adventureSystem{this};
  Inject<BagSystem> _bagSystem{this};
  Options _options;
  int _boxQuality = 0;
};
