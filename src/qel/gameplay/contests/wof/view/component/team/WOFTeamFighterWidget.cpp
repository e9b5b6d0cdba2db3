#include "qel/gameplay/contests/wof/view/component/team/WOFTeamFighterWidget.h"

#include <algorithm>
#include <optional>

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTask.h"
#include "qel/gameplay/contests/wof/view/WOFTexts.h"
#include "qel/gameplay/contests/wof/view/component/team/WOFTeamIconWidget.h"
#include "qel/rules/wof/WOFRules.h"

WOFTeamFighterWidget::WOFTeamFighterWidget(Node* node, Options options) : WOFWidget(node), _hero(options.hero) {
  if (const auto circle =
          GameStyle::createHeroCircleAnim(_hero->getConfig()["Type"].text(), _hero->getConfig()["School"].text())) {
    circle->setScale(1.1f);
    child("role_node")->addChild(circle);
  }
  if (const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(_hero->getModelId())) {
    figure->setScale(0.5f);
    child("role_node")->addChild(figure);
  }
  child("touch_layer")->addTouchEventListener(options.onTouchEvent);
}

void WOFTeamFighterWidget::refreshInfoView() {
  auto *name = child<Text>("hero_name_text"), *level = child<Text>("hero_lv_text");
  WOFShowHeroName(name, *_hero);
  level->setString(Strings::get("WOF_Level", {{"level", _hero->getLevel()}}));
  level->setPosition(name->getBoundingBox().right() + 8, name->getPosition().y);
  child<Image>("img_type")->setPicture(GameStyle::getHeroTypePicName(_hero->getConfig()["Type"].text()));

  Node* stars = child("stars_node");
  stars->removeAllChildren();
  for (int i = 0; i < _hero->getStar(); ++i) {
    const auto star = make<Image>("ty_x_tx.png");
    star->setScale(0.8f);
    star->setPosition(8.f * i - 4.f * _hero->getStar(), 0);
    stars->addChild(star);
  }
  const WOFFighter* fighter = getFighter();
  setText("hp_text", fighter ? std::to_string(fighter->getHp()) : WOFRules::getSetting("Hp").asText());
  child<Bar>("hp_bar")->setPercent(fighter ? 100.f * fighter->getHp() / std::max(1, fighter->getMaxHp()) : 100);
}

void WOFTeamFighterWidget::refreshFighterState() {
  const auto type = getFighter() ? getFighter()->getCurSchTaskType() : std::nullopt;
  const WOFScheduleTask* task =
      type ? getGame().getWOFTaskBook().getScheduleTasksByTypeAndHeroId(*type, _hero->getId()) : nullptr;
  child("task_panel")->setVisible(task != nullptr);
  WOFStartCountdown(child<Text>("task_panel.left_time"), task ? task->getEndTime() : 0);
}

void WOFTeamFighterWidget::refreshInfoAndTaskView() {
  refreshInfoView();
  refreshFighterState();
}

void WOFTeamFighterWidget::setPosition(Vec2 position) {
  getView()->setPosition(position);
  getView()->setZOrder(852 - static_cast<int>(position.y));
}
