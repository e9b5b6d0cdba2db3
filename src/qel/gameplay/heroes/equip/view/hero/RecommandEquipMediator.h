#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class EquipSystem;

// A popup that recommends equipment for a hero, for the start, the way up and the end. Opened with {`heroId`}.
// Equipment that the player owns has a tick; a tap shows where to get it.
class RecommandEquipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showRow(Node* row, const Value& equipIds);

  Inject<EquipSystem> _equipSystem{this};
};
