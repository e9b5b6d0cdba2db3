#include "qel/gameplay/clubs/club/view/entry/ClubSceneMediator.h"

#include "engine/nodes/Image.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"
#include "qel/gameplay/shared/entries/EntryLook.h"
#include "qel/gameplay/social/chat/view/HomeChatMessageWidget.h"
#include "qel/utils/Guide.h"

void ClubSceneMediator::enterWithData(const Value& data) {
  ClubPageMediator::enterWithData(data);
  buildHouses();
  _ticker = bindChatTicker(*this, child("chat"), ChannelId::kUnion, ChatTabType::kUnion);
  refreshView();
  for (const EventType event : {EVT_REDPOINT_REFRESH, EVT_CLUB_PUSHREDPOINT_SUCC})
    mapEventListener(event, &ClubSceneMediator::refreshSoon);
  getView()->schedule(whileAlive([this](float) {
    if (_isStale && getView()->isShown()) refreshView();
  }));
  notifyWaiting(*this, "enter_club_scene_view");
}

void ClubSceneMediator::resumeWithData(const Value&) {
  refreshView();
  if (_ticker) _ticker->updateView();
  notifyWaiting(*this, "enter_club_scene_view");
}

void ClubSceneMediator::buildHouses() {
  for (const EntryRow& row : EntryRow::readTable(*this, "ClubEntry")) {
    const Ref<Node> house = child("clone_house")->clone();
    const Value& place = row.getRecord()["Place"];
    house->setName(row.getId());
    house->setPosition(static_cast<float>(place[0].asNumber()), static_cast<float>(place[1].asNumber()));
    house->child<Image>("face.house")->setPicture(row.getRecord()["Picture"].text());
    child("houses")->addChild(house);
    row.bindTo(house.get());
    _houses.emplace_back(row, house.get());
  }
}

void ClubSceneMediator::refreshView() {
  _isStale = false;
  const ClubBasisInfo* club = _clubSystem->getClubInfoOj();
  ClubLook::showEmblem(child("plate.emblem"), club->getIcon());
  setText("plate.txt_name", club->getName());
  setText("plate.txt_level", ClubLook::getLevelText(club->getLevel()));
  setText("plate.txt_members", ClubLook::getMembersText(club->getPlayerCount(), club->getMemberLimitCount()));
  for (const auto& [row, house] : _houses) {
    EntryState state = row.getState();
    // Locked houses are shown in grey, so that the yard has no gaps.
    if (!row.getUnlock()) state.isShown = true;
    showEntry(house, row, state);
  }
}
