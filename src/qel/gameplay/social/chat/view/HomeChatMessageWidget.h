#pragma once

#include <deque>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/social/chat/model/ChatMessage.h"

class ChatFilter;
class ChatLines;
class ChatSystem;
class ListView;
class SystemKeeper;

// The ticker: the latest lines of a channel, the newest on top; a tap opens the chat. It grows upwards from the lower
// left corner of an empty node, 340 wide. Screens take it with `bindChatTicker`.
class HomeChatMessageWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // {`channelId`, `tabType`}
  void setupView(const Value& data) override;
  void updateNewMessage() { updateMyMessage(); }
  void updateMyMessage();
  // With a rule set, that is applied first.
  void updateView(const Value& rules = {});
  void updateDateBattle();
  void updateRedPocket();

 private:
  struct Line {
    Ref<ChatMessage> message;
    Ref<Node> view;
  };

  ChatMessages readMessages() const;
  void buildList();
  void addLine(const Ref<ChatMessage>& message, bool isAtTop);
  void pullOlderLines();
  float getTopPosition() const;
  void bindControls();
  void onTouchList(Node* sender, TouchEventType type);
  void setUnfolded(bool isUnfolded);
  void openChat(int tabType);

  Inject<ChatSystem> _chatSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  ChatLines* _channel = nullptr;
  // The same, when it is one.
  ChatFilter* _filter = nullptr;
  int _tabType = 0;
  ListView* _list = nullptr;
  // The newest first.
  std::deque<Line> _lines;
  // The serial of the last message that was there when it last looked.
  int64_t _lastSerial = 0;
  bool _isChanging = false;
  // What is chosen there is meant for this ticker, not for those of the screens below.
  bool _isChoosing = false;
};

// Binds the ticker, if the chat may be shown, and passes the chat's events on to it for as long as the screen lives.
// Null otherwise. When the screen comes back on top, it calls `updateView()`.
HomeChatMessageWidget* bindChatTicker(ViewPart& screen, Node* node, int channelId, int tabType);
