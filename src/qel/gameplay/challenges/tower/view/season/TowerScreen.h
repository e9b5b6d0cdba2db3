#pragma once

#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/QelAreaViewMediator.h"

class TowerSystem;

// Base of the full screens that open over the tower's main screen.
class TowerScreen : public QelAreaViewMediator {
 protected:
  void bindTopInfo(std::string_view title) {
    bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get(title),
                                               .currencyInfo = {"IR_Tower", "IR_Diamond", "IR_Gold"},
                                               .onBack = [this] { dismiss(); },
                                               .hasAnim = true});
  }

  Inject<TowerSystem> _towerSystem{this};
};
