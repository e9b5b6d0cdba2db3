#include "qel/gameplay/challenges/equipStage/view/EquipStageDifficultyMediator.h"

#include <algorithm>
#include <stdexcept>

#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/challenges/equipStage/controller/EquipStageSystem.h"
#include "qel/gameplay/heroes/hero/team/Team.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/heroes/team/view/TeamKeeper.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/utils/qelAudio.h"

namespace {

// Leaves out the substitutes, since the equipment stages have none.
Value describeForgeTeam(const Team& team) { return Value::list({TeamRecord::withoutSubstitutes(team.getData())}); }

}  // namespace

void EquipStageDifficultyMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  mapEventListener(EVT_RESET_DONE, &EquipStageDifficultyMediator::onReset);
}

void EquipStageDifficultyMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  _data = data;
  _stageId = data["stageId"].asText();
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("EquipStage_Title_Difficulty"),
                                             .currencyInfo = {"IR_Diamond", "IR_Gold"},
                                             .onBack = [this] { dismiss(); },
                                             .hasAnim = true});
  const Value& pointIds = _equipStageSystem->getShowPointIdList(_stageId);
  if (!pointIds) throw std::invalid_argument(StringFormat("error [{}] point list is nil", _stageId));
  auto* list = child<ListView>("list");
  growWithWindow(*list, [list](Size more) { GameStyle::resizeWidgetByDelta(list, more.width, 0); });
  size_t lastOpen = 0;
  for (size_t i = 0; i < pointIds.size(); ++i) {
    const bool isClosed = _equipStageSystem->isPointClose(_stageId, pointIds[i].text());
    list->pushItem(createCell(ConfigReader::requireRecordById("StageEquipPoint", pointIds[i].text()), isClosed));
    if (!isClosed) lastOpen = i + 1;
  }
  scrollTo(std::min(lastOpen + 1, pointIds.size()), pointIds.size());
}

Ref<Node> EquipStageDifficultyMediator::createCell(const Value& point, bool isClosed) {
  Ref<Node> cell = ui::copyOf(child("clone_cell"), point["Id"].text());
  const std::string color = point["PointColor"].asText();
  cell->child<Image>("ground")->setPicture("asset/ui/equipStage/bg_StageEquip_difficulty_" + color + ".png");
  cell->child<Image>("lock")->setPicture("asset/ui/equipStage/ico_StageEquip_lock_" + color + ".png");
  cell->child("lock")->setVisible(isClosed);
  cell->child("passed")->setVisible(_equipStageSystem->isPassPoint(_stageId, point["Id"].text()));
  cell->setText("txt_name", Strings::get(point["PointName"].text()));
  GameStyle::setEquipStageLabelEffect(cell->child("txt_name"), point["PointColor"].asInt32());
  ui::putInto(cell->child("tip"), GameStyle::createRichText(describeTip(point, isClosed)));
  addRewards(cell->child("rewards"), point);
  if (!isClosed)
    bindWidget<TwoLevelMainButton>(
        cell->child("btn_challenge"),
        {.text = Strings::get("StageEquip_Challenge"), .onClick = [this, point] { onClickChallenge(point); }});
  return cell;
}

std::string EquipStageDifficultyMediator::describeTip(const Value& point, bool isClosed) const {
  const std::string_view pointId = point["Id"].text();
  const auto tell = [](const char* key, const Value& factor) {
    return Strings::get(key, {{"fontName", DEFAULT_TTF_FONT}, {"factor1", factor}});
  };
  if (!isClosed) return tell("StageEquip_Text5", _equipStageSystem->getRecommendCombatShow(pointId));
  return tell(_equipStageSystem->isPointLevelReached(pointId) ? "StageEquip_Text6" : "StageEquip_Text4",
              point["UnlockLevel"]);
}

void EquipStageDifficultyMediator::addRewards(Node* row, const Value& point) {
  constexpr float kGap = 10;
  const float step = child("clone_reward")->getWidth() + kGap;
  float x = (row->getWidth() + kGap - step * static_cast<float>(point["ShowReward"].size())) / 2;
  for (const Value& shown : point["ShowReward"].items()) {
    const Ref<Node> cell = ui::copyOf(child("clone_reward"));
    const Value item = Value::map({{"id", shown["id"]}});
    const Ref<IconWidget> icon = IconFactory::createIcon(item);
    ui::putInto(cell->child("icon"), icon, 0.6f);
    IconFactory::bindTouchHander(icon.get(), this, item, {.needDelay = true});
    cell->child<Image>("chance")->setPicture("asset/ui/equipStage/bg_StageEquip_probability_" +
                                             shown["picture"].asText() + ".png");
    cell->setText("chance.text", Strings::get(shown["text"].text()));
    cell->setPosition(std::exchange(x, x + step), 0);
    row->addChild(cell);
  }
}

