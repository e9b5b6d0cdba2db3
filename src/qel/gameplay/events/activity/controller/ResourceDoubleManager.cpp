/*
 * Keeps the settings of live drop events by kind of stage, so that lookups needn't search the
 * events.
 */
#include "qel/gameplay/events/activity/controller/ResourceDoubleManager.h"

#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "vosk/Injector.h"

Value ResourceDoubleManager::getDoubleResConfigByEvn(std::initializer_list<std::string_view> stageKinds) const {
  for (std::string_view kind : stageKinds)
    if (_configByStageKind.has(kind)) return _configByStageKind[kind];
  return {};
}

// Rebuilds everything, so ended events vanish. If two live events share a kind, the later one in
// the list wins.
void ResourceDoubleManager::refresh() {
  _configByStageKind = {};
  for (const auto& activity : getInjector()->getInstance<ActivitySystem>()->getActivitysByType("RESOURCEDOUBLE"))
    for (const Value& kind : activity->getActivityConfig()["evn"].items())
      if (activity->isLive()) _configByStageKind.set(kind.text(), activity->getActivityConfig());
}
