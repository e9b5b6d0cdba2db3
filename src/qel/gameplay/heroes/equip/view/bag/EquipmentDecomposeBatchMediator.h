#pragma once

#include <set>

#include "qel/base/view/QelPopupViewMediator.h"

class EquipSystem;
class IconGridWidget;

// Decomposes the ticked ones of the pieces that nobody wears, the least first.
class EquipmentDecomposeBatchMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void listPieces();
  void showTicks();
  void onClickPiece(const std::string& uid);
  // Takes the ticks away again when all of that rarity have one.
  void tickAllOf(int rarity);
  void onClickDecompose();

  Inject<EquipSystem> _equipSystem{this};
  IconGridWidget* _grid = nullptr;
  // Icon infos, each with its `uid`.
  Value _pieces;
  std::set<std::string> _ticked;
};
