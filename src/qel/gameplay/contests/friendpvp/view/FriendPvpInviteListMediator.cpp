#include "qel/gameplay/contests/friendpvp/view/FriendPvpInviteListMediator.h"

#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/friendpvp/FriendPvpEvents.h"
#include "qel/gameplay/contests/friendpvp/controller/FriendPvpSystem.h"
#include "qel/gameplay/contests/friendpvp/view/FriendPvpMediator.h"
#include "qel/gameplay/contests/rtpvp/model/LadderGrade.h"
#include "qel/gameplay/player/playerInfo/view/PlayerHeadWidget.h"
#include "qel/gameplay/social/friend/controller/FriendSystem.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kCellHeight = 108, kMainPanelWidth = 436;
constexpr float kRenewalSeconds = 3;

}  // namespace

void FriendPvpInviteListMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  const kShowTab tab = data["tabType"] == kShowTab::kClub ? kShowTab::kClub : kShowTab::kFriend;
  _friendPvpSystem->requestInvitingList(tab, 1, kFirstPageRows,
                                        whileAlive([this, tab](bool) { initView(nullptr, tab); }));
}

void FriendPvpInviteListMediator::initView(FriendPvpMediator* room, kShowTab tab) {
  _model = _friendPvpSystem->getFriendPvp();
  _room = WeakRef<FriendPvpMediator>(room);
  _tab = tab;
  mapEventListener(EVT_FRIENDPVP_DATAUODATA, &FriendPvpInviteListMediator::refreshView);
  mapEventListener(EVT_FRIENDPVP_INVITELIST_SUCC, &FriendPvpInviteListMediator::refreshView);
  ui::onTap(*this, child("main.btn_close"), [this] { onClickClose(); });
  createTabs();
  _list = LuaTableView::placeOn(
      child("main.list"),
      {.cellNumFunc = [this] { return getRows().size(); },
       .cellTemplate = Ref<Node>(child("cell")),
       .fillCell = [this](Node* row, int index) { fillRow(row->child("face"), getRows().at(size_t(index))); },
       .nextPageFunc = bind(&FriendPvpInviteListMediator::requestNextPage)});
  getView()->schedule(whileAlive([this](float) { refreshInviteButtons(); }), 1);
  getView()->schedule(whileAlive([this](float) { renewRows(); }), kRenewalSeconds);
  slideIn();
  refreshView();
}

void FriendPvpInviteListMediator::onDispose() {
  if (_model) _model->clearInviteList();
  QelAreaViewMediator::onDispose();
}

void FriendPvpInviteListMediator::createTabs() {
  Node *strip = child("main.tab_panel"), *model = child("main.tab_panel.tab");
  std::vector<Node*> buttons;
  for (const auto& [tab, caption] : {std::pair(kShowTab::kFriend, "FriendPvp_UI03"), {kShowTab::kClub, "Club_Title"}}) {
    const Ref<Node> button = ui::copyOf(model, RequestType(tab));
    button->setTag(static_cast<int>(tab));
    button->setPosition(model->getPosition() + Vec2{model->getWidth() * float(buttons.size()), 0});
    setTabText(button.get(), Strings::get(caption));
    strip->addChild(button);
    buttons.push_back(button.get());
  }
  autoManageObject(make<TabController>(buttons, onTab(bind(&FriendPvpInviteListMediator::onClickTab))))
      ->refreshSelectBtn(strip->getChildByTag(static_cast<int>(_tab)));
}

void FriendPvpInviteListMediator::refreshView() {
  const FriendPvp::Counts counts = _model->getInviteCountByType(_tab);
  Node *online = child("main.Text_countstr.Text_online"), *total = child("main.Text_countstr.Text_total");
  setText("main.Text_countstr.Text_online", std::to_string(counts.online));
  setText("main.Text_countstr.Text_total", "/" + std::to_string(counts.total));
  online->setPosition(child("main.Text_countstr.Text_label")->getWidth() + 14, 0);
  total->setPosition(online->getPosition() + Vec2{online->getWidth() + 1, 0});
  child("main.Text_tips")->setVisible(getRows().empty());
  setText("main.Text_tips", Strings::get(_tab == kShowTab::kFriend ? "FriendPvp_UI31" : "FriendPvp_UI32"));
  _list->reloadData(!std::exchange(_jumpsToTop, false));
}

