#pragma once

#include "qel/assets/widgets/BaseWidget.h"

struct LayoutFrame;

// The player has saved a picture of the screen: {`shareId`, `shareData`}. The feature that rewards this asks the
// server.
DEFINE_EVENT(EVT_PICTURE_SHARED);

// The bar along the bottom of the share screen, with a button that saves a picture.
class ShareBottomBar : public BaseWidget {
 public:
  explicit ShareBottomBar(Node* node, const Options& = {});
  // Takes {`shareId`, `shareData`}.
  void setupView(const Value& data) override { _data = data; }
  void adjustLayout(const LayoutFrame& frame);

 protected:
  void userInject() override;

 private:
  void onClickSave();
  Value _data;
};
