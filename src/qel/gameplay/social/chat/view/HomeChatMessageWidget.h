#pragma once

#include <deque>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/social/chat/model/ChatMessage.h"

class ChatFilter;
class ChatLines;
class ChatSystem;
class ListView;
class SystemKeeper;

// The ticker on a screen: the latest lines of one or more channels, without red packets, the newest on top. A tap opens
// the chat. It is 340 points wide and grows upwards from the lower left corner of an empty node. Screens add it with
// `bindChatTicker`.
class HomeChatMessageWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  // Takes {`channelId`: what it shows, `tabType`: what a tap opens}.
  void setupView(const Value& data) override;
  void updateNewMessage() { updateMyMessage(); }
  void updateMyMessage();
  // Builds the lines anew. `rules`, {channel id: whether it is shown}, change the filter first if they were chosen for
  // this ticker.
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
  // The same object as `_channel` if it is a filter, else null.
  ChatFilter* _filter = nullptr;
  int _tabType = 0;
  ListView* _list = nullptr;
  // The lines that are shown, the newest first.
  std::deque<Line> _lines;
  // The serial of the chat's last message when the ticker was last updated.
  int64_t _lastSerial = 0;
  bool _isChanging = false;
  // True while the player chooses channels for this ticker. The tickers of screens below ignore the choice.
  bool _isChoosing = false;
};

// Adds the ticker to a screen and updates it as long as the screen lives. Returns null if the chat can't be shown yet.
// Call `updateView()` when the screen comes back on top.
HomeChatMessageWidget* bindChatTicker(ViewPart& screen, Node* node, int channelId, int tabType);