// ---- Rows

void FriendPvpInviteListMediator::fillRow(Node* row, const FriendPvpRecord& record) {
  // The row may have been reused in the middle of its entrance.
  row->stopAllActions();
  row->setOpacity(255);
  row->setPosition(0, 0);
  row->setText("Text_name", record.getNickName());
  row->setText("Text_grade", LadderGrade(record.getGrade()).getName());
  row->setText("Text_level", Strings::get("FriendPvp_Level", {{"level", record.getLevel()}}));
  const auto head = make<PlayerHeadWidget>(this);
  head->refresh(Value::map({{"id", record.getHeadId()},
                            {"frameId", record.getHeadFrameId()},
                            {"serverParams", Value::map({{"rid", record.getRid()}})}}));
  ui::putInto(row->child("headimg"), head, 0.65f);
  showStatus(row, record);

  const bool isTooNew = record.getLevel() < _systemKeeper->isUnlock("Fight_RealTime", {.hidePointName = true}).level;
  const bool isGuest = record.getRid() == _model->getGuestId();
  row->child("limit")->setVisible(isTooNew);
  row->child("btn_kickOut")->setVisible(isGuest);
  row->child("btn_invite")->setVisible(!isTooNew && !isGuest && record.getStatus() != FPVPPlayerStatus::kOffline);
  ui::onTap(*this, row->child("btn_invite"), [this, rid = record.getRid()] { onClickInvite(rid); });
  ui::onTap(*this, row->child("btn_kickOut"), [this] { onClickKickOut(); });
  refreshInviteButton(row, record);
}

void FriendPvpInviteListMediator::showStatus(Node* row, const FriendPvpRecord& record) {
  const bool isOffline = record.getStatus() == FPVPPlayerStatus::kOffline;
  const bool isBusy = record.getStatus() == FPVPPlayerStatus::kBusy;
  row->child("headimg")->setGray(isOffline);
  for (const char* label : {"Text_name", "Text_grade"})
    row->child(label)->setColor(Color::hex(isOffline ? 0x8d97a8 : 0xffffff));
  auto* status = row->child<Text>("Text_status");
  status->setTextColor(Color::hex(isOffline ? 0x8d97a8 : isBusy ? 0xff7a6a : 0x78f082));
  status->setString(
      isOffline ? FriendSystem::formatOnlineTime(GameServerAgent::remoteTimestamp() - record.getLastOfflineTime())
                : Strings::get(isBusy ? "FriendPvp_Busy" : "Friend_Online"));
}

void FriendPvpInviteListMediator::refreshInviteButton(Node* row, const FriendPvpRecord& record) {
  const std::map<std::string, int64_t>& invitedAt = _friendPvpSystem->getInviteTimeMap();
  const auto last = invitedAt.find(record.getRid());
  const int64_t left = last == invitedAt.end() ? -1
                                               : ConfigReader::getConfigValue("RealTimeFight_InviteCd").asInt() -
                                                     (GameServerAgent::remoteTimestamp() - last->second);
  const bool isBusy = record.getStatus() == FPVPPlayerStatus::kBusy;
  const bool isPossible = !isBusy && left < 0 && !_model->getGuestInfo();
  Node* button = row->child("btn_invite");
  button->setEnabled(isPossible);
  button->setGray(!isPossible);
  button->setText("Text_str",
                  left < 0 || isBusy ? Strings::get("FriendPvp_Invite") : TimeUtil::formatTime("${S}S", left));
}

