#include "qel/gameplay/clubs/club/view/donation/ClubTechnologyMediator.h"

#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"

void ClubTechnologyMediator::setupUIViewHierarchy(const Value& data) {
  ClubRoomMediator::setupUIViewHierarchy(data);
  bindTopBar("Club_Entry_Donation", {"IR_Club", "IR_Gold", "IR_Diamond"});
  constexpr float kStep = 344;
  const std::vector<ClubTechPoint> points = _clubSystem->getClub()->getTechPoints();
  float x = -kStep * static_cast<float>(points.size() - 1) / 2;
  for (const ClubTechPoint& point : points) {
    const Ref<Node> card = ui::copyOf(child("clone_card"), point.id);
    card->setPosition(std::exchange(x, x + kStep), 0);
    child("points")->addChild(card);
  }
  refresh();
  mapEventListener(EVT_CLUB_SYNCHRONIZED, &ClubTechnologyMediator::refresh);
  keepFresh();
}

void ClubTechnologyMediator::showPoint(Node* node, const ClubTechPoint& point) {
  const int64_t exp = point.isAtTop() ? point.neededExp : point.exp;
  node->child<Image>("icon")->setPicture(point.icon);
  node->setText("txt_name", point.name);
  node->setText("progress.txt_level",
                point.isAtTop() ? Strings::get("Club_Point_Top") : ClubLook::getLevelText(point.level));
  node->setText("progress.txt_exp", StringFormat("{}/{}", exp, point.neededExp));
  node->child<Bar>("progress.bar")->setPercent(100 * static_cast<float>(exp) / static_cast<float>(point.neededExp));
}

void ClubTechnologyMediator::refresh() {
  for (const ClubTechPoint& point : _clubSystem->getClub()->getTechPoints())
    fillCard(child("points." + point.id), point);
  setText("txt_left", StringFormat("{}  {}/{}", Strings::get("Club_Donation_Left"),
                                   _clubSystem->getClub()->getCurDonateCount(), _clubSystem->getMaxDonateCount()));
}

void ClubTechnologyMediator::fillCard(Node* card, const ClubTechPoint& point) {
  const ClubBasisInfo* club = _clubSystem->getClubInfoOj();
  const bool isRecommended = club->getCurRecommendedPoint() == point.id;
  const bool mayRecommend = club->may(ClubRight::kRun) && !isRecommended && !point.isAtTop();
  showPoint(card, point);
  card->setText("txt_effect", point.effect);
  card->child("flag")->setVisible(isRecommended);
  card->child("btn_recommend")->setVisible(mayRecommend);
  Node* donate = card->child("btn_donate");
  donate->setPosition(
      mayRecommend ? card->getWidth() - card->child("btn_recommend")->getPosition().x : card->getWidth() / 2,
      donate->getPosition().y);
  const Value data = Value::map({{"techId", point.techId}, {"pointId", point.id}});
  for (Node* button : {donate, card->child("open")})
    ClubLook::onTap(button, whileAlive([this, data] { dispatch(PopupEvent("ClubDonationView", data)); }));
  ClubLook::onTap(card->child("btn_recommend"),
                  whileAlive([this, id = point.id] { _clubSystem->requestRecommendPoint(id); }));
}
