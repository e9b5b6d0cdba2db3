#pragma once

#include "qel/gameplay/heroes/equip/view/parts/EquipPiecePopup.h"

// A popup about one piece, from which a hero can put it on. Opened with {`equipUid`, `heroId`, `assignedSlot`: the
// position that the piece is for}. What it shows isn't updated while it is open.
class EquipmentDetailMediator : public EquipPiecePopup {
 protected:
  void showPiece(const Value& data) override;

 private:
  void showAttributes();
  void showSkill();
  void showMagicBadge();
  void stackSections();
  void showButtons(bool isWearShown);

  void onClickClose();
  void onClickWear();
  void onClickTakeOff();
  void closeForPiece(const Event& event);
  void onTakenOff(const Event& event);

  std::string _heroId;
  bool _isWearable = false;
};
