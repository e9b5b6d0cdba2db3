#pragma once

#include "qel/assets/popups/BaseRewardBoxMediator.h"

// What is in a prize box: {`rewards`, `text`, `title`, `isTaken`}.
class BoxPreviewMediator : public BaseRewardBoxMediator {
 public:
  void setupView(const Value& data) override {
    BaseRewardBoxMediator::setupView(data);
    addRewardIcons(data["rewards"]);
    setDescription(data["text"].text());
    _sureBtn->setVisible(!data["isTaken"].isOn());
    _hasReceivedImg->setVisible(data["isTaken"].isOn());
  }
};
