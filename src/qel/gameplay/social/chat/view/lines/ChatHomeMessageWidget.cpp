#include "qel/gameplay/social/chat/view/lines/ChatHomeMessageWidget.h"

#include "engine/nodes/RichText.h"
#include "foundation/Format.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/text/Phrases.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/gameplay/social/chat/view/lines/ChatText.h"

void ChatHomeMessageWidget::decorateView(const ChatMessage& message, float width) {
  constexpr float kMargin = 12;
  constexpr const char* kTagColors[] = {"#ffd45c", "#7fd0ff", "#8be07a", "#ffab5e", "#ff9ad0", "#ff8a7a", "#d3a6ff"};
  const Chat& chat = *_chatSystem->getChat();
  const int channelId = std::clamp<int>(message.getChannelId(), ChannelId::kSystem, ChannelId::kPageant);
  const std::string& name = chat.getSender(message.getSenderId()).nickName;
  Ref<RichText> line = GameStyle::createRichText(
      StringFormat(
          "<font size='16' color='#ffffff'><font color='{}'>[{}] </font><font color='#c8d6f2'>{}</font>{}</font>",
          kTagColors[channelId - 1], Strings::get(StringFormat("Chat_Tab{}", channelId)),
          Phrases::about(GameStyle::escapeMarkup(name), ""), ChatText::toMarkup(chat, message, 18)),
      width - 2 * kMargin);
  line->setName("text");
  // Together with the list's gap, rows are 22 points apart, so that whole rows fill the ticker, folded or not.
  line->setLineSpacing(3);
  line->setAnchorPoint({0, 0});
  line->setPosition(kMargin, 0);
  getView()->setContentSize({width, line->getHeight() + 1});
  getView()->addChild(line);
}
