#include "qel/gameplay/contests/wof/view/component/army/WOFStartOffArmyInfWidget.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/gameplay/contests/wof/view/component/team/WOFTeamIconWidget.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/rules/wof/WOFKinds.h"

void WOFStartOffArmyInfWidget::refresh() {
  auto* list = child<ListView>("main.listview");
  list->removeAllItems();
  for (const int index : listTeams())
    if (const WOFTeam* team = getGame().getTeamBook().getTeamByIndex(index); team && team->getCaptain())
      list->pushItem(makeRow(*team));
  // The list ends below its last row, so that the map takes the touches there.
  const float height = list->getItems().empty() ? 0 : list->getItems().size() * list->getItem(0)->getHeight();
  list->setContentSize({list->getWidth(), height});
}

std::vector<int> WOFStartOffArmyInfWidget::listTeams() const {
  std::vector<int> indexes;
  for (const auto& [id, task] : getGame().getWOFTaskBook().getTaskMap())
    if (task->isRecallable() || task->getType() == WOFScheduleTaskType::kExpeditionBack)
      indexes.push_back(task->getTeamIndex());
  for (const WOFTeam& team : getGame().getTeamBook().getTeams()) {
    const bool isListed = team.getState() == WOFTeamState::kMovement || team.getState() == WOFTeamState::kInjury;
    if (isListed && std::ranges::count(indexes, team.getIndex()) == 0) indexes.push_back(team.getIndex());
  }
  return indexes;
}

Ref<Node> WOFStartOffArmyInfWidget::makeRow(const WOFTeam& team) const {
  const Ref<Node> row = Layouts::load("asset/ui/WOFStartOffListItem.csb");
  const Hero& captain = *team.getCaptain()->getHero();
  WOFShowHeroName(row->child<Text>("txt_name"), captain);
  row->child<Image>("img_head")->setPicture(RoleFactory::createRolePicPath(captain.getModelId(), RolePicType::kHead));
  row->child("img_state")->setVisible(team.isAway());
  row->child<Image>("img_state")
      ->setPicture(team.getState() == WOFTeamState::kMarch ? "img_DDT_29.png" : "img_DDT_25.png");
  WOFOnRelease(row.get(), [handler = _options.handler, index = team.getIndex()] { handler(index); });
  return row;
}