// Scrolls until the cell ends at the right edge, or as far as the list goes.
void EquipStageDifficultyMediator::scrollTo(size_t cellNumber, size_t cellCount) {
  auto* list = child<ListView>("list");
  const float width = child("clone_cell")->getWidth();
  const float hidden = width * static_cast<float>(cellCount) - list->getWidth();
  if (hidden > 0)
    list->scrollToPosition({-std::clamp(width * static_cast<float>(cellNumber) - list->getWidth(), 0.f, hidden), 0}, 0);
}

void EquipStageDifficultyMediator::onClickChallenge(const Value& point) {
  qelAudio::play("Se_Click_Embattle");
  if (!mayBeginBattle(*this)) return;
  if (!_equipStageSystem->isStageOpen(_stageId))
    return ui::toast(*this, ConfigReader::getDataByNameIdAndKey("StageEquip", _stageId, "Desc").text());
  if (_equipStageSystem->isPointClose(_stageId, point["Id"].text())) return ui::toast(*this, "SPECIAL_STAGE_TEXT_7");
  if (!_equipStageSystem->hasChallengeTimes()) return ui::toast(*this, "SPECIAL_STAGE_TEXT_8");
  dispatch(ViewEvent(EVT_PUSH_VIEW, "TeamEmbattleMainView", {}, describeEmbattle(point)));
}

Value EquipStageDifficultyMediator::describeEmbattle(const Value& point) {
  const Value& matrix =
      ConfigReader::requireRecordById("BattleMatrix", ConfigReader::getConfigValue("StageEquip_Matrix").text());
  Value rules = Value::list();
  for (const Value& rule : {_data["pointSkill"]["Desc"], point["SpecialSkillDesc"]})
    if (rule.isOn()) rules.add(rule);
  // A player without a team for this stage begins with their main team.
  const Team& saved = _equipStageSystem->getTeam(_stageId);
  const Team& team = saved.getMembers().empty() ? *_developSystem->getTeamBook()->getTeam(TeamType::kMain) : saved;
  // The line-up outlasts this screen, which closes at a reset. So its callbacks belong to the System.
  EquipStageSystem* system = _equipStageSystem.get();
  const auto keeper = make<TeamKeeper>();
  keeper->saveCallback =
      system->whileAlive([system, stageId = _stageId](const Value& teams, bool, const TeamKeeper::Done& done) {
        system->requestStageTeamUp(stageId, teams[0], done, true);
      });
  keeper->fillCallback = system->whileAlive([system, stageId = _stageId](const TeamKeeper::Show& show) {
    system->requestStageAutoTeamUp(stageId, [=] { show(describeForgeTeam(system->getTeam(stageId))); });
  });
  keeper->battleCallback = system->whileAlive([system, stageId = _stageId, pointId = point["Id"]](const Value& lineUp) {
    const Value team = TeamRecord{{lineUp["pos"]}, lineUp["subPos"]}.toValue();
    system->requestEnterEquipStage(Value::map({{"pointId", pointId}, {"stageSect", stageId}, {"team", team}}));
  });
  return Value::map({{"env", GameEnvType::kEquipStage},
                     {"challengeTime", ConfigReader::getDataByNameIdAndKey(
                                           "BattleConfig", point["StageBattleConfig"].text(), "TimeLimit")},
                     {"ruleList", rules},
                     {"recommendedHeroSkill", _data["pointSkill"]["Skill"]},
                     {"battleField", matrix["BattleField"]},
                     {"maxHeroNumber", matrix["Martrix"]},
                     {"showStoolHero", false},
                     {"onlyShowMainStage", true},
                     {"isOnlyShow", true},
                     {"tabType", -1},
                     {"viewName", "SpStageTeamView"},
                     {"heroRecommend", _data["heroRecommend"]},
                     {"equipStageId", _stageId},
                     {"teams", describeForgeTeam(team)},
                     {"forceSave", true},
                     {"showScreenBtn", true},
                     {"showHeroBonus", true},
                     {"keeper", keeper}});
}
