#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class EquipItem;
class EquipSystem;

// Base of the popups about one piece: {`equipUid`}. They close when the bag no longer holds it, or never did.
class EquipPiecePopup : public QelPopupViewMediator {
 public:
  EquipPiecePopup();
  ~EquipPiecePopup() override;
  void enterWithData(const Value& data) final;

 protected:
  // Once, with the piece at hand.
  virtual void showPiece(const Value& data) = 0;
  // After a change of the player's data that has left the piece there.
  virtual void onPlayerChanged(const Value& /*changes*/) {}
  bool isAboutPiece(const Event& event) const;
  void onClickDecompose();

  Inject<EquipSystem> _equipSystem{this};
  Ref<EquipItem> _piece;

 private:
  void onPlayerSynchronized(const Event& event);
};
