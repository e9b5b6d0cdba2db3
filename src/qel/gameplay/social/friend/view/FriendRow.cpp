#include "qel/gameplay/social/friend/view/FriendRow.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/style/Motion.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/playerInfo/view/PlayerHeadWidget.h"
#include "qel/gameplay/social/friend/controller/FriendSystem.h"
#include "qel/utils/ShortNumber.h"

void fillFriendRow(ViewPart& screen, Node* row, const FriendRecord& record, bool isSelected) {
  row->child<Image>("frame")->setPicture(isSelected ? "bg_rank_row_own.png" : "bg_rank_row_plain.png");
  auto head = make<PlayerHeadWidget>(&screen);
  head->refresh(Value::map({{"id", record.getHeadId()},
                            {"frameId", record.getHeadFrameId()},
                            {"serverParams", Value::map({{"rid", record.getRid()}})},
                            {"btnBlackShow", true},
                            {"hideMessBtn", true}}));
  head->setName("icon");
  head->setSwallowTouches(true);
  row->child("head")->removeAllChildren();
  row->child("head")->addChild(head);
  GameStyle::textRunHorizontalScrollAction(row->child<Text>("name.txt_name"), record.getNickName());
  row->setText("txt_facts", Strings::get("Friend_Facts", {{"level", record.getLevel()},
                                                          {"combat", FormatNumberToKMB(record.getTopHeroesCombat())}}));
  const bool isOnline = record.getOnline() == 1;
  auto* status = row->child<Text>("txt_status");
  status->setString(
      isOnline ? Strings::get("Friend_Online")
               : FriendSystem::formatOnlineTime(GameServerAgent::remoteTimestamp() - record.getLastOfflineTime()));
  status->setTextColor(Color::hex(isOnline ? 0x9dff8a : 0xc8d6f2));
}
