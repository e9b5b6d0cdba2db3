#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class SystemKeeper;

// A popup that shows off a new flower prop. Opened with {`code`: the item's id}. A tap anywhere closes it, but only
// after the prop has been shown.
class GetFlowerPropMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override;

 private:
  void showAttribute();
  void playRewardClip();
  void onClickGoTo();

  Inject<SystemKeeper> _systemKeeper{this};
  std::string _itemId;
  bool _isClosable = false;
};
