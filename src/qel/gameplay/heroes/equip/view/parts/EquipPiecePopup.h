#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class EquipItem;
class EquipSystem;

// Base of the popups about one piece. They are opened with {`equipUid`}, and close if the bag doesn't hold the piece,
// or no longer does.
class EquipPiecePopup : public QelPopupViewMediator {
 public:
  EquipPiecePopup();
  ~EquipPiecePopup() override;
  void enterWithData(const Value& data) final;

 protected:
  // Called once, when `_piece` is set.
  virtual void showPiece(const Value& data) = 0;
  // Called after the player's data have changed, if the bag still holds the piece.
  virtual void onPlayerChanged(const Value& /*changes*/) {}
  bool isAboutPiece(const Event& event) const;
  void onClickDecompose();

  Inject<EquipSystem> _equipSystem{this};
  Ref<EquipItem> _piece;

 private:
  void onPlayerSynchronized(const Event& event);
};
