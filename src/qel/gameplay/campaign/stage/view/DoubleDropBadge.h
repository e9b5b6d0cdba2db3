#pragma once

#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/controller/ResourceDoubleManager.h"
#include "qel/gameplay/events/activity/view/widgets/ResourceDoubleWidget.h"
#include "qel/rules/stage/StageRules.h"
#include "vosk/Injector.h"

// Adds the badge `icon` to `parent`, where it is visible while an event multiplies the drops of the stage. Returns the
// badge, so that the caller can place it.
inline Node* addDoubleDropBadge(Injectable& owner, Node* parent, const Ref<ResourceDoubleIcon>& icon, StageType type) {
  ResourceDoubleWidget::addTo(icon, parent, owner.whileAlive([&owner, type] {
    Injector& injector = *owner.getInjector();
    if (!injector.getInstance<SystemKeeper>()->isUnlock(StageRules::getFeatureId(type))) return Value();
    return injector.getInstance<ActivitySystem>()->getResourceDoubleActivitySystem()->getDoubleResConfigByEvn(
        {StageRules::getWord(type)});
  }));
  return icon.get();
}
