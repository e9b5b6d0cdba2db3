#include "qel/gameplay/social/chat/view/HomeChatMessageWidget.h"

#include "engine/anim/Clip.h"
#include "engine/stage/Aim.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/social/chat/ChatEvents.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/gameplay/social/chat/view/lines/ChatHomeMessageWidget.h"
#include "qel/utils/qelAudio.h"
#include "vosk/Injector.h"

namespace {

constexpr size_t kFirstLines = 10, kLinesAPull = 3;
constexpr float kPullTrigger = 10, kTapTolerance = 10, kUnfoldedHeight = 200, kFoldedHeight = 110;
// The height of the panel's edge above and below the lines, in points.
constexpr float kTickerRim = 5;

// Adds an animation to the button. Returns false if the button has it already.
bool giveClipOnce(Node* button, std::string_view name, float scale) {
  if (button->child("clip")) return false;
  Ref<Clip> clip = Clip::create(name);
  clip->setName("clip");
  clip->setScale(scale);
  clip->setPosition(button->getWidth() / 2, button->getHeight() / 2);
  button->addChild(clip);
  return true;
}

// Passes the chat's events on to a screen's ticker, for as long as the screen lives.
class TickerFeed : public Injectable {
 public:
  explicit TickerFeed(Ref<HomeChatMessageWidget> ticker) : _ticker(std::move(ticker)) {}

 protected:
  void userInject() override {
    mapEventListener(EVT_CHAT_NEW_MESSAGE, &TickerFeed::onNewMessage);
    mapEventListener(EVT_CHAT_SEND_MESSAGE_SUCC, &TickerFeed::onSent);
    mapEventListener(EVT_CHAT_CHOOSE_CHAT_CHANNEL, &TickerFeed::onChannelsChosen);
    mapEventListener(EVT_CHAT_UPDATE_HOME_DATEBATTLE, &TickerFeed::onDates);
    mapEventListener(EVT_CHAT_UPDATE_HOME_REDPOCKET, &TickerFeed::onPackets);
  }

 private:
  void onNewMessage() {
    _ticker->updateNewMessage();
    onDates();
    onPackets();
  }
  void onSent() { _ticker->updateMyMessage(); }
  void onChannelsChosen(const Event& event) { _ticker->updateView(event.getData()); }
  void onDates() { _ticker->updateDateBattle(); }
  void onPackets() { _ticker->updateRedPocket(); }

  Ref<HomeChatMessageWidget> _ticker;
};

}  // namespace

HomeChatMessageWidget* bindChatTicker(ViewPart& screen, Node* node, int channelId, int tabType) {
  Injector& injector = *screen.getInjector();
  if (!injector.getInstance<SystemKeeper>()->canShow("Chat_System")) return nullptr;
  auto ticker = make<HomeChatMessageWidget>(node);
  auto feed = make<TickerFeed>(ticker);
  ticker->setMediator(screen.getMediator());
  injector.injectInto(screen.autoManageObject(ticker));
  injector.injectInto(screen.autoManageObject(feed));
  ticker->setupView(Value::map({{"channelId", channelId}, {"tabType", tabType}}));
  return ticker.get();
}

void HomeChatMessageWidget::setupView(const Value& data) {
  getView()->addChild(Layouts::load("asset/ui/chat/ticker"));
  _channel = _chatSystem->getChat()->createChannel(data["channelId"].asInt32());
  _filter = _chatSystem->getChat()->getFilter(data["channelId"].asInt32());
  _tabType = data["tabType"].asInt32();
  _list = child<ListView>("ticker.list");
  setUnfolded(false);
  buildList();
  bindControls();
  updateDateBattle();
  updateRedPocket();
}

void HomeChatMessageWidget::bindControls() {
  auto onClick = [this](const char* path, Callback<void()> action) {
    ui::onTap(*this, child(path), [action] { action(); });
    child(path)->setSwallowTouches(true);
  };
  onClick("ticker.top.btn_pull", [this] {
    qelAudio::play("Se_Click_Infor");
    setUnfolded(_list->getHeight() <= kFoldedHeight);
    Aim::changePlace();  // the lines lie where the player has pressed now, and a tap on them opens the chat
  });
  child("ticker.top.btn_channel")->setVisible(_filter != nullptr);
  onClick("ticker.top.btn_channel", [this] {
    _isChoosing = true;
    dispatch(PopupEvent("chooseChannelView", _filter->getFilterRules(),
                        whileAlive([this](const Value&) { _isChoosing = false; })));
  });
  onClick("ticker.top.btn_date", [this] {
    child("ticker.top.btn_date")->setVisible(false);
    openChat(ChatTabType::kDateBattle);
  });
  onClick("ticker.top.btn_packet", [this] { openChat(ChatTabType::kUnion); });
  // The list covers the whole panel, so the panel's taps go to it.
  _list->setTouchEnabled(true);
  _list->addTouchEventListener(bind(&HomeChatMessageWidget::onTouchList));
  _list->setScrollHandler(bind(&HomeChatMessageWidget::pullOlderLines));
}

void HomeChatMessageWidget::onTouchList(Node* sender, TouchEventType type) {
  if (type != TouchEventType::kEnded) return;
  if (std::abs(sender->getTouchEndPosition().y - sender->getTouchBeganPosition().y) > kTapTolerance) return;
  qelAudio::play("Se_Click_Open_1");
  openChat(_tabType);
}

