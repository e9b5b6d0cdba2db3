#pragma once

#include <optional>

#include "qel/assets/tips/ItemTipsMediator.h"
#include "vosk/Command.h"

class DevelopSystem;

// The small panel beside the energy in a top bar. It shows when the next point recovers, when the energy is full, and
// how often the player can still buy some today. Opens with {`icon`: the node that was tapped, `direction`: an
// `ItemTipsDirection`, chosen by the room on the screen if it is missing}. A tap beside the panel closes it.
class PowerTipsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void updateTimes();
  void adjustPos(Node* icon, std::optional<ItemTipsDirection> direction);
  void onClickBuy();

  Inject<DevelopSystem> _developSystem{this};
};

// Opens the panel when a top bar's energy is tapped.
class ShowPowerTipsCommand : public Command {
 public:
  void execute(const Event& event) override;
};
