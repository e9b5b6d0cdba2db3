#include "qel/gameplay/contests/wof/view/map/WOFTaskMarks.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTask.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTaskBook.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"
#include "qel/utils/toast/ToastEvent.h"

void WOFTaskMarks::refreshArmies() {
  const WOFScheduleTaskBook& tasks = getGame().getWOFTaskBook();
  const WOFLayerManager& layers = _options.map->getLayers();
  layers.armies->removeViewsIf([&](const std::string& id, const Node&) { return !tasks.getScheduleTaskById(id); });
  layers.lines->removeViewsIf([&](const std::string& id, const Node&) {
    return id != WOFLineLayer::kPreStartOff && !tasks.getScheduleTaskById(id);
  });
  for (const auto& [id, task] : tasks.getTaskMap()) {
    const WOFTeam* team = getGame().getTeamBook().getTeamByIndex(task->getTeamIndex());
    if (task->getType() > WOFScheduleTaskType::kMoving || !team || layers.armies->getView(id)) continue;
    layers.armies->addView(id, make<WOFArmyView>(task, *team, _options.map->getWOFContext(), _options.onTouchArmy));
    layers.lines->createLineView(id, task->getStartPos(), task->getTargetPos(), false);
    if (task->getFound().empty() || !getGame().tellOnce(id)) continue;
    for (const Value& found : task->getFound().items())
      dispatch(ShowTipEvent(Strings::get(
          "WOF_Found",
          {{"amount", found["amount"]},
           {"name", Strings::get(ConfigReader::getRecordById("Item", found["code"].text())["Name"].text())}})));
  }
}

void WOFTaskMarks::refreshSliders() {
  const WOFScheduleTaskBook& tasks = getGame().getWOFTaskBook();
  const WOFLayerManager& layers = _options.map->getLayers();
  layers.sliders->removeViewsIf([&](const std::string& id, const Node&) { return !tasks.getScheduleTaskById(id); });
  for (const WOFScheduleTaskType type : {WOFScheduleTaskType::kGiveUpGrid, WOFScheduleTaskType::kBuildFort})
    for (const auto& [id, task] : tasks.getScheduleTasksByType(type))
      if (!layers.sliders->getView(id) && layers.grids->getGridView(task->getPos()))
        layers.sliders->addView(id, make<WOFGridSliderView>(task, _options.map->getWOFContext()));
}

void WOFTaskMarks::ringArmy(int teamIndex) {
  for (const auto& [id, army] : _options.map->getLayers().armies->getViews())
    army->refreshCircle(army->getTeamIndex() == teamIndex);
}
