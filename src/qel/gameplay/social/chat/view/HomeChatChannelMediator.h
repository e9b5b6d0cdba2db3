#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Which channels the ticker shows. Takes a rule set, and tells the new one by EVT_CHAT_CHOOSE_CHAT_CHANNEL.
class HomeChatChannelMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& rules) override;

 private:
  void onClickConfirm();
};
