#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Callback.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapThings.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapContext.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"

// The tip over a tapped cell: what it is, who holds it, and what can be done with it.
class WOFGridTipWidget : public WOFWidget {
 public:
  struct Options {
    WOFCell cell;
    WOFMapDelegate delegate;
  };
  WOFGridTipWidget(Node* node, Options options)
      : WOFWidget(node), _cell(options.cell), _delegate(std::move(options.delegate)) {}
  static Ref<Node> createWidgetNode() { return Layouts::load("asset/ui/WOFGridTip.csb"); }
  void refreshView() override;

 private:
  void showFacts(const WOFGrid& grid, const WOFBuilding* building);
  void offerOwnActions(const WOFBuilding* building);
  bool hasTeamElsewhere(WOFCell cell) const;
  void offerStartOff(const char* name, StartOffType type);
  // Adds a button with the name "btn_" + `name` and the text "WOF_Action_" + `name`.
  void offer(const std::string& name, Callback<void()> action);

  WOFCell _cell;
  WOFMapDelegate _delegate;
};
