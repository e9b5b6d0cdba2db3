#pragma once

#include "qel/assets/widgets/BaseWidget.h"

struct LayoutFrame;

// The player kept or shared a picture of the screen; whoever rewards that asks the server: {`shareId`, `shareData`}.
DEFINE_EVENT(EVT_PICTURE_SHARED);

// The bar along the bottom of the share screen.
class ShareBottomBar : public BaseWidget {
 public:
  explicit ShareBottomBar(Node* node, const Options& = {});
  // {`shareId`, `shareData`}
  void setupView(const Value& data) override { _data = data; }
  void adjustLayout(const LayoutFrame& frame);

 protected:
  void userInject() override;

 private:
  void onClickSave();
  Value _data;
};
