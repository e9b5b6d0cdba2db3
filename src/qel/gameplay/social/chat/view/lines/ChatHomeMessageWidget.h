#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ChatMessage;
class ChatSystem;

// One line of the ticker: the channel's name, the sender's name and the words.
class ChatHomeMessageWidget : public BaseWidget {
 public:
  ChatHomeMessageWidget() : BaseWidget(make<Node>().get()) {}
  void decorateView(const ChatMessage& message, float width);

 private:
  Inject<ChatSystem> _chatSystem{this};
};
