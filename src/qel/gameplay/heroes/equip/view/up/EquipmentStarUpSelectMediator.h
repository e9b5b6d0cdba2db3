#pragma once

#include "qel/gameplay/heroes/equip/view/parts/EquipPiecePopup.h"

// A popup where the player chooses the spare piece or stone that a star-up uses up. Opened with {`equipUid`, `equipId`,
// `selected`}. OK closes it with {`selected`}, which is as `EquipSystem::listEquipUpStarMaterials` returns it.
class EquipmentStarUpSelectMediator : public EquipPiecePopup {
 public:
  static Value toIconInfo(const EquipSystem& equipSystem, const Value& material);

 protected:
  void showPiece(const Value& data) override;

 private:
  void onSelect(int index);

  Value _materials, _selected;
};
