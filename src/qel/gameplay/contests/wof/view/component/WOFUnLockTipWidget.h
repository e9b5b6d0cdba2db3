#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Callback.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/wof/model/map/WOFPrototypes.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/rules/wof/WOFAtlas.h"
#include "qel/rules/wof/WOFCell.h"

// The tip over a cell of a locked range: its price, and a button that is grey until the range's conditions hold.
class WOFUnLockTipWidget : public WOFWidget {
 public:
  struct Options {
    WOFCell cell;
    Callback<void(std::string rangeId)> onTouchUnlockBtn;
    Callback<void()> onTouchUnlockBtnGray;
  };
  WOFUnLockTipWidget(Node* node, Options options) : WOFWidget(node), _options(std::move(options)) {}
  static Ref<Node> createWidgetNode() { return Layouts::load("asset/ui/WOFUnlockTip.csb"); }

  void refreshView() override {
    const WOFRangePrototype* range =
        WOFPrototypeFactory::getInstance()->getRangePrototype(WOFAtlas::get().at(_options.cell).rangeId);
    const std::string unmet = getGame().describeUnmet(range->getCondition());
    setText("card.txt_condition", unmet.empty() ? Strings::get("WOF_Unlock_Ready") : unmet);
    fillCostLine(*this, child("card.cost"), range->getCost(), {.showsHeld = true});
    auto unlock = [options = _options, id = range->getId(), isMet = unmet.empty()] {
      isMet ? options.onTouchUnlockBtn(id) : options.onTouchUnlockBtnGray();
    };
    bindWidget<ThreeLevelMainButton>("card.btn_unlock",
                                     {.text = Strings::get("WOF_Unlock"), .onClick = unlock, .mustBeMeant = true})
        ->getButton()
        ->setGray(!unmet.empty());
  }

 private:
  Options _options;
};
