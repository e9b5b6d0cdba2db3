#pragma once

#include <map>

#include "qel/assets/widgets/EditBox.h"
#include "qel/gameplay/social/chat/model/ChatMessage.h"

class ChatBubbles;
class ChatChannel;
class ChatSystem;
class LuaTableView;

// A channel to read and to write in: bubbles, edit box and emojis. It fills an empty node of at least 440 x 240 points.
class ChatPaneWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // Shows a channel, or `emptyText` if it has no lines. If there is a `note`, it takes the place of the edit box, and
  // the player can only read.
  void show(ChatChannel* channel, const std::string& emptyText, const std::string& note = {});
  void setPlaceholder(std::string_view text) { _input->setPlaceHolder(text); }

 protected:
  void userInject() override;

 private:
  void fitParts();
  void turnTo(ChatChannel* channel);
  void refresh();
  void onClickEmojis();
  void write(const std::string& text);
  void send();

  Inject<ChatSystem> _chatSystem{this};
  ChatBubbles* _bubbles = nullptr;
  EditBox* _input = nullptr;
  LuaTableView* _table = nullptr;
  ChatChannel* _channel = nullptr;
  ChatMessages _messages;
  // The height of each row, by its message's serial.
  std::map<int64_t, float> _heights;
  std::string _emptyText;
};
