#include "qel/gameplay/clubs/club/view/hall/ClubMembersWidget.h"

#include "engine/nodes/Image.h"
#include "foundation/Format.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"

void ClubMembersWidget::userInject() {
  _table = LuaTableView::placeOn(child("list"),
                                 {.cellNumFunc = whileAlive([this] { return _clubSystem->getMembers().size(); }),
                                  .cellTemplate = Ref<Node>(child("clone_row")),
                                  .fillCell = bind(&ClubMembersWidget::fillRow),
                                  .gap = 2});
  for (const EventType event : {EVT_CLUB_SYNCHRONIZED, EVT_CLUB_MEMBERS_CHANGED})
    mapEventListener(event, &ClubMembersWidget::refreshView);
  mapEventListener(EVT_CLUB_PUSHPOSITIONCHANGE_SUCC, &ClubMembersWidget::reloadIfShown);
}

void ClubMembersWidget::refreshView() { _table->reloadData(true); }

void ClubMembersWidget::reloadIfShown() {
  if (getView()->isShown()) _clubSystem->requestMembers();
}

void ClubMembersWidget::fillRow(Node* row, int index) {
  const Ref<ClubMemberRecord> member = _clubSystem->getMembers()[static_cast<size_t>(index)];
  ClubLook::showPerson(*this, row->child("person"), *member, false);
  ClubLook::showPresence(row, *member);
  row->child<Image>("ribbon")->setPicture(
      StringFormat("club_position_{}.png", static_cast<int>(member->getPosition())));
  row->setText("ribbon.txt_position", ClubSystem::getPositionNameStr(member->getPosition()));
  row->setText("txt_contribution", Strings::get("Club_Hall_Contribution", {{"week", member->getWeekCon()},
                                                                           {"total", member->getContribution()}}));
  const bool mayManage = ClubRules::mayManage(_clubSystem->getClubInfoOj()->getPosition(), member->getPosition());
  row->child("btn_position")->setVisible(mayManage);
  row->child("btn_remove")->setVisible(mayManage);
  ClubLook::onTap(row->child("open"), whileAlive([=, this] { openCard(member); }));
  ClubLook::onTap(row->child("btn_position"),
                  whileAlive([=, this] { dispatch(PopupEvent("ClubPositionManageTipView", member)); }));
  ClubLook::onTap(row->child("btn_remove"), whileAlive([=, this] { onClickRemove(*member); }));
}

void ClubMembersWidget::openCard(const Ref<ClubMemberRecord>& member) {
  member->unionName = _clubSystem->getName();
  member->hasReport = member->blacklist = true;
  dispatch(PopupEvent("ClubMemberInfoTipView", member));
}

void ClubMembersWidget::onClickRemove(const ClubMemberRecord& member) {
  const int left =
      ConfigReader::getConfigValue("Club_Kick_Most").asInt32() - _clubSystem->getClubInfoOj()->getTodayKickCount();
  ClubLook::askFirst(
      *this, ClubLook::toQuestion(Strings::get("Club_Ask_Remove", {{"name", member.getName()}, {"left", left}})),
      whileAlive([this, rid = member.getRid()] { _clubSystem->requestKickMember(rid, {}); }));
}
