#include "qel/battle/view/cards/BattleCardWidget.h"

#include "engine/nodes/Image.h"
#include "qel/base/config/ConfigReader.h"

std::string_view BattleCardWidget::starPicture(int number, int innerAttrPage, bool isFull) {
  static const int64_t kLastPage = ConfigReader::getConfigValue("Hero_InnerAttr_MaxPage").asInt();
  const bool isAdvanced = number < innerAttrPage || (innerAttrPage == kLastPage && isFull);
  return isAdvanced ? "zd_card_star_red.png" : "zd_xingxign2.png";
}

void BattleCardWidget::reloadIconImage(std::string_view path) {
  if (auto* icon = getView()->child<Image>("main.icon")) icon->setPicture(path);
}

void BattleCardWidget::restoreNormalState(std::optional<Vec2> position) {
  getView()->setZOrder(1);
  if (position) getView()->setPosition(*position);
}

Ref<Node> BattleCardWidget::cloneView() {
  Ref<Node> copy = child("main")->clone();
  copy->setTouchEnabled(false);
  auto view = make<Node>();
  view->setContentSize(getView()->getContentSize());
  view->addChild(copy);
  return view;
}
