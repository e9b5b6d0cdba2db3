#pragma once

#include "engine/Geometry.h"
#include "qel/base/view/QelPopupViewMediator.h"

class Node;

// Base of the popups that show what is in a reward box. They take {`title`} and what the subclass needs, which fills
// the popup in `setupView`. Both buttons close it with the `response` `kOK`; if the box is ready, the subclass or
// whoever opened the popup then claims the rewards.
class BaseRewardBoxMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  virtual void setupView(const Value& data);

 protected:
  // Adds an icon for each reward. `offset` moves them from the middle of their place.
  void addRewardIcons(const Value& rewards, Vec2 offset = {});
  void setDescription(std::string_view text);

  Node *_sureBtn = nullptr, *_receiveBtn = nullptr, *_hasReceivedImg = nullptr, *_normalBoxInfo = nullptr;

 private:
  void onClickSure();
};
