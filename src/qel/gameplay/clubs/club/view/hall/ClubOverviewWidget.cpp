#include "qel/gameplay/clubs/club/view/hall/ClubOverviewWidget.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"

namespace {

struct HallButton {
  const char *node, *caption, *popup;
  ClubRight right;
};
constexpr HallButton kHallButtons[] = {
    {"btn_rename", "Club_Hall_Rename", "ClubChangeNameTipView", ClubRight::kRepresent},
    {"btn_slogan", "Club_Hall_Slogan", "ClubSloganTipView", ClubRight::kRun},
    {"btn_welcome", "Club_Hall_Welcome", "ClubWelcomeTipView", ClubRight::kRun},
    {"btn_mail", "Club_Hall_Mail", "ClubMailTipView", ClubRight::kRun},
};

ClubCard makeOwnCard(const ClubSystem& clubs) {
  const ClubBasisInfo* club = clubs.getClubInfoOj();
  ClubCard card;
  card.name = club->getName();
  card.icon = club->getIcon();
  card.slogan = club->getSlogan();
  card.presidentName = club->getProprieterName();
  card.level = club->getLevel();
  card.rank = club->getRank();
  card.playerCount = club->getPlayerCount();
  card.playerMax = club->getMemberLimitCount();
  for (const Ref<ClubMemberRecord>& member : clubs.getMembers()) card.combat += member->getCombat();
  return card;
}

}  // namespace

void ClubOverviewWidget::userInject() {
  for (const HallButton& button : kHallButtons)
    bindWidget<ThreeLevelViceButton>(button.node, {.text = Strings::get(button.caption),
                                                   .onClick = [this, &button] { dispatch(PopupEvent(button.popup)); }});
  bindWidget<ThreeLevelViceButton>(
      "btn_leave", {.text = Strings::get("Club_Hall_Leave"), .onClick = bind(&ClubOverviewWidget::onClickLeave)});
  _log = LuaTableView::placeOn(child("log"),
                               {.cellNumFunc = whileAlive([this] { return _clubSystem->getHappenings().size(); }),
                                .cellTemplate = Ref<Node>(child("clone_line")),
                                .fillCell = bind(&ClubOverviewWidget::fillLine),
                                .gap = 2});
  for (const EventType event : {EVT_CLUB_SYNCHRONIZED, EVT_CLUB_MEMBERS_CHANGED})
    mapEventListener(event, &ClubOverviewWidget::refreshView);
}

void ClubOverviewWidget::refreshView() {
  const ClubBasisInfo* club = _clubSystem->getClubInfoOj();
  ClubLook::showCard(child("card"), makeOwnCard(*_clubSystem));
  setText("txt_donated", Strings::get("Club_Hall_Donated", {{"count", club->getTodayDonation()}}));
  for (const HallButton& button : kHallButtons) child(button.node)->setVisible(club->may(button.right));
  _log->reloadData();
}

// The latest happening stands first.
void ClubOverviewWidget::fillLine(Node* line, int index) {
  const Value& log = _clubSystem->getHappenings();
  Value happening = log[log.size() - 1 - static_cast<size_t>(index)];
  if (happening["kind"] == "Position")
    happening.set("value", ClubSystem::getPositionNameStr(static_cast<ClubPosition>(happening["value"].asInt32())));
  line->setText("txt_words", Strings::get("Club_Log_" + happening["kind"].asText(), happening));
  line->setText("txt_time", ClubSystem::getTimeStr(GameServerAgent::remoteTimestamp() - happening["time"].asInt()));
}

void ClubOverviewWidget::onClickLeave() {
  const ClubBasisInfo* club = _clubSystem->getClubInfoOj();
  const bool isPresident = club->getPosition() == ClubPosition::kProprieter;
  if (isPresident && club->getPlayerCount() > 1) return ui::toast(*this, std::to_string(GS_CLUB_HAND_OVER_FIRST));
  const std::string question =
      Strings::get(isPresident ? "Club_Ask_Dissolve" : "Club_Ask_Leave", {{"clubName", club->getName()}});
  ClubLook::askFirst(*this, ClubLook::toQuestion(question), whileAlive([this] { _clubSystem->requestQuitClub(); }));
}
