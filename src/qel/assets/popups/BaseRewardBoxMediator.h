#pragma once

#include "engine/Geometry.h"
#include "qel/base/view/QelPopupViewMediator.h"

class Node;

// Base of the popups that show what is in a reward box: {`title`}, and what the subclass takes. Both buttons
// close it with `kOK`; whoever opened it claims. A subclass fills it in `setupView`.
class BaseRewardBoxMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  virtual void setupView(const Value& data);

 protected:
  // An icon for each reward, moved by the offset.
  void addRewardIcons(const Value& rewards, Vec2 offset = {});
  void setDescription(std::string_view text);

  Node *_sureBtn = nullptr, *_receiveBtn = nullptr, *_hasReceivedImg = nullptr, *_normalBoxInfo = nullptr;

 private:
  void onClickSure();
};