void FriendPvpInviteListMediator::refreshInviteButtons() {
  for (int index = _list->getFirstIndex(); Node* row = _list->cellAtIndex(index); ++index)
    if (std::cmp_less(index, getRows().size())) refreshInviteButton(row->child("face"), getRows()[size_t(index)]);
}

// ---- Pages

// Requests the rows anew, since players come, go and find company meanwhile.
void FriendPvpInviteListMediator::renewRows() {
  if (_pendingPage == 0)
    _friendPvpSystem->requestInvitingList(_tab, 1, std::max(kFirstPageRows, static_cast<int>(getRows().size())));
}

void FriendPvpInviteListMediator::requestNextPage() {
  const int held = static_cast<int>(getRows().size());
  const bool isFilled = kCellHeight * float(held) > _list->getHeight();
  if (_pendingPage != 0 || !isFilled || held >= _model->getInviteCountByType(_tab).total) return;
  _pendingPage = ++_pagesAsked;
  const auto showNewRows = [this, held, page = _pendingPage](bool isSuccess) {
    if (page != _pendingPage) return;
    _pendingPage = 0;
    const float added = float(getRows().size()) - float(held);
    if (isSuccess) _list->setContentOffset({0, std::min(0.f, (1.2f - added) * kCellHeight)});
  };
  _friendPvpSystem->requestInvitingList(
      _tab, held + 1, held + ConfigReader::getConfigValue("Friend_PageCount").asInt32(), whileAlive(showNewRows));
}

void FriendPvpInviteListMediator::onClickTab(int tab) {
  _tab = static_cast<kShowTab>(tab);
  _pendingPage = 0;
  _jumpsToTop = true;
  // The rows of the other tab must not stay visible if no answer comes.
  refreshView();
  _friendPvpSystem->requestInvitingList(_tab, 1, kFirstPageRows);
}

// ---- Taps

void FriendPvpInviteListMediator::onClickInvite(const std::string& rid) {
  if (_model->getGuestInfo()) return;
  _friendPvpSystem->requestInviteFriend(rid);
  _friendPvpSystem->getInviteTimeMap()[rid] = GameServerAgent::remoteTimestamp();
  refreshInviteButtons();
}

void FriendPvpInviteListMediator::onClickKickOut() {
  if (_room && _room->isEntering()) return;
  ui::ask(*this, {"FriendPvp_KickOut", Strings::get("FriendPvp_UI27")}, [this] { _friendPvpSystem->requestKickOut(); });
}

// ---- Coming and going

void FriendPvpInviteListMediator::slideIn() {
  Node* panel = child("main");
  panel->setVisible(true);
  panel->runAction(SlideInAction(panel, 0.2f, {kMainPanelWidth, 0}));
  _list->setVisible(false);
  panel->runAction(act::sequence({act::delay(0.1f), act::call(bind(&FriendPvpInviteListMediator::runRowEntrance))}));
}

void FriendPvpInviteListMediator::runRowEntrance() {
  constexpr int kMostRows = 6;
  constexpr float kDrop = 68, kSecondsApart = 0.07f, kSeconds = 0.2f;
  _list->setVisible(true);
  for (int turn = 0; turn < kMostRows; ++turn) {
    Node* row = _list->cellAtIndex(_list->getFirstIndex() + turn);
    if (!row) break;
    Node* face = row->child("face");
    face->setOpacity(0);
    face->setPosition(0, kDrop);
    face->runAction(act::sequence(
        {act::delay(kSecondsApart * float(turn + 1)), act::spawn({act::fadeIn(kSeconds), act::moveTo(kSeconds, {})})}));
  }
}

void FriendPvpInviteListMediator::onClickClose() {
  if (std::exchange(_isClosing, true)) return;
  qelAudio::play("Se_Click_Open_3");
  if (_room) _room->runRightAnim();
  const auto remove = [this] { _room ? _room->removeInviteListView() : dismiss(); };
  child("main")->runAction(act::sequence({act::moveBy(0.3f, {kMainPanelWidth, 0}), act::call(whileAlive(remove))}));
}
