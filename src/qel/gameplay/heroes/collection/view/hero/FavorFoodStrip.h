#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/collection/CollectLockType.h"

class Clip;
class CollectFavor;
class CollectHero;
class CollectionSystem;
class LuaTableView;

// The tables along the bottom of the foods panel: a row of three foods for each phase that he has reached, and a
// covered one after a done phase. Rows and slots count from 1.
class FavorFoodStrip : public BaseWidget {
 public:
  struct Options {
    // {`heroId`, `phaseId`: the favour id, `status`, `condition`: the next phase's quality, `index`: the row,
    // `foodIndex`: the slot}
    Callback<void(const Value& food)> onTap;
    // The end of `playMaking`: the food has completed its row, or it hasn't.
    Callback<void()> onRowCompleted, onRowUnchanged;
  };
  FavorFoodStrip(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  void setHero(std::string heroId) { _heroId = std::move(heroId); }
  int countRows() const;
  // All anew, and scrolled to where he has come.
  void rebuild();
  // Of the foods that this device hasn't shown yet.
  void playOpenings();
  // False when that row isn't in sight.
  bool playMaking(int row, int slot);
  // Null when it isn't in sight.
  Node* findFood(int row, int slot) const;

 private:
  const CollectHero& getRecord() const;
  Clip* buildRow(Node* cell, int row, int madeSlot = 0);
  Ref<Node> createFood(int row, int slot, bool isJustMade);
  Node* showOpenFood(Node* food, const CollectFavor& favor);
  void coverWithOpening(Node* food, Node* shown, const std::string& favorId);
  void showPhaseTexts(Clip* rowClip, int row);
  void checkMadeRow(Clip* rowClip, int row, Node* food);

  Inject<CollectionSystem> _collectionSystem{this};
  Options _options;
  std::string _heroId;
  LuaTableView* _list = nullptr;
  std::vector<std::pair<Ref<Clip>, std::string>> _openings;
};
