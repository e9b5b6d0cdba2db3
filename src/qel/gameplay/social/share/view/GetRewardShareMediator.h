#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ButtonWidget;
class Clip;

// Shows the diamonds that the player was given, {`amount`}, with a button to tell others. Closes with {`response`}.
class GetRewardShareMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 protected:
  void onDispose() override;

 private:
  void playReward(const Value& amount);
  void placeButton(Clip* clip, ButtonWidget* button, float x);
  void onClickOk();

  ButtonWidget *_ok = nullptr, *_share = nullptr;
};
