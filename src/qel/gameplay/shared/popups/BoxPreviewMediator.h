#pragma once

#include "qel/assets/popups/BaseRewardBoxMediator.h"

// Shows what a prize box holds. Opens with {`rewards`, `text`, `title`, `isTaken`: true if the player has already taken
// them}.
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
