#include "qel/gameplay/clubs/club/view/hall/ClubInvitationMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"

void ClubInvitationMediator::enterWithData(const Value& data) {
  ClubPageMediator::enterWithData(data);
  _table = LuaTableView::placeOn(
      child("main.parentTableView"),
      {.cellNumFunc = whileAlive([this] { return _clubSystem->getInviteRecordListOj().getList().size(); }),
       .cellTemplate = Ref<Node>(child("clone_row")),
       .fillCell = bind(&ClubInvitationMediator::fillRow)});
  bindWidget<TwoLevelMainButton>(
      "main.bottomnode.allInviteBtn",
      {.text = Strings::get("Club_Invite_All"), .onClick = bind(&ClubInvitationMediator::onClickInviteAll)});
  bindWidget<TwoLevelViceButton>(
      "main.bottomnode.changeBtn",
      {.text = Strings::get("Club_Invite_Change"), .onClick = bind(&ClubInvitationMediator::onClickChange)});
  mapEventListener(EVT_CLUB_PUSHREDPOINT_SUCC, &ClubInvitationMediator::refreshView);
}

void ClubInvitationMediator::refreshView() {
  constexpr int kBatch = 10;
  const ClubInviteRecordList& list = _clubSystem->getInviteRecordListOj();
  const bool hasRows = list.getRecordCount() > 0;
  showEmptyNote(child("main.parentTableView"), hasRows ? "" : Strings::get("Club_Invite_None"), Ground::kDark);
  child("main.bottomnode.txt_hint")->setVisible(hasRows);
  child("main.bottomnode.allInviteBtn")->setVisible(hasRows);
  child("main.bottomnode.changeBtn")->setVisible(list.getInvitationTotalNum() > kBatch);
  _table->reloadData(true);
}

void ClubInvitationMediator::fillRow(Node* row, int index) {
  const ClubInviteRecord& player = *_clubSystem->getInviteRecordListOj().getList()[static_cast<size_t>(index)];
  ClubLook::showPerson(*this, row->child("person"), player);
  ClubLook::showPresence(row, player);
  row->child("vip")->setVisible(player.getVip() > 0);
  row->setText("vip.txt_vip", Strings::get("Club_Vip", {{"level", player.getVip()}}));
  row->setText("txt_rank", player.getRank() == -1 ? Strings::get("Club_NoRank") : std::to_string(player.getRank()));
  ClubLook::onTap(row->child("btn_invite"), whileAlive([this, rid = player.getRid()] { invite({rid}); }));
}

void ClubInvitationMediator::invite(const std::vector<std::string>& rids) {
  if (_clubSystem->getClubInfoOj()->isFull()) return ui::toast(*this, "ClubInvitation_Full1");
  const ClubSystem::Done onInvited = whileAlive([this] {
    ui::toast(*this, "Club_Tip_Invited");
    refreshView();
  });
  if (rids.size() == 1) return _clubSystem->requestInviteOne(rids.front(), onInvited);
  _clubSystem->requestInviteAll(rids, onInvited);
}

void ClubInvitationMediator::onClickInviteAll() {
  std::vector<std::string> rids;
  for (const auto& player : _clubSystem->getInviteRecordListOj().getList()) rids.push_back(player->getRid());
  invite(rids);
}

void ClubInvitationMediator::onClickChange() {
  _clubSystem->requestInviteList(whileAlive([this] {
    _table->reloadData();
    refreshView();
  }));
}
