#pragma once

#include "qel/gameplay/heroes/equip/view/parts/EquipPiecePopup.h"

// Which spare piece or stone a star-up is to use: {`equipUid`, `equipId`, `selected`}. OK closes it with {`selected`},
// a material as `EquipSystem` lists them.
class EquipmentStarUpSelectMediator : public EquipPiecePopup {
 public:
  static Value toIconInfo(const EquipSystem& equipSystem, const Value& material);

 protected:
  void showPiece(const Value& data) override;

 private:
  void onSelect(int index);

  Value _materials, _selected;
};
