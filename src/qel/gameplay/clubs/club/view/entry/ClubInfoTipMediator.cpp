#include "qel/gameplay/clubs/club/view/entry/ClubInfoTipMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/club/ClubEvents.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"

void ClubInfoTipMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Club_Card_Title"));
  _button = bindWidget<TwoLevelMainButton>("main.btn_apply", {.onClick = bind(&ClubInfoTipMediator::onClickApply)});
  _button->setVisible(false);
  _hidesButton = data["style"]["hideButton"].isOn();
  _hidesRank = data["style"]["hideRank"].isOn();
  _showsCombat = data["style"]["showCombat"].asFlag(true);
  mapEventListener(EVT_CLUB_ENTER_SUCC, &ClubInfoTipMediator::leave);

  const ClubCard given(data.has("info") ? data["info"] : data);
  if (!given.name.empty()) show(given);
  if (!given.clubId.empty() && given.serverName.empty())
    _clubSystem->requestClubCard(given.clubId, bind(&ClubInfoTipMediator::show));
}

void ClubInfoTipMediator::show(const ClubCard& card) {
  _card = card;
  ClubLook::showCard(child("main.card"), card);
  child("main.card.txt_rank")->setVisible(!_hidesRank);
  child("main.card.txt_combat")->setVisible(_showsCombat);
  const bool offersJoining = !_hidesButton && !_clubSystem->getHasJoinClub();
  _button->setVisible(offersJoining);
  _button->setButtonName(ClubLook::getJoinCaption(card));
  _button->getView()->setGray(!card.hasApplied && !_clubSystem->mayApply(card));
  child("main.txt_server")->setVisible(!offersJoining);
  setText("main.txt_server", card.serverName.empty() ? ClubLook::getRuleKind(card.rule) : card.serverName);
}

void ClubInfoTipMediator::onClickApply() {
  const Callback<void()> flip = whileAlive([this] {
    _card.hasApplied = !_card.hasApplied;
    if (_card.hasApplied) ui::toast(*this, "Club_Tip_Applied");
    show(_card);
  });
  if (_card.hasApplied)
    _clubSystem->requestCancelApply(_card.clubId, flip);
  else
    _clubSystem->requestApplyClub(_card.clubId, flip);
}
