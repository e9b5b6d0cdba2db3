#include "qel/gameplay/contests/friendpvp/view/RTPvpEntranceMediator.h"

#include "engine/nodes/Image.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/friendpvp/FriendPvpEvents.h"
#include "qel/gameplay/contests/friendpvp/controller/FriendPvpSystem.h"
#include "qel/gameplay/contests/friendpvp/view/FriendPvpMediator.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderMatchSystem.h"
#include "qel/gameplay/contests/rtpvp/view/LadderMainMediator.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

const char* getTabFeature(int tab) {
  return tab == RTPvpEntranceMediator::kLadderTab ? "RTPK_System" : "Fight_RealTime";
}

}  // namespace

Node* RTPvpEntranceMediator::getTabButton(int tab) { return child(tab == kLadderTab ? "tabs.ladder" : "tabs.friend"); }

void RTPvpEntranceMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  child<Image>("bg")->setPicture(LadderMatchSystem::getMapInfo().path);
  _topInfo = bindWidget<TopInfoWidget>("topinfo_node", {.onBack = bind(&RTPvpEntranceMediator::onClickBack)});
  // A tab is marked when its page is shown, not when it is tapped.
  const auto onTouch = whileAlive([this](Node*, TouchEventType type, int tab) {
    if (type == TouchEventType::kEnded) onClickTab(tab);
    return TabAnswer::kRefuse;
  });
  _tabs =
      autoManageObject(make<TabController>(std::vector{getTabButton(kLadderTab), getTabButton(kFriendTab)}, onTouch));
  for (int tab : {kLadderTab, kFriendTab}) {
    setTabText(getTabButton(tab), Strings::get(std::string("Unlock_Name_") + getTabFeature(tab)));
    getTabButton(tab)->setGray(!_systemKeeper->isUnlock(getTabFeature(tab)));
  }
  RedPoint::addTo(getTabButton(kLadderTab), [this] { return _ladderMatchSystem->hasRedPoint(); })->offset(-8, -8);
  mapEventListener(EVT_FRIENDPVP_RECEIVEINVITATION, &RTPvpEntranceMediator::onInvited);
}

// Shows an invitation that arrives on the ladder's page. The friend room's page shows its own.
void RTPvpEntranceMediator::onInvited(const Event& event) {
  const bool isAtLadder = _tab == kLadderTab && !_ladderMatchSystem->isEnterPvp();
  if (isAtLadder && !_friendPvpSystem->_forbidFriendInvitePop) _friendPvpSystem->checkInvitePop(event.getData());
}

void RTPvpEntranceMediator::adjustLayout(const LayoutFrame& frame) {
  QelAreaViewMediator::adjustLayout(frame);
  coverWindow(child("shade"));
}

void RTPvpEntranceMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  _data = data;
  const bool isLadder = data["tab"] != kFriendTab && _systemKeeper->isUnlock("RTPK_System");
  if (isLadder && data["hasLadderInfo"].isOn()) return showPage(kLadderTab);
  requestPage(isLadder ? kLadderTab : kFriendTab);
}

void RTPvpEntranceMediator::onClickTab(int tab) {
  if (tab == _tab) return;
  if (const auto unlock = _systemKeeper->isUnlock(getTabFeature(tab)); !unlock)
    return void(dispatch(ShowTipEvent(unlock.tip)));
  requestPage(tab);
}

// The player leaves a page only when the data of the next one are there.
void RTPvpEntranceMediator::requestPage(int tab) {
  const Callback<void()> show = whileAlive([this, tab] { leavePage(whileAlive([this, tab] { showPage(tab); })); });
  tab == kLadderTab ? _ladderMatchSystem->requestLadderInfo(show) : _friendPvpSystem->requestOpenRoom(show);
}

void RTPvpEntranceMediator::showPage(int tab) {
  _tab = tab;
  _tabs->refreshSelectBtn(getTabButton(tab));
  _topInfo->updateTitle(Strings::get(std::string("Unlock_Name_") + getTabFeature(tab)));
  Node* place = child("page");
  place->removeAllChildren();
  const Ref<Node> view = getCurrentSceneMediator()->makeView(tab == kLadderTab ? "ladderMainView" : "FriendPvpView");
  view->setAnchorPoint({0, 0});
  view->setPosition(0, 0);
  BaseViewMediator* page = addSubLayerTo(place, view);
  _room = WeakRef<FriendPvpMediator>(dynamic_cast<FriendPvpMediator*>(page));
  if (_room) showRoom();
  if (auto* ladder = dynamic_cast<LadderMainMediator*>(page)) ladder->setupView(_data, this);
}

void RTPvpEntranceMediator::leavePage(Callback<void()> goOn) { _room ? _room->willLeave(std::move(goOn)) : goOn(); }

void RTPvpEntranceMediator::updateTab() {
  child("page")->removeAllChildren();
  _tab = 0;
  _systemKeeper->isUnlock("RTPK_System") ? requestPage(kLadderTab) : dismiss();
}

// Adds the button that brings back the list of players to invite. The list covers the button while it is open.
void RTPvpEntranceMediator::showRoom() {
  const Ref<Node> button = ui::copyOf(child("clone_invite"), "btn_invite");
  ui::onTap(*_room, button.get(), _room->bind(&FriendPvpMediator::showFriendList), "Se_Click_Open_1");
  _room->getView()->addChild(button);
  _room->showView({}, this);
}

void RTPvpEntranceMediator::onClickBack() {
  leavePage(whileAlive([this] {
    if (!_data["isBackEntrance"].isOn()) return dismiss();
    dispatch(ViewEvent(EVT_SWITCH_VIEW, "ArenaEntranceView"));
  }));
}
