#include "qel/gameplay/social/friend/view/FriendMainMediator.h"

#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/systems/StatisticSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/social/chat/ChatEvents.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/gameplay/social/friend/FriendEvents.h"
#include "qel/gameplay/social/friend/controller/FriendSystem.h"
#include "qel/gameplay/social/friend/view/FriendRow.h"
#include "qel/gameplay/social/friend/view/FriendTabMediator.h"
#include "qel/utils/qelAudio.h"
#include "vosk/Injector.h"

namespace {

struct FriendTab {
  std::string_view view, statisticPoint;
};
constexpr FriendTab kFriendTabs[] = {
    {"FriendListView", "friend_friend_click"},
    {"FriendListView", "friend_message_click"},
    {"FriendFindView", "friend_apply_click"},
    {"FriendApplyView", "friend_audit_click"},
    {"FriendBlackListView", {}},
};

}  // namespace

void FriendMainMediator::onRegister() {
  QelPopupViewMediator::onRegister();
  for (const EventType type :
       {EVT_FRIEND_GETFRIENDSLIST_SUCC, EVT_FRIEND_SENDPOWER_SUCC, EVT_FRIEND_GERPOWER_SUCC, EVT_CHAT_NEW_MESSAGE,
        EVT_CHAT_SEND_MESSAGE_SUCC, EVT_FRIEND_DELECT_SUCC, EVT_FRIEND_ADD_SUCC, EVT_FRIEND_SYSTEM_RESET_SUCC,
        EVT_ADDTO_BLACKLIST_SUCC, EVT_FRIEND_GETAPPLYLIST_SUCC, EVT_FRIEND_AGREEORREFUSE_SUCC})
    mapEventListener(type, &FriendMainMediator::refresh);
}

void FriendMainMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _model = _friendSystem->getFriendModel();
  _tab = std::clamp<int>(data["tabType"].asInt32(kFriendType::kGame), kFriendType::kGame, kFriendType::kBlackList);
  _selectedIndex = data["selectFriendIndex"].asInt32(-1);
  _placeholderText = data["placeholderText"].asText();
  bindFrame(Strings::get("Friend_Title"), whileAlive([this] {
              qelAudio::play("Se_Click_Close_2");
              close();
            }));
  _table = LuaTableView::placeOn(
      child("main.side.list"),
      {.cellNumFunc = whileAlive([this] { return _model->getFriendList(kFriendType::kGame).size(); }),
       .cellTemplate = Layouts::load("asset/ui/friend/row"),
       .fillCell = bind(&FriendMainMediator::fillFriend),
       .nextPageFunc = whileAlive([this] {
         if (_friendSystem->isDataEnough(kFriendType::kGame)) requestNextPage();
       }),
       .gap = 4});
  buildTabs();
  showFriendCount();
  mapEventListener(EVT_FRIENDAPPLY_REFRESH, &FriendMainMediator::onApplyRefresh);
  // If the popup was opened without `tryEnter`, no page is loaded yet.
  if (_model->getFriendList(kFriendType::kGame).empty() && _friendSystem->isDataEnough(kFriendType::kGame))
    requestNextPage();
}

void FriendMainMediator::onRemove() {
  _friendSystem->clearHasApplyList();
  QelPopupViewMediator::onRemove();
}

// ---- Tabs

void FriendMainMediator::buildTabs() {
  std::vector<Node*> buttons;
  for (int tab = kFriendType::kGame; tab <= kFriendType::kBlackList; ++tab) {
    buttons.push_back(child(StringFormat("main.tabs.{}", tab)));
    buttons.back()->setTag(tab);
    buttons.back()->setText("txt_name", Strings::get(StringFormat("Friend_Tab{}", tab)));
  }
  _tabs = autoManageObject(make<TabController>(buttons, ::onTab(bind(&FriendMainMediator::onTab))));
  _tabs->selectTabByTag(_tab);
  RedPoint::addTo(buttons[kFriendType::kGame - 1], whileAlive([this] { return _model->canTakeAny(); }));
  RedPoint::addTo(buttons[kFriendType::kRecent - 1],
                  whileAlive([this] { return getInjector()->getInstance<ChatSystem>()->getChat()->hasAnyUnread(); }));
  RedPoint::addTo(buttons[kFriendType::kApply - 1], whileAlive([this] {
                    return _friendSystem->getHasNewApplyFriends() || _model->getFriendApplyCount() > 0;
                  }));
}

