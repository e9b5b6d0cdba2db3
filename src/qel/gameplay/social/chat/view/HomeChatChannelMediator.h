#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The popup in which the player chooses the channels that a screen's chat ticker shows. Takes {channel id: whether it
// is shown}, and dispatches the new choice as EVT_CHAT_CHOOSE_CHAT_CHANNEL.
class HomeChatChannelMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& rules) override;

 private:
  void onClickConfirm();
};
