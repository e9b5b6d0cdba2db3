#include "qel/gameplay/campaign/stage/hard/HardTeamPanels.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/tips/Hint.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/model/HardStagePoint.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"

Ref<Node> HardTeamPanels::createWidgetNode() { return Layouts::load("asset/ui/hardStage/embattle"); }

void HardTeamPanels::userInject() {
  BaseWidget::userInject();
  static constexpr ButtonHandler<HardTeamPanels> kBtnHandlers[] = {{"btn_sprule", &HardTeamPanels::onClickSpRule}};
  mapButtonHandlers(kBtnHandlers);
  Clip* light = getView()->child<Clip>("rule.light");
  light->addEndCallback([light] { light->stop(); });
  setText("Text_tips", Strings::get(_point->getIsFinishFirstBattle() ? "Stage_Hard_UI_17" : "Stage_Hard_UI_16"));
}

std::string_view HardTeamPanels::getRuleKey() const { return _point->getSpecialRule()[_teamIndex - 1].text(); }

void HardTeamPanels::showTeam(int teamIndex, bool pointsAtBuff) {
  _teamIndex = teamIndex;
  showTitle();
  setText("rule.Text_buff",
          develop::SkillPrototype::getEffectDescByEffectId(_point->getBuffSkill()[teamIndex - 1].text(), 1));
  setText("recommended.txt_combat", std::to_string(_point->getRecommendCombat(teamIndex)));
  child("rule.light")->setVisible(pointsAtBuff);
  child("btn_sprule")->setVisible(!getRuleKey().empty());
  hideSpecialRulePanel();
  if (!getRuleKey().empty() && _teamsWithRuleShown.insert(teamIndex).second) showSpecialRuleAnim();
}

void HardTeamPanels::setHardTextStyle(Text* label, int teamIndex) {
  label->setTextColor(Color::hex(teamIndex == 1 ? 0xffc46a : 0x9fe0ff));
}

void HardTeamPanels::showTitle() {
  const Ref<Clip> banner = Clip::create(StringFormat("text{}_emengfuben", _teamIndex));
  banner->setName("banner");
  banner->addEndCallback([banner = banner.get()] { banner->stop(); });
  auto* title = banner->child<Text>("Text_title");
  title->setString(HardStagePoint::getTeamNameByIndex(_teamIndex));
  setHardTextStyle(title, _teamIndex);
  child("title")->removeAllChildren();
  child("title")->addChild(banner);
}

// The panel hangs from its upper edge, so it grows downwards with the text.
void HardTeamPanels::fillSpecialRulePanel() {
  constexpr float kWidth = 296, kAroundText = 70;
  setText("sprule.Text_desc", Strings::get(getRuleKey()));
  child("sprule.Image_1")->setContentSize({kWidth, kAroundText + child("sprule.Text_desc")->getHeight()});
}

void HardTeamPanels::showSpecialRuleAnim() {
  fillSpecialRulePanel();
  child("sprule")->runAction(
      act::sequence({act::show(), act::scaleTo(0.06f, 1.1f), act::scaleTo(0.06f, 1), act::delay(5), act::hide()}));
}

void HardTeamPanels::hideSpecialRulePanel() {
  Node* panel = child("sprule");
  panel->stopAllActions();
  panel->setScale(1);
  panel->setVisible(false);
}

void HardTeamPanels::onClickSpRule(Node*, TouchEventType type) {
  if (type == TouchEventType::kBegan) fillSpecialRulePanel();
  Hint::showWhileHeld(*child("sprule"), type);
}
