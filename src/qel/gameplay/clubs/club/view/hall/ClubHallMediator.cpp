#include "qel/gameplay/clubs/club/view/hall/ClubHallMediator.h"

#include "engine/files/UserDefaults.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"
#include "qel/gameplay/clubs/club/view/ClubPageMediator.h"
#include "qel/gameplay/clubs/club/view/hall/ClubMembersWidget.h"
#include "qel/gameplay/clubs/club/view/hall/ClubOverviewWidget.h"
#include "qel/gameplay/shared/boards/RankListWidget.h"

void ClubHallMediator::setupUIViewHierarchy(const Value& data) {
  ClubRoomMediator::setupUIViewHierarchy(data);
  bindTopBar("Club_Hall_Title", {"IR_Club", "IR_Diamond"});
  bindWidget<ClubOverviewWidget>("overview")->refreshView();
  bindWidget<ClubMembersWidget>("members");
  _tabs = bindWidget<TabBtnWidget>("tabs", {});
  _tabs->initTabBtn(makeTabs());
  _tabs->selectTabByTag(kOverview);
  mapEventListener(EVT_CLUB_SYNCHRONIZED, &ClubHallMediator::onClubChanged);
  keepFresh();
}

TabBarData ClubHallMediator::makeTabs() {
  const auto hasUnseen = [this] { return _clubSystem->hasApplicants() && UserDefaults::getFlag("hasClubApply"); };
  const TabHandler open = onTab([this](int tab) { showTab(tab); });
  return {.btnDatas = {{.tabText = Strings::get("Club_Tab_Overview")},
                       {.tabText = Strings::get("Club_Tab_Members")},
                       {.tabText = Strings::get("Club_Tab_Applications"),
                        .lock = isLocked(kApplicants),
                        .redPointFunc = [=, this] { return _clubSystem->hasApplicants() && !hasUnseen(); },
                        .newPointFunc = hasUnseen},
                       {.tabText = Strings::get("Club_Tab_Invite"), .lock = isLocked(kInvite)},
                       {.tabText = Strings::get("Club_Tab_Ranking")}},
          .onClickTab = [this, open](Node* button, TouchEventType type, int tab) {
            if (!isLocked(tab)) return open(button, type, tab);
            if (type == TouchEventType::kEnded) ui::toast(*this, std::to_string(GS_CLUB_NO_RIGHT));
            return TabAnswer::kRefuse;
          }};
}

bool ClubHallMediator::isLocked(int tab) const {
  return (tab == kApplicants || tab == kInvite) && !_clubSystem->getClubInfoOj()->canAuditMember();
}

void ClubHallMediator::showTab(int tab) {
  _tab = tab;
  child("overview")->setVisible(tab == kOverview);
  child("members")->setVisible(tab == kMembers);
  child("ranking")->setVisible(tab == kRanking);
  child("page")->removeAllChildren();
  if (tab == kOverview || tab == kMembers) _clubSystem->requestMembers();
  if (tab == kApplicants)
    _clubSystem->requestAuditList(1, ClubAuditRecordList::getRequestRankCountPerTime(), true,
                                  whileAlive([this] { showPage(kApplicants, "ClubAuditView"); }));
  if (tab == kInvite) _clubSystem->requestInviteList(whileAlive([this] { showPage(kInvite, "ClubInvitationView"); }));
  if (tab == kRanking) showRanking();
}

void ClubHallMediator::showPage(int tab, std::string_view viewName) {
  if (tab != _tab) return;
  ClubPageMediator* page = ClubPageMediator::embed(*this, child("page"), viewName);
  page->enterWithData({});
  page->refreshView();
  onClubChanged();
}

void ClubHallMediator::showRanking() {
  const auto requestPage = [this](int64_t first, int64_t last, RankBoard::Deliver deliver) {
    _clubSystem->requestClubList(first, last, {},
                                 [deliver](const Value& page) { deliver(RankPage::fromServer(page)); });
  };
  const auto showCard = [this](const RankRow& row) {
    dispatch(PopupEvent("ClubInfoTipView", Value::map({{"info", row.data}})));
  };
  if (!_ranking) _ranking = bindWidget<RankListWidget>("ranking", {.ground = Ground::kDark});
  _ranking->show({.columns = {Strings::get("Club_Column_Combat")},
                  .requestPage = whileAlive(requestPage),
                  .nameHeading = Strings::get("Club_Column_Club"),
                  .onClickRow = whileAlive(showCard)});
}

void ClubHallMediator::onClubChanged() {
  if (!_clubSystem->getHasJoinClub()) return;
  _tabs->refreshView(makeTabs());
  if (isLocked(_tab)) _tabs->selectTabByTag(kOverview);
}
