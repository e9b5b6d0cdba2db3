#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class EquipSystem;

// A popup that recommends equipment for a hero: a row for the beginning, one for later, and one for the fully grown
// hero. Opened with {`heroId`}. Equipment that the player owns has a tick; a tap shows where to get it.
class RecommandEquipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showRow(Node* row, const Value& equipIds);

  Inject<EquipSystem> _equipSystem{this};
};
