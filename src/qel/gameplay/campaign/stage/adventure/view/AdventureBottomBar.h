#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class AdventureStage;
class AdventureSystem;
class BagSystem;

// The adventure's own bottom: the box with its filling in the middle, back and fast reward left of it, the friends and
// the challenge right of it.
class AdventureBottomBar : public BaseWidget {
 public:
  struct Options {
    Callback<void()> onBack;
    // Its buttons rest meanwhile.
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
  // Or tells why not.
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
