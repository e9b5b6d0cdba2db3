#include "qel/gameplay/social/friend/view/FriendListMediator.h"

#include <algorithm>

#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/social/chat/ChatEvents.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/gameplay/social/chat/view/lines/ChatPaneWidget.h"
#include "qel/gameplay/social/friend/FriendEvents.h"
#include "qel/gameplay/social/friend/controller/FriendSystem.h"
#include "qel/gameplay/social/friend/view/FriendMainMediator.h"
#include "qel/gameplay/social/friend/view/FriendRow.h"

void FriendListMediator::setupView(const Data& data) {
  _data = data;
  _pane = bindWidget<ChatPaneWidget>("talk.pane");
  if (!data.placeholderText.empty()) _pane->setPlaceholder(data.placeholderText);
  bindWidget<ThreeLevelMainButton>("btn_all", {.text = Strings::get("Friend_GiveAndTakeAll"),
                                               .onClick = whileAlive([this] { _friendSystem->giveAndTakeAll(); })});
  for (const EventType type : {EVT_FRIEND_GETFRIENDSLIST_SUCC, EVT_FRIEND_SENDPOWER_SUCC, EVT_FRIEND_GERPOWER_SUCC,
                               EVT_FRIEND_DELECT_SUCC, EVT_ADDTO_BLACKLIST_SUCC, EVT_FRIEND_SYSTEM_RESET_SUCC})
    mapEventListener(type, &FriendListMediator::refresh);
  if (data.tabType != kFriendType::kRecent) {
    showFriendsSide(data);
    return choose(findChosen());
  }
  data.mediator->setFriendListVisible(false);
  data.mediator->changeTitleName("Friend_RecentTitle", false);
  _recent = LuaTableView::placeOn(child("recent"),
                                  {.cellNumFunc = whileAlive([this] {
                                     return _friendSystem->getFriendModel()->getFriendList(kFriendType::kRecent).size();
                                   }),
                                   .cellTemplate = Layouts::load("asset/ui/friend/row"),
                                   .fillCell = bind(&FriendListMediator::fillRecent),
                                   .gap = 4});
  mapEventListener(EVT_CHAT_NEW_MESSAGE, &FriendListMediator::showRecent);
  refresh();
  _friendSystem->requestRecentList(
      whileAlive([this] { choose(_data.jumpTab || !_data.isOldSelect ? 1 : findChosen()); }));
}

// Returns the position of the player who was chosen last on this tab. Others may have moved up past that player
// meanwhile.
int FriendListMediator::findChosen() const {
  const std::vector<FriendRecord>& list = _friendSystem->getFriendModel()->getFriendList(_data.tabType);
  const auto chosen = std::ranges::find(list, _data.chosenRid, &FriendRecord::getRid);
  return chosen == list.end() ? _data.selectFriendIndex : static_cast<int>(chosen - list.begin()) + 1;
}

// Opens the conversation with the player at that position, or with the first one if the list has no such position.
void FriendListMediator::choose(int position) {
  const std::vector<FriendRecord>& list = _friendSystem->getFriendModel()->getFriendList(_data.tabType);
  if (position < 1 || position > std::ssize(list)) position = 1;
  _partner.reset();
  if (!list.empty()) {
    _partner = list[static_cast<size_t>(position - 1)];
    if (_data.mediator) _data.mediator->setSelectFriendIndex(_data.tabType, position);
    _pane->show(_chatSystem->getChat()->getPrivateChannel(_partner->getRid()), Strings::get("Chat_Empty"));
  }
  refresh();
}

void FriendListMediator::refresh() {
  FriendModel& model = *_friendSystem->getFriendModel();
  const bool isGone = _partner && (_recent ? model.isBlocked(_partner->getRid()) : !model.findBond(_partner->getRid()));
  if (isGone || (!_partner && !_recent && !model.getFriendList(_data.tabType).empty())) return choose(1);
  child("talk")->setVisible(_partner.has_value());
  showEmptyNote(child("nobody"), _partner ? "" : Strings::get(_recent ? "Friend_NoRecent" : "Friend_Choose"));
  setText("txt_gifts",
          Strings::get("Friend_GiftsLeft", {{"give", model.getGivesLeft()}, {"take", model.getTakesLeft()}}));
  child("btn_all")->setGray(!model.canTakeAny() && !model.canGiveAny(GameServerAgent::remoteTimestamp()));
  if (_recent) _recent->reloadData(true);
  if (!_partner) return;
  if (_data.mediator && !_recent) _data.mediator->markFriend(_partner->getRid());
  showButtons();
}

// Lays the buttons out from the right.
void FriendListMediator::showButtons() {
  constexpr float kButtonStep = 88;
  const FriendModel& model = *_friendSystem->getFriendModel();
  const std::string rid = _partner->getRid(), name = _partner->getNickName();
  const FriendModel::Bond* bond = model.findBond(rid);
  setText("talk.txt_name", name);
  setText("talk.txt_close", bond ? Strings::get("Friend_Close", {{"count", bond->close}}) : "");
  Node* place = child("talk.buttons");
  place->removeAllChildren();
  auto add = [&](std::string_view nodeName, const std::string& text, bool isPossible, Callback<void()> onClick) {
    Ref<Node> button = ui::copyOf(child("clone_button"), nodeName);
    button->setText("txt_name", text);
    button->setGray(!isPossible);
    button->setPosition(-kButtonStep * static_cast<float>(place->getChildren().size()), 0);
    ui::onTap(*this, button.get(), [onClick] { onClick(); });
    place->addChild(button);
  };
  if (!bond) return add("add", Strings::get("Friend_Apply"), true, [=, this] { _friendSystem->requestAddFriend(rid); });
  add("delete", Strings::get("Friend_Delete"), true, [=, this] { _friendSystem->askToDelete(rid, name); });
  for (const PlayerInfoSystem::CardButton& offered : _friendSystem->getFriendButtons())
    if (const std::string text = offered.getText(rid); !text.empty())
      add(offered.name, text, true, [=] { offered.onClick(rid); });
  add("take", Strings::get("Friend_Take"), model.canTakeFrom(rid), [=, this] { _friendSystem->requestTakeGift(rid); });
  add("give", Strings::get("Friend_Give"), model.canGiveTo(rid, GameServerAgent::remoteTimestamp()),
      [=, this] { _friendSystem->requestGiveGift(rid); });
}

// Called when there are new chat lines. The list is fetched again only if the latest partner isn't on it.
void FriendListMediator::showRecent() {
  const std::vector<std::string> partners = _chatSystem->getChat()->getPartners();
  const std::vector<FriendRecord>& listed = _friendSystem->getFriendModel()->getFriendList(kFriendType::kRecent);
  if (partners.empty() || std::ranges::find(listed, partners.front(), &FriendRecord::getRid) != listed.end())
    return _recent->reloadData(true);
  _friendSystem->requestRecentList(whileAlive([this] { _partner ? refresh() : choose(1); }));
}

void FriendListMediator::fillRecent(Node* row, int index) {
  const FriendRecord& record =
      _friendSystem->getFriendModel()->getFriendList(kFriendType::kRecent)[static_cast<size_t>(index)];
  const bool isChosen = _partner && _partner->getRid() == record.getRid();
  fillFriendRow(*this, row, record, isChosen);
  row->child("unread")->setVisible(!isChosen && _chatSystem->getChat()->hasUnread(record.getRid()));
  row->setTouchEnabled(true);
  row->setSwallowTouches(false);
  row->addTouchEventListener(whileAlive([this, index](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) choose(index + 1);
  }));
}
