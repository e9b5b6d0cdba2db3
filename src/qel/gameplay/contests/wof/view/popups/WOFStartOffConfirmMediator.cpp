#include "qel/gameplay/contests/wof/view/popups/WOFStartOffConfirmMediator.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/wof/model/WOFFighter.h"
#include "qel/gameplay/contests/wof/model/map/WOFMap.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapThings.h"
#include "qel/gameplay/contests/wof/view/WOFTexts.h"
#include "qel/gameplay/contests/wof/view/component/team/WOFTeamIconWidget.h"
#include "qel/rules/wof/WOFRules.h"

void WOFStartOffConfirmMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _type = static_cast<StartOffType>(data["startOffType"].asInt32(1));
  _teamIndex = data["teamIndex"].asInt32(1);
  _target = WOFCell::of(data["target"]);
  bindFrame(Strings::get(_type == StartOffType::kExpedition ? "WOF_Action_attack"
                         : _type == StartOffType::kExplore  ? "WOF_Action_explore"
                                                            : "WOF_Action_dispatch"));
  bindWidget<TwoLevelMainButton>(
      "main.btn_go", {.text = Strings::get("WOF_Go"), .onClick = bind(&WOFStartOffConfirmMediator::onClickGo)});
  const WOFTeam& team = *_wOFSystem->getCurrentWOFGame().getTeamBook().getTeamByIndex(_teamIndex);
  WOFTeamIconWidget(child("main.own")).updateView(team, false);
  setText("main.txt_own", Strings::get("WOF_Combat", {{"combat", team.getCombat()}}));
  showTarget();
  showWay(team, WOFCell::of(data["srcLogic"]));
}

void WOFStartOffConfirmMediator::showTarget() {
  const WOFMap& map = _wOFSystem->getMapData();
  const WOFGrid* grid = map.getMapGrid(_target);
  const WOFBuilding* building = map.getMapBuilding(_target);
  const WOFItem* item = map.getItem(_target);
  const bool isAttack = _type == StartOffType::kExpedition && grid;
  child("main.rival")->setVisible(isAttack);
  child("main.img_goal")->setVisible(!isAttack);
  if (isAttack) {
    WOFTeamIconWidget(child("main.rival")).showLead(grid->guards);
    return setText("main.txt_rival",
                   Strings::get("WOF_Combat", {{"combat", WOFTeamIconWidget::getGuardsCombat(grid->guards)}}));
  }
  auto* goal = child<Image>("main.img_goal");
  goal->setPicture(building ? building->getImg() : "wof_item.png");
  goal->setScale(110 / goal->getHeight());
  setText("main.txt_rival", building ? building->getName() : item ? item->getItemPrototype()->getName() : "");
}

void WOFStartOffConfirmMediator::showWay(const WOFTeam& team, WOFCell source) {
  double speed = team.getCaptain() ? team.getCaptain()->getSpeed() : 1;
  int stamina = WOFRules::getSetting("Stamina").asInt32();
  for (const WOFFighter* fighter : team.getFighters()) {
    speed = std::min(speed, fighter->getSpeed());
    stamina = std::min(stamina, fighter->getStaminaCount(GameServerAgent::remoteTimeMillis()));
  }
  const int cost = _type == StartOffType::kDispatch ? 0 : WOFRules::getSetting("StaminaCost").asInt32();
  setText("main.txt_way",
          Strings::get("WOF_Way", {{"from", WOFGetFormatTextByLogicExt(source)},
                                   {"to", WOFGetFormatTextByLogicExt(_target)},
                                   {"time", WOFGetClockText(WOFRules::getMarchMs(source, _target, speed) / 1000)}}));
  setText("main.txt_stamina", Strings::get("WOF_Stamina", {{"cost", cost}, {"held", stamina}}));
}

void WOFStartOffConfirmMediator::onClickGo() {
  switch (_type) {
    case StartOffType::kExpedition: _wOFSystem->requestExpedite(_target, _teamIndex); break;
    case StartOffType::kExplore: _wOFSystem->requestExploreGrid(_target, _teamIndex); break;
    case StartOffType::kDispatch: _wOFSystem->requestDispatch(_target, _teamIndex); break;
  }
  close();
}
