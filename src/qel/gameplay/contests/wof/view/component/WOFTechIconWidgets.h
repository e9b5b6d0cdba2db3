#pragma once

#include "engine/nodes/Node.h"
#include "foundation/Callback.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTask.h"
#include "qel/gameplay/contests/wof/model/WOFTechItem.h"

// Shows a tech's picture, name and level on a copy of "asset/ui/WOFTechInfoIcon.csb". During research it is darkened.
class WOFTechIconWidgets {
 public:
  explicit WOFTechIconWidgets(Node* node) : _node(node) {}
  // `handler` is called once, when the task's time has run out.
  void updateView(const WOFTechItem& tech, bool showsName, const WOFScheduleTask* task = nullptr,
                  Callback<void()> handler = {}) const;

 private:
  Node* _node;
};
