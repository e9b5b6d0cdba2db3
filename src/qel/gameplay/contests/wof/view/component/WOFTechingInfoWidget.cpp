#include "qel/gameplay/contests/wof/view/component/WOFTechingInfoWidget.h"

#include <utility>

#include "engine/nodes/Text.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/wof/model/WOFTechItem.h"
#include "qel/gameplay/contests/wof/view/WOFTexts.h"
#include "qel/gameplay/contests/wof/view/component/WOFTechIconWidgets.h"
#include "qel/rules/wof/WOFKinds.h"

void WOFTechingInfoWidget::refreshView() {
  const auto tasks = getGame().getWOFTaskBook().getScheduleTasksByType(WOFScheduleTaskType::kTech);
  setVisible(!tasks.empty());
  if (std::exchange(_shown, tasks) == tasks) return;
  Node* rows = child("rows");
  rows->removeAllChildren();
  for (const auto& [id, task] : tasks) {
    const Ref<WOFTechItem> tech = getGame().getWOFPlayer().getTechsMap().getTechItemById(task->getTechId());
    if (!tech) continue;
    const Ref<Node> row = ui::copyOf(child("cell"));
    row->setName(tech->getId());
    row->setPosition(0, rows->getChildren().size() * (row->getHeight() + 4));
    rows->addChild(row);
    WOFTechIconWidgets(row->child("icon")).updateView(*tech, false);
    row->setText("txt_name", Strings::get(tech->getItemName()));
    WOFStartCountdown(row->child<Text>("txt_time"), task->getEndTime());
    WOFOnRelease(row->child("btn_speed"),
                 [speedUp = _options.onTouchUpSpeed, techId = tech->getId()] { speedUp(techId); });
  }
}
