#pragma once

#include <optional>

#include "qel/assets/tips/ItemTipsMediator.h"
#include "vosk/Command.h"

class DevelopSystem;

// The small panel beside the energy in a top bar: when the next point comes back, when all are there, and how
// many may still be bought. {`icon`, `direction`: an ItemTipsDirection}. A tap anywhere closes it.
class PowerTipsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void updateTimes();
  void adjustPos(Node* icon, std::optional<ItemTipsDirection> direction);
  void onClickBuy();

  Inject<DevelopSystem> _developSystem{this};
};

// Shows it for whoever was tapped.
class ShowPowerTipsCommand : public Command {
 public:
  void execute(const Event& event) override;
};
