#include "qel/gameplay/campaign/stage/hard/HardPointDetailMediator.h"

#include "engine/nodes/Image.h"
#include "foundation/Format.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/campaign/eventPoint/EventPointEvents.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"
#include "qel/gameplay/campaign/stage/model/StarConditionText.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/utils/qelAudio.h"

void HardPointDetailMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _point = data["point"].asObject<HardStagePoint>();
  if (!_point) return;
  bindFrame(Strings::get("Stage_Point_Detail_Title", {{"mapIndex", _point->getOwner()->getIndex()},
                                                      {"pointIndex", _point->getOrder()},
                                                      {"pointName", _point->getName()}}),
            bind(&HardPointDetailMediator::onClickClose));
  static constexpr ButtonHandler<HardPointDetailMediator> kBtnHandlers[] = {
      {"main.btn_rules", &HardPointDetailMediator::onClickRules}};
  mapButtonHandlers(kBtnHandlers);
  mapEventListener(EVT_HARDSTAGE_POINTREWARD_SUCC, &HardPointDetailMediator::showRewardStates);
  showStars();
  for (const HardStagePoint::TeamEntry& team : _point->getTeamList()) showHalf(team.index);
  bindWidget<CostLineWidget>("main.cost", {.costs = makeCost(CurrencyIdKind::kPower, _point->getCostEnergy()),
                                           .style = {.ground = Ground::kDark}});
  setupReward("first", _point->getFirstKillReward());
  setupReward("star", _point->getAllStarReward());
  showRewardStates();
}

void HardPointDetailMediator::showStars() {
  for (int star = 1; Node* row = getView()->child(StringFormat("main.star{}", star)); ++star) {
    const Value& condition = _point->getStarCondition()[star - 1];
    row->setVisible(!condition.isNothing());
    if (condition) row->setText("txt", describeStarCondition(condition));
    if (star <= _point->getStarCount()) row->child<Image>("star")->setPicture("star_normal.png");
  }
}

void HardPointDetailMediator::showHalf(int teamIndex) {
  const int side = teamIndex - 1;
  Node* half = child("main")->child(_point->getTeamByIndex(teamIndex).id);
  half->setText("txt_combat", std::to_string(_point->getRecommendCombat(teamIndex)));
  half->setText("txt_buff", develop::SkillPrototype::getEffectDescByEffectId(_point->getBuffSkill()[side].text(), 1));
  showEnemies(half->child("enemies"), _point->getConfig()["StageArmy"][side]);
  bindWidget<TwoLevelMainButton>(half->child("btn_begin"), {.text = Strings::get("Stage_Hard_Begin"),
                                                            .onClick = [this, teamIndex] { onClickBegin(teamIndex); }});
}

void HardPointDetailMediator::showEnemies(Node* row, const Value& armyId) {
  constexpr float kWidth = 64, kStep = 69;
  float x = kWidth / 2;
  for (const Value& enemy : ConfigReader::requireRecordById("StageArmy", armyId.asText())["enemies"].items()) {
    const Value& model = ConfigReader::getDataByNameIdAndKey("StageEnemy", enemy["id"].asText(), "BattleModel");
    for (int64_t i = 0; i < enemy["amount"].asInt(); ++i, x += kStep) {
      const Ref<IconWidget> icon = IconFactory::createHeroIcon(Value::map({{"modelId", model}}), {.width = kWidth});
      icon->setPosition(x, row->getHeight() / 2);
      row->addChild(icon);
    }
  }
}

void HardPointDetailMediator::setupReward(const char* type, const Value& rewards) {
  Node* card = child("main")->child(type);
  fillRewardRow(*this, card->child("rewards"), rewards, TextAlign::kLeft);
  bindWidget<ThreeLevelMainButton>(card->child("btn_take"),
                                   {.text = Strings::get("Stage_Hard_Take"), .onClick = [this, type] {
                                      qelAudio::play("Se_Click_Common_1");
                                      _boxes->requestHardPointReward(_point->getId(), type);
                                    }});
}

void HardPointDetailMediator::showRewardStates() {
  using enum kHardPointRewardStatus;
  for (const auto& [type, status] :
       {std::pair("first", _point->getFirstRewardStatus()), std::pair("star", _point->getStarRewardStatus())})
    for (const auto& [part, shownAt] :
         {std::pair("txt_condition", kUnFinish), {"btn_take", kCanGet}, {"taken", kAllGet}})
      child("main")->child(type)->child(part)->setVisible(status == shownAt);
}

void HardPointDetailMediator::onClickBegin(int teamIndex) {
  qelAudio::play("Se_Click_Embattle");
  if (!_bagSystem->checkCostEnough(CurrencyIdKind::kPower, _point->getCostEnergy(), Shortage::kPopup)) return;
  close();
  dispatch(ViewEvent(EVT_PUSH_VIEW, "HardStageEmbattleView", {},
                     Value::map({{"point", Ref<BaseStagePoint>(_point)}, {"selectIndex", teamIndex}})));
}

void HardPointDetailMediator::onClickRules() { showRules(*this, Strings::get("Team_Rules"), "Stage_Hard_Rule"); }

void HardPointDetailMediator::onClickClose() {
  qelAudio::play("Se_Click_Close_2");
  dispatch(Event(EVT_LUCKBAG_TIPANI));
  close();
}
