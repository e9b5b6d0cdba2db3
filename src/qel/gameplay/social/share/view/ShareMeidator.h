#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class DevelopSystem;
class ShareBottomBar;

// The screen from which the player shares a picture with their name, level and server. Takes {`shareId`}.
class ShareMeidator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;

 private:
  void showPlayer();

  Inject<DevelopSystem> _developSystem{this};
  ShareBottomBar* _bar = nullptr;
};
