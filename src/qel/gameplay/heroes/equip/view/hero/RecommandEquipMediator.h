#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class EquipSystem;

// What suits a hero at first, on the way and at last: {`heroId`}. What the player owns is ticked; a tap tells where to
// get it.
class RecommandEquipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showRow(Node* row, const Value& equipIds);

  Inject<EquipSystem> _equipSystem{this};
};