void FriendMainMediator::changeTabView(int tab) {
  _tab = tab;
  _tabs->refreshSelectBtn(child(StringFormat("main.tabs.{}", tab)));
  showTab();
}

void FriendMainMediator::onTab(int tab) {
  _tab = tab;
  if (const std::string_view point = kFriendTabs[tab - 1].statisticPoint; !point.empty())
    StatisticSystem::send({{"type", "clickpoint"}, {"point", point}});
  showTab();
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

// Called when somebody has applied to the player. The open list takes the newcomer in, and nobody else on it moves.
void FriendMainMediator::onApplyRefresh() {
  if (_tab != kFriendType::kApply) return;
  _friendSystem->setHasNewApplyFriends(false);
  _friendSystem->requestApplyList(false);
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

void FriendMainMediator::showTab() {
  Node* place = child("main.page");
  place->removeAllChildren();
  const Ref<Node> view = getInjector()->createView(kFriendTabs[_tab - 1].view);
  view->setName("view");
  auto* page = static_cast<FriendTabMediator*>(addSubLayerTo(place, view));
  if (_remembered.contains(_tab) && !_hasJumped) _selectedIndex = _remembered[_tab];
  if (_tab == kFriendType::kApply) _friendSystem->setHasNewApplyFriends(false);
  markFriend({});
  showFriendCount();
  if (_tab != kFriendType::kBlackList)
    return page->setupView(
        {this, _tab, _selectedIndex, !_remembered.empty(), _placeholderText, _hasJumped, _chosenRids[_tab]});
  _friendSystem->requestFriendBlackList(1, _model->getRequestCountPerTime(), page->whileAlive([this, page] {
    page->setupView({this, kFriendType::kBlackList});
  }));
}

// ---- The friends

void FriendMainMediator::setSelectFriendIndex(int tab, int index) {
  _remembered[tab] = index;
  _chosenRids[tab] = _model->getFriendList(tab)[static_cast<size_t>(index - 1)].getRid();
}

void FriendMainMediator::setFriendListVisible(bool isVisible) { child("main.side")->setVisible(isVisible); }
void FriendMainMediator::changeNilTextVisible(bool isVisible) { child("main.side.txt_nil")->setVisible(isVisible); }

void FriendMainMediator::changeTitleName(std::string_view titleKey, bool showsCount) {
  child("main.count")->setVisible(showsCount);
  setText("main.txt_other", showsCount ? "" : Strings::get(titleKey));
}

void FriendMainMediator::showFriendCount() {
  const int count = _model->getFriendCount(kFriendType::kGame);
  setText("main.count.txt_count", StringFormat("({}/{})", count, _model->getMaxFriendsCount()));
  changeNilTextVisible(count == 0 && _tab != kFriendType::kRecent);
}

void FriendMainMediator::markFriend(const std::string& rid) {
  if (std::exchange(_markedRid, rid) != rid) _table->reloadData(true);
}

void FriendMainMediator::fillFriend(Node* row, int index) {
  const std::vector<FriendRecord>& friends = _model->getFriendList(kFriendType::kGame);
  row->setVisible(index < std::ssize(friends));
  if (!row->isVisible()) return;
  const FriendRecord& record = friends[static_cast<size_t>(index)];
  fillFriendRow(*this, row, record, record.getRid() == _markedRid);
  row->child("mark")->setVisible(_model->canTakeFrom(record.getRid()));
  row->setTouchEnabled(true);
  row->setSwallowTouches(false);
  row->addTouchEventListener(whileAlive([this, rid = record.getRid()](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) onTouchFriend(rid);
  }));
}

void FriendMainMediator::onTouchFriend(const std::string& rid) {
  qelAudio::play("Se_Click_Common_1");
  if (_table->isDragging()) return;
  _chosenRids[kFriendType::kGame] = rid;
  _hasJumped = true;
  changeTabView(kFriendType::kGame);
}

void FriendMainMediator::refresh() {
  showFriendCount();
  if (!_isFirstPage)
    _table->reloadData(true);
  else if (std::ssize(_model->getFriendList(kFriendType::kGame)) < _model->getMaxFriendsCount(kFriendType::kGame))
    requestNextPage();
}

void FriendMainMediator::requestNextPage() {
  const auto loaded = static_cast<int>(_model->getFriendList(kFriendType::kGame).size());
  _friendSystem->requestFriendsList(loaded + 1, loaded + _model->getRequestCountPerTime(),
                                    whileAlive([this] { _isFirstPage = false; }));
}
