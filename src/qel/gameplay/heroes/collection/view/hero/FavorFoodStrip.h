#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/collection/CollectLockType.h"

class Clip;
class CollectFavor;
class CollectHero;
class CollectionSystem;
class LuaTableView;

// The tables along the bottom of the foods panel, a row of three foods for each phase. The last row is the hero's
// present phase or, if that is done, the next one with covered foods. Rows and slots count from 1.
class FavorFoodStrip : public BaseWidget {
 public:
  struct Options {
    // Called when the player taps a food, with {`heroId`, `phaseId`: the favour id, `status`, `condition`: the quality
    // that the next phase asks for, `index`: the row, `foodIndex`: the slot}.
    Callback<void(const Value& food)> onTap;
    // `playMaking` leads to one of these. If the food has completed its row, that is the first, after the row's
    // animation. Otherwise it is the second, while the food's own animation still runs.
    Callback<void()> onRowCompleted, onRowUnchanged;
  };
  FavorFoodStrip(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  void setHero(std::string heroId) { _heroId = std::move(heroId); }
  int countRows() const;
  // Builds all rows anew and scrolls to the hero's present phase.
  void rebuild();
  // Plays how foods open, for those whose opening this device hasn't shown yet.
  void playOpenings();
  // Plays how a food is made. Returns false if its row isn't in sight.
  bool playMaking(int row, int slot);
  // Returns null if the food's row isn't in sight.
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
