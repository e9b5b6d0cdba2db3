#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class CollectFavor;
class CollectionSystem;

// A popup about a food of a hero: what it gives, and what it takes to make it. Opened with {`heroId`, `phaseId`: the
// favour id}.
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
