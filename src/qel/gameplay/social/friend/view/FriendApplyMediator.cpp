#include "qel/gameplay/social/friend/view/FriendApplyMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/social/friend/FriendEvents.h"
#include "qel/gameplay/social/friend/controller/FriendSystem.h"
#include "qel/gameplay/social/friend/view/FriendRow.h"

void FriendApplyMediator::setupView(const Data& data) {
  showFriendsSide(data);
  bindWidget<ThreeLevelViceButton>("all.btn_refuse",
                                   {.text = Strings::get("Friend_RefuseAll"),
                                    .onClick = whileAlive([this] { _friendSystem->requestAnswerApply({}, false); })});
  bindWidget<ThreeLevelMainButton>("all.btn_accept",
                                   {.text = Strings::get("Friend_AcceptAll"),
                                    .onClick = whileAlive([this] { _friendSystem->requestAnswerApply({}, true); })});
  _table = LuaTableView::placeOn(child("list"), {.cellNumFunc = whileAlive([this] { return _seats.count(); }),
                                                 .cellTemplate = Ref<Node>(child("clone_row")),
                                                 .fillCell = bind(&FriendApplyMediator::fillApplicant),
                                                 .gap = 4});
  for (const EventType type :
       {EVT_FRIEND_GETAPPLYLIST_SUCC, EVT_FRIEND_AGREEORREFUSE_SUCC, EVT_ADDTO_BLACKLIST_SUCC, EVT_FRIEND_ADD_SUCC})
    mapEventListener(type, &FriendApplyMediator::refresh);
  _friendSystem->requestApplyList();
}

void FriendApplyMediator::refresh() {
  std::vector<std::string> rids;
  for (const FriendRecord& record : _friendSystem->getFriendModel()->getFriendList(kFriendType::kApply))
    rids.push_back(record.getRid());
  _seats.take(rids);
  _table->reloadData(true);
  child("all")->setVisible(_table->getCellCount() > 0);
  showEmptyNote(child("list"), _table->getCellCount() == 0 ? Strings::get("Friend_NoApplies") : "");
}

void FriendApplyMediator::fillApplicant(Node* row, int place) {
  const std::optional<size_t> index = _seats.at(static_cast<size_t>(place));
  for (const Ref<Node>& part : row->getChildren()) part->setVisible(index.has_value());
  if (!index) return;
  const FriendRecord& record = _friendSystem->getFriendModel()->getFriendList(kFriendType::kApply)[*index];
  fillFriendRow(*this, row->child("who"), record);
  for (const bool agrees : {false, true})
    ui::onTap(*this, row->child(agrees ? "btn_accept" : "btn_refuse"),
              [this, agrees, rid = record.getRid()] { _friendSystem->requestAnswerApply(rid, agrees); });
}
