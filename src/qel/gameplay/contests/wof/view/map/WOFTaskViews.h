#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "foundation/Callback.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTask.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"
#include "qel/gameplay/contests/wof/model/map/WOFMap.h"
#include "qel/gameplay/contests/wof/view/map/WOFLayerBase.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapContext.h"

// An army under way: its captain's head on a banner, with a countdown.
class WOFArmyView : public Node {
 public:
  WOFArmyView(Ref<WOFScheduleTask> task, const WOFTeam& team, const WOFMapContext& context,
              Callback<void(int teamIndex)> onTouchArmyView);

  int getTeamIndex() const { return _task->getTeamIndex(); }
  // Marks the army that the player has chosen.
  void refreshCircle(bool isShown) { child("banner.img_ring")->setVisible(isShown); }

 protected:
  void update(float) override;

 private:
  Ref<WOFScheduleTask> _task;
  Ref<WOFMap> _map;
};

// The progress bar over a cell that is being given up or built on.
class WOFGridSliderView : public Node {
 public:
  WOFGridSliderView(const Ref<WOFScheduleTask>& task, const WOFMapContext& context);
};

// Layers whose views are found by task id.
using WOFArmyLayer = WOFLayerBase<std::string, WOFArmyView>;
using WOFSliderLayer = WOFLayerBase<std::string, WOFGridSliderView>;
