#pragma once

#include "qel/gameplay/heroes/equip/view/parts/EquipPiecePopup.h"

// A popup that asks the player before one piece is decomposed, and shows what comes back.
class EquipmentDecomposeTipsMediator : public EquipPiecePopup {
 protected:
  void showPiece(const Value& data) override;
};
