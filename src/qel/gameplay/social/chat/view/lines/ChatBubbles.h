#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ChatMessage;
class ChatSystem;
class ReplayRegistry;

// Makes the rows of a conversation: speech bubbles with heads, the player's own at the right.
class ChatBubbles : public BaseWidget {
 public:
  // The node is the list's place. The rows are as wide as it is.
  using BaseWidget::BaseWidget;

  float measure(const ChatMessage& message) const;
  Ref<Node> createRow(const Ref<ChatMessage>& message);

 private:
  Ref<Node> createBubble(const ChatMessage& message) const;
  Ref<Node> createWords(const ChatMessage& message) const;
  Ref<Node> createPacket(const ChatMessage& message) const;
  void addSpeaker(Node* row, const ChatMessage& message, bool isOwn);
  void onClick(const ChatMessage& message);
  bool isOwn(const ChatMessage& message) const;

  Inject<ChatSystem> _chatSystem{this};
  Inject<ReplayRegistry> _replays{this};
};

// Returns the emoji's picture, `size` points wide and high. An emoji of the moving kind bounces.
Ref<Node> createEmojiPicture(const class ChatEmoji& emoji, float size);
