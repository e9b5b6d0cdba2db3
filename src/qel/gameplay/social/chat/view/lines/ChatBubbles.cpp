#include "qel/gameplay/social/chat/view/lines/ChatBubbles.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Phrases.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/playerInfo/view/PlayerHeadWidget.h"
#include "qel/gameplay/shared/battle/ReplayRegistry.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/gameplay/social/chat/view/lines/ChatText.h"
#include "qel/utils/ShownDate.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "vosk/Mediator.h"

namespace {

constexpr float kHeadRoom = 72, kNameRoom = 26, kRowGap = 10;
constexpr Size kBubblePadding{14, 9};

bool opensSomething(const ChatMessage& message) {
  return message.getType() == MessageType::kReport || !ChatText::getLink(message).empty();
}

// Returns the time of day, with the date unless it is today.
std::string describeMoment(int64_t seconds) {
  constexpr const char* kDay = "%Y-%m-%d";
  const bool isToday =
      TimeUtil::localDate(kDay, seconds) == TimeUtil::localDate(kDay, GameServerAgent::remoteTimestamp());
  return isToday ? TimeUtil::localDate("%H:%M", seconds) : describeDayAndTime(seconds);
}

}  // namespace

Ref<Node> createEmojiPicture(const ChatEmoji& emoji, float size) {
  auto picture = make<Image>(emoji.getResName());
  picture->setContentSize({size, size});
  if (emoji.getType() == ChatEmojiType::kGif)
    picture->runAction(act::repeatForever(act::sequence({act::jumpBy(0.4f, {0, 0}, size / 8, 1), act::delay(0.6f)})));
  return picture;
}

bool ChatBubbles::isOwn(const ChatMessage& message) const {
  return message.getSenderId() == _chatSystem->getChat()->getOwnRid();
}

float ChatBubbles::measure(const ChatMessage& message) const {
  return createBubble(message)->getHeight() + kNameRoom + kRowGap;
}

Ref<Node> ChatBubbles::createWords(const ChatMessage& message) const {
  const Chat& chat = *_chatSystem->getChat();
  if (const ChatEmoji* emoji = ChatText::findLoneEmoji(chat, message))
    return createEmojiPicture(*emoji, 2.0f * static_cast<float>(emoji->getHeight()));
  const std::string link =
      opensSomething(message) ? StringFormat(" <font color='#1666c8'>{}</font>", Strings::get("Chat_TapToOpen")) : "";
  Ref<RichText> words = GameStyle::createRichText(
      StringFormat("<font size='19' color='#232e3f'>{}{}</font>", ChatText::toMarkup(chat, message, 24), link));
  const float widest = getView()->getWidth() - kHeadRoom - 2 * kBubblePadding.width - 30;
  if (words->getWidth() > widest) words->renderContent(widest);
  return words;
}

Ref<Node> ChatBubbles::createPacket(const ChatMessage& message) const {
  Ref<Node> packet = Layouts::load("asset/ui/chat/packet");
  const bool isOpened = message.isOpenedBy(_chatSystem->getChat()->getOwnRid());
  const bool isWaiting = !isOpened && message.hasSharesLeft(GameServerAgent::remoteTimestamp());
  packet->setText("txt_state", Strings::get(isWaiting  ? "Chat_RedPocket_Open"
                                            : isOpened ? "Chat_RedPocket_Opened"
                                                       : "Chat_RedPocket_Empty"));
  packet->child("icon")->setGray(!isWaiting);
  std::string shares;
  for (const ChatMessage::Share& share : message.getShares())
    shares =
        Phrases::list(shares, Strings::get("Chat_RedPocket_Share", {{"name", share.name}, {"amount", share.amount}}));
  packet->setText("txt_shares", shares);
  return packet;
}

Ref<Node> ChatBubbles::createBubble(const ChatMessage& message) const {
  if (message.getType() == MessageType::kRedPocket) return createPacket(message);
  const Ref<Node> words = createWords(message);
  auto bubble = make<Image>(isOwn(message)                  ? "bg_chat_own.png"
                            : message.getSenderId().empty() ? "bg_chat_office.png"
                                                            : "bg_chat_other.png");
  bubble->setContentSize(
      {words->getWidth() + 2 * kBubblePadding.width, std::max(words->getHeight(), 24.0f) + 2 * kBubblePadding.height});
  words->setName("words");
  words->setAnchorPoint({0.5f, 0.5f});
  words->setPosition(bubble->getWidth() / 2, bubble->getHeight() / 2);
  bubble->addChild(words);
  return bubble;
}

Ref<Node> ChatBubbles::createRow(const Ref<ChatMessage>& message) {
  const bool isAtRight = isOwn(*message);
  const Ref<Node> bubble = createBubble(*message);
  auto row = make<Node>();
  row->setContentSize({getView()->getWidth(), bubble->getHeight() + kNameRoom + kRowGap});
  bubble->setName("bubble");
  bubble->setAnchorPoint({isAtRight ? 1.0f : 0.0f, 0});
  bubble->setPosition(isAtRight ? row->getWidth() - kHeadRoom : kHeadRoom, kRowGap);
  row->addChild(bubble);
  if (message->getType() == MessageType::kRedPocket || opensSomething(*message))
    ui::onTap(*this, bubble.get(), [this, message] { onClick(*message); });
  addSpeaker(row.get(), *message, isAtRight);
  return row;
}

void ChatBubbles::addSpeaker(Node* row, const ChatMessage& message, bool isAtRight) {
  const ChatSender& sender = _chatSystem->getChat()->getSender(message.getSenderId());
  Ref<Node> head = make<Image>("asset/ui/rank/badge_all.svg");
  if (!sender.rid.empty()) {
    auto face = make<PlayerHeadWidget>(getMediator());
    face->refresh(Value::map({{"id", sender.headId},
                              {"frameId", sender.headFrame},
                              {"serverParams", Value::map({{"rid", sender.rid}})},
                              {"btnBlackShow", true}}));
    head = face;
  }
  head->setName("head");
  head->setScale(0.56f);
  head->setPosition(isAtRight ? row->getWidth() - kHeadRoom / 2 : kHeadRoom / 2, row->getHeight() - 34);
  row->addChild(head);

  const std::string name = sender.rid.empty() ? Strings::get("Mail_Sender_Office") : sender.nickName;
  auto label = make<Text>(name + "  " + describeMoment(message.getTimeMs() / 1000), 16);
  label->setName("txt_name");
  label->setTextColor(Color::hex(0x4e506d));
  label->setAnchorPoint({isAtRight ? 1.0f : 0.0f, 0.5f});
  label->setPosition(isAtRight ? row->getWidth() - kHeadRoom - 4 : kHeadRoom + 4, row->getHeight() - kNameRoom / 2);
  row->addChild(label);
}

void ChatBubbles::onClick(const ChatMessage& message) {
  if (message.getType() == MessageType::kRedPocket)
    _chatSystem->requestOpenRedPocket(message.getId());
  else if (message.getType() == MessageType::kReport)
    _replays->play(
        message.getParams(),
        Value::map({{"popup", Value::map({{"viewName", "chatMainView"}, {"tabType", message.getChannelId()}})}}));
  else
    openUrl(*this, ChatText::getLink(message));
}
