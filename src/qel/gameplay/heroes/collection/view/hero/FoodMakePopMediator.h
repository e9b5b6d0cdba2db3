#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class CollectFavor;
class CollectionSystem;

// One food of a hero, what it gives and what it takes: {`heroId`, `phaseId`: its favour id}.
class FoodMakePopMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  CollectFavor getFavor() const;
  void showMaterials();
  void onClickMake();
  void onMade() { close(); }

  Inject<BagSystem> _bagSystem{this};
  Inject<CollectionSystem> _collectionSystem{this};
  std::string _heroId, _favorId;
};
