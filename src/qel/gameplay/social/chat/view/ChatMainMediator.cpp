#include "qel/gameplay/social/chat/view/ChatMainMediator.h"

#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/playerInfo/PlayerInfoConfig.h"
#include "qel/gameplay/player/playerInfo/controller/PlayerInfoSystem.h"
#include "qel/gameplay/player/playerInfo/view/PlayerHeadWidget.h"
#include "qel/gameplay/social/chat/ChatEvents.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/gameplay/social/chat/view/lines/ChatPaneWidget.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr std::string_view kRedPocketItem = "IM_RedPocket";
constexpr size_t kPartnersShown = 5;

}  // namespace

void ChatMainMediator::onRegister() {
  QelPopupViewMediator::onRegister();
  static constexpr ButtonHandler<ChatMainMediator> kBtnHandlers[] = {
      {"main.btn_close", &ChatMainMediator::onClickClose},
      {"main.btn_packet", &ChatMainMediator::onClickPacket},
  };
  mapButtonHandlers(kBtnHandlers);
  mapEventListener(EVT_CHAT_NEW_MESSAGE, &ChatMainMediator::onMessagesChanged);
  mapEventListener(EVT_CHAT_UPDATE_HOME_DATEBATTLE, &ChatMainMediator::showChallenges);
  mapEventListener(EVT_CHAT_DATEBATTLE_ACCEPTED, &ChatMainMediator::onClickClose);
}

void ChatMainMediator::adjustLayout(const LayoutFrame& frame) {
  QelPopupViewMediator::adjustLayout(frame);
  _chatSystem->keepDateToastRightOf(child("main.btn_close")->getWorldBox().right());
}

void ChatMainMediator::onRemove() {
  _chatSystem->keepDateToastRightOf(0);
  QelPopupViewMediator::onRemove();
}

void ChatMainMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _pane = bindWidget<ChatPaneWidget>("main.pane");
  _challenges = LuaTableView::placeOn(
      child("main.dates.list"),
      {.cellNumFunc = whileAlive([this] { return _chatSystem->getChat()->getDateBattle()->getOpen().size(); }),
       .cellTemplate = Ref<Node>(child("clone_challenge")),
       .fillCell = bind(&ChatMainMediator::fillChallenge),
       .gap = 6});
  bindWidget<TwoLevelMainButton>("main.dates.btn_challenge", {.text = Strings::get("DateBattle_Anybody"),
                                                              .onClick = bind(&ChatMainMediator::onClickChallenge)});
  _partner = data["rid"].asText();
  if (!_partner.empty() && _chatSystem->getChat()->getSender(_partner).rid.empty())
    _playerInfoSystem->requestPlayerInfo(PlayerInfoShowEvn::kCommon, _partner, {},
                                         whileAlive([this](const Value& info) {
                                           _chatSystem->getChat()->syncSender(info);
                                           onMessagesChanged();
                                         }));
  buildTabs(_partner.empty() ? data["tabType"].asInt32(ChatTabType::kWorld) : ChatTabType::kPrivate);
}

void ChatMainMediator::buildTabs(int firstTab) {
  constexpr float kTabStep = 66;
  std::vector<int> tabs = {ChatTabType::kSystem, ChatTabType::kWorld, ChatTabType::kUnion};
  if (firstTab == ChatTabType::kTeam || !_chatSystem->getChat()->getRoomId(ChannelId::kTeam).empty())
    tabs.push_back(ChatTabType::kTeam);
  tabs.push_back(ChatTabType::kPrivate);
  if (_systemKeeper->isUnlock("DateBattle")) tabs.push_back(ChatTabType::kDateBattle);
  if (firstTab == ChatTabType::kPageant || _systemKeeper->isUnlock("FansClub")) tabs.push_back(ChatTabType::kPageant);

  std::vector<Node*> buttons;
  for (const int tab : tabs) {
    Ref<Node> button = Layouts::load("asset/ui/chat/tab");
    button->setName(std::to_string(tab));
    button->setTag(tab);
    button->setText("txt_name", Strings::get(StringFormat("Chat_Tab{}", tab)));
    button->setPosition(0, -kTabStep * static_cast<float>(buttons.size()));
    child("main.tabs")->addChild(button);
    RedPoint* dot = RedPoint::addTo(button.get(), whileAlive([this, tab] { return hasNews(tab); }));
    if (tab == ChatTabType::kTeam) _teamDot = dot;
    buttons.push_back(button.get());
  }
  autoManageObject(make<TabController>(buttons, onTab(bind(&ChatMainMediator::showTab))))
      ->selectTabByTag(std::ranges::count(tabs, firstTab) > 0 ? firstTab : ChatTabType::kWorld);
}

bool ChatMainMediator::hasNews(int tab) const {
  Chat& chat = *_chatSystem->getChat();
  if (tab == ChatTabType::kUnion) return _chatSystem->hasUnReceivedRedPocket();
  if (tab == ChatTabType::kTeam) return _tab != tab && !chat.getChannel(ChannelId::kTeam)->getNewMessages().empty();
  if (tab == ChatTabType::kDateBattle) return chat.getDateBattle()->getHomeDateBattleMapCount() > 0;
  return tab == ChatTabType::kPrivate && chat.hasAnyUnread();
}

bool ChatMainMediator::isInRoom() const {
  const ChatChannel* channel = _chatSystem->getChat()->getChannel(TabTypeToChannelId(_tab));
  return channel && channel->getRoomTypeAndId();
}

