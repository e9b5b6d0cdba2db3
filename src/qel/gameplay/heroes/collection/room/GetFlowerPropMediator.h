#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class SystemKeeper;

// A flower prop has come: {`code`: its item id}. A tap beside it counts only once it has been shown off.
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
