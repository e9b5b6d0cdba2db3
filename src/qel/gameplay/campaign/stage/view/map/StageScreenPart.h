#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/view/map/StageMediator.h"

// Base of the stage screen's parts. `screen()` knows which stage and map are shown, and leads to the other parts.
class StageScreenPart : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

 protected:
  StageMediator& screen() const { return static_cast<StageMediator&>(*getMediator()); }
  StageType getType() const { return screen().getCurStageType(); }
  int getMapIndex() const { return screen().getMapIndex(); }

  Inject<StageSystem> _stageSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
};
