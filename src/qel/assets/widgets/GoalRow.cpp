#include "qel/assets/widgets/GoalRow.h"

#include <algorithm>

#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/icons/IconGroupWidget.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/tips/ItemTips.h"

namespace {

constexpr float kTextX = 20, kTextXBesidePicture = 96, kRewardScale = 0.6f;

void showRewards(ViewPart& screen, Node* place, const Value& rewards) {
  Ref<Node> known(place->getChildByName("icons"));
  if (!known) {
    known = make<IconGroupWidget>();
    known->setName("icons");
    place->addChild(known);
  }
  auto* icons = static_cast<IconGroupWidget*>(known.get());
  icons->refresh(rewards, {.gap = 8}, [&screen](BaseIconWidget* icon, int, const Value& reward) {
    IconFactory::bindTouchHander(icon, &screen, reward, {.needDelay = true});
  });
  icons->setScale(kRewardScale);
  icons->setPosition(place->getWidth() - icons->getWidth() * kRewardScale / 2, place->getHeight() / 2);
}

}  // namespace

void fillGoalRow(ViewPart& screen, Node* row, const GoalRow& goal) {
  auto* picture = row->child<Image>("picture");
  picture->setVisible(!goal.picture.empty());
  if (!goal.picture.empty()) picture->setPicture(goal.picture);
  const float x = goal.picture.empty() ? kTextX : kTextXBesidePicture;
  for (const char* name : {"txt_title", "txt_text"})
    row->child(name)->setPosition(x, row->child(name)->getPosition().y);
  row->setText("txt_title", goal.title);
  row->setText("txt_text", goal.text);

  Node* progress = row->child("progress");
  progress->setVisible(goal.target > 0);
  if (goal.target > 0) {
    const int64_t current = std::min(goal.current, goal.target);
    progress->child<Bar>("bar")->setPercent(100 * static_cast<float>(current) / static_cast<float>(goal.target));
    progress->setText("txt_progress", StringFormat("{}/{}", current, goal.target));
  }
  showRewards(screen, row->child("rewards"), goal.rewards);

  row->child("img_done")->setVisible(goal.isDone);
  for (const char* name : {"btn_take", "btn_go"}) {
    auto* button = row->child<Button>(name);
    button->setVisible(!goal.isDone && !goal.button.empty() && goal.isMain == (name == std::string_view("btn_take")));
    button->setTitleText(goal.button);
    GameStyle::setBtnClickEffect(button, [onClick = goal.onClick](Node*, TouchEventType) { onClick(); });
  }
}