void ChatMainMediator::showTab(int tab) {
  _tab = tab;
  refreshTeamDot();
  ChatChannel* channel = _chatSystem->getChat()->getChannel(TabTypeToChannelId(tab));
  const bool hasRoom = _hadRoom = isInRoom();
  setText("main.txt_title", Strings::get(StringFormat("Chat_Tab{}", tab)));
  child("main.pane")->setVisible(tab != ChatTabType::kDateBattle);
  child("main.dates")->setVisible(tab == ChatTabType::kDateBattle);
  child("main.btn_packet")->setVisible(tab == ChatTabType::kUnion && hasRoom);
  child("main.partners")->removeAllChildren();
  if (tab == ChatTabType::kPrivate) return showPrivate();
  if (tab == ChatTabType::kSystem)
    return _pane->show(channel, Strings::get("Chat_EmptySystem"), Strings::get("Chat_ReadOnly"));
  if (tab == ChatTabType::kDateBattle) showChallenges();
  _pane->show(channel,
              Strings::get(hasRoom                      ? "Chat_Empty"
                           : tab == ChatTabType::kUnion ? "Chat_NoClub"
                                                        : "Chat_NoRoom"),
              hasRoom ? "" : " ");
}

// A team's lines change no red point outside this screen, so no event refreshes the one in it.
void ChatMainMediator::refreshTeamDot() {
  if (_teamDot) _teamDot->refresh();
}

void ChatMainMediator::onMessagesChanged() {
  refreshTeamDot();
  // A team may end, or a club dismiss the player, while its tab is open.
  if (isInRoom() != _hadRoom) return showTab(_tab);
  if (_tab != ChatTabType::kPrivate) return;
  if (_partner.empty() || _chatSystem->getChat()->isBlocked(_partner)) return showPrivate();
  showPartners();
}

void ChatMainMediator::showPrivate() {
  Chat& chat = *_chatSystem->getChat();
  if (_partner.empty() || chat.isBlocked(_partner)) {
    const std::vector<std::string> partners = chat.getPartners();
    _partner = partners.empty() ? "" : partners.front();
  }
  if (_partner.empty())
    _pane->show(chat.getChannel(ChannelId::kPrivate), Strings::get("Chat_NoPartner"), " ");
  else
    _pane->show(chat.getPrivateChannel(_partner), Strings::get("Chat_Empty"));
  showPartners();
}

// Shows the heads of the latest partners, and the chosen partner's name as the title.
void ChatMainMediator::showPartners() {
  Chat& chat = *_chatSystem->getChat();
  const std::string& name = chat.getSender(_partner).nickName;
  setText("main.txt_title", name.empty() ? Strings::get("Chat_Tab5") : Strings::get("Chat_To", {{"name", name}}));
  Node* place = child("main.partners");
  place->removeAllChildren();
  for (const std::string& rid : chat.getPartners()) {
    if (place->getChildren().size() == kPartnersShown) break;
    Ref<Node> head = IconFactory::createPlayerIcon(
        Value::map({{"id", chat.getSender(rid).headId}, {"frameId", chat.getSender(rid).headFrame}}));
    head->setName(rid);
    head->setScale(rid == _partner ? 0.48f : 0.38f);
    head->setPosition(-48 * static_cast<float>(place->getChildren().size()), 0);
    place->addChild(head);
    RedPoint::addTo(head.get(), whileAlive([this, rid] { return _chatSystem->getChat()->hasUnread(rid); }));
    ui::onTap(*this, head.get(), [this, rid] {
      _partner = rid;
      showPrivate();
    });
  }
}

void ChatMainMediator::showChallenges() {
  const DateBattle& dates = *_chatSystem->getChat()->getDateBattle();
  _challenges->reloadData(true);
  showEmptyNote(child("main.dates.list"), dates.getOpen().empty() ? Strings::get("DateBattle_Empty") : "");
  setText("main.dates.txt_paid", Strings::get("DateBattle_Paid", {{"count", _chatSystem->getPaidDatesLeft()}}));
  child("main.dates.btn_challenge")->setGray(dates.isWaiting());
}

void ChatMainMediator::fillChallenge(Node* row, int index) {
  Chat& chat = *_chatSystem->getChat();
  const ChatMessage& challenge = *chat.getDateBattle()->getOpen()[static_cast<size_t>(index)];
  const ChatSender& host = chat.getSender(challenge.getSenderId());
  auto head = make<PlayerHeadWidget>(this);
  head->refresh(Value::map({{"id", host.headId},
                            {"frameId", host.headFrame},
                            {"level", host.level},
                            {"serverParams", Value::map({{"rid", host.rid}})},
                            {"btnBlackShow", true}}));
  row->child("head")->removeAllChildren();
  row->child("head")->addChild(head);
  row->setText("txt_name", host.nickName);
  row->child("btn_accept")->setVisible(host.rid != chat.getOwnRid());
  ui::onTap(*this, row->child("btn_accept"), [this, id = challenge.getId()] { _chatSystem->requestAcceptDate(id); });
}

// Closes the chat once the challenge is posted. The toast that counts down would cover the close button.
void ChatMainMediator::onClickChallenge() { _chatSystem->requestDateBattle(bind(&ChatMainMediator::onClickClose)); }

void ChatMainMediator::onClickPacket() {
  const int64_t count = _bagSystem->getItemCount(kRedPocketItem);
  if (count == 0) return void(dispatch(ShowTipEvent(Strings::get("Chat_RedPocket_None"))));
  const Value question = Value::map({{"title", Strings::get("Item_RedPocket")},
                                     {"content", Strings::get("Chat_RedPocket_Ask", {{"count", count}})},
                                     {"sureBtn", Value::map()},
                                     {"cancelBtn", Value::map()}});
  dispatch(PopupEvent("alertView", question, whileAlive([this](const Value& answer) {
                        if (isConfirmed(answer)) _chatSystem->requestSendRedPocket(kRedPocketItem);
                      })));
}
