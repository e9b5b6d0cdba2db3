#pragma once

#include "qel/gameplay/heroes/equip/view/parts/EquipPiecePopup.h"

// A piece as one who dresses a hero sees it: {`heroId`, `equipUid`, `assignedSlot`: the position that it is to fit}.
// It is drawn once.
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