void HomeChatMessageWidget::openChat(int tabType) { _chatSystem->tryEnter(Value::map({{"tabType", tabType}})); }

void HomeChatMessageWidget::setUnfolded(bool isUnfolded) {
  const float height = isUnfolded ? kUnfoldedHeight : kFoldedHeight;
  _isChanging = true;
  child("ticker.bg")->setContentSize({child("ticker.bg")->getWidth(), height + 2 * kTickerRim});
  _list->setContentSize({_list->getWidth(), height - 1});
  child("ticker.top")->setPosition(0, height + kTickerRim);
  child<Image>("ticker.top.btn_pull.arrow")->setFlipped(false, !isUnfolded);
  _isChanging = false;
}

// ---- Lines

ChatMessages HomeChatMessageWidget::readMessages() const {
  ChatMessages messages = _channel->getMessages();
  std::erase_if(messages,
                [](const Ref<ChatMessage>& message) { return message->getType() == MessageType::kRedPocket; });
  return messages;
}

void HomeChatMessageWidget::buildList() {
  _isChanging = true;
  _list->removeAllItems();
  _lines.clear();
  const ChatMessages messages = readMessages();
  for (auto message = messages.rbegin(); message != messages.rend() && _lines.size() < kFirstLines; ++message)
    addLine(*message, false);
  _lastSerial = _chatSystem->getChat()->getLastSerial();
  _list->scrollToPercentVertical(0, 0);
  child("ticker.txt_hint")->setVisible(_lines.empty());
  _isChanging = false;
}

void HomeChatMessageWidget::addLine(const Ref<ChatMessage>& message, bool isAtTop) {
  auto widget = make<ChatHomeMessageWidget>();
  getInjector()->injectInto(widget.get());
  widget->decorateView(*message, _list->getWidth());
  const Ref<Node> view(widget->getView());
  _list->insertItem(view, isAtTop ? 0 : _lines.size());
  _lines.insert(isAtTop ? _lines.begin() : _lines.end(), {message, view});
  if (_lines.size() <= _channel->getCapacity()) return;
  _lines.pop_back();
  _list->removeItem(_lines.size());
}

// Called while the list scrolls. At its lower end, adds a few lines from before the oldest one shown.
void HomeChatMessageWidget::pullOlderLines() {
  if (_isChanging || _lines.empty() || _list->getInnerContainerPosition().y <= -kPullTrigger) return;
  const ChatMessages messages = readMessages();
  auto oldest = std::ranges::find(messages, _lines.back().message);
  if (oldest == messages.end()) return;
  _isChanging = true;
  for (size_t added = 0; added < kLinesAPull && oldest != messages.begin(); ++added) addLine(*--oldest, false);
  _isChanging = false;
}

float HomeChatMessageWidget::getTopPosition() const {
  return _list->getHeight() - _list->getInnerContainerSize().height;
}

void HomeChatMessageWidget::updateMyMessage() {
  if (!_channel) return;
  const ChatMessages messages = readMessages();
  const auto isNew = [this](const Ref<ChatMessage>& message) { return message->getSerial() > _lastSerial; };
  const auto firstNew = std::ranges::find_if(messages, isNew);
  // The list is built anew after a history has come, or lines have gone: a refused one, those of a blocked player, or
  // those of a club that the player has left.
  const bool isIntact =
      (_lines.empty() ? firstNew == messages.begin()
                      : firstNew != messages.begin() && firstNew[-1] == _lines.front().message) &&
      std::all_of(firstNew, messages.end(), isNew) && std::cmp_less_equal(messages.end() - firstNew, kFirstLines) &&
      std::ranges::none_of(
          _lines, [this](const Line& line) { return _chatSystem->getChat()->isBlocked(line.message->getSenderId()); });
  if (!isIntact) return buildList();

  _isChanging = true;
  const float fromTop = _list->getInnerContainerPosition().y - getTopPosition();
  float added = 0;
  for (auto message = firstNew; message != messages.end(); ++message) {
    addLine(*message, true);
    added += _lines.front().view->getHeight() + 2;
  }
  _lastSerial = _chatSystem->getChat()->getLastSerial();
  // The lines in sight stay where they are, unless the list was at its top.
  _list->scrollToPosition({0, getTopPosition() + (fromTop > 1 ? fromTop + added : 0)}, 0);
  child("ticker.txt_hint")->setVisible(_lines.empty());
  _isChanging = false;
}

void HomeChatMessageWidget::updateView(const Value& rules) {
  if (!_channel) return;
  if (_isChoosing)
    for (const auto& [channelId, isLetThrough] : rules.entries())
      _filter->modifyFilterRule(Value(channelId).asInt32(), isLetThrough.isOn());
  buildList();
}

// ---- The two buttons

void HomeChatMessageWidget::updateDateBattle() {
  Node* button = child("ticker.top.btn_date");
  button->setVisible(_systemKeeper->isUnlock("DateBattle") &&
                     _chatSystem->getChat()->getDateBattle()->getHomeDateBattleMapCount() > 0);
  if (button->isVisible()) giveClipOnce(button, "yuezhan_yuezhan", 0.52f);
}

void HomeChatMessageWidget::updateRedPocket() {
  Node* button = child("ticker.top.btn_packet");
  button->setVisible(_chatSystem->hasUnReceivedRedPocket());
  if (button->isVisible() && giveClipOnce(button, "qipaokuang_hongbaoxitong", 0.52f))
    qelAudio::play("Se_Alert_Hongbao");
}
