#pragma once

#include <optional>

#include "engine/nodes/Node.h"
#include "foundation/Callback.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"

// A march that is being prepared.
struct WOFStartOffPlan {
  StartOffType startOffType = StartOffType::kExpedition;
  WOFCell srcLogic, destLogic;
};

// The player's buildings to which teams belong. The player chooses the one where a march starts.
class WOFStartOffPointSelectWidget : public WOFWidget {
 public:
  struct Options {
    Callback<void(WOFStartOffPlan)> handler;
  };
  WOFStartOffPointSelectWidget(Node* node, Options options) : WOFWidget(node), _options(std::move(options)) {}

  void refresh(StartOffType startOffType, WOFCell destLogic, std::optional<WOFCell> forceSrcPoint = {});
  void setSelect(std::optional<WOFCell> logic);
  void resetSelect() { setSelect({}); }

 private:
  Options _options;
  WOFVec2<Ref<Node>> _rows;
};
