#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class BagSystem;
class CollectionSystem;
class HeroLookups;
class LuaTableView;

// The album's cards: the owned heroes, then those who can be composed, then the missing.
class CollectHeroesPage : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  void fillRow(Node* row, int rowIndex);
  void showCard(Node* card, const std::string& heroId);
  void showFavor(Node* card, const std::string& heroId);
  void showFragments(Node* card, const std::string& heroId);
  void onClickCard(const std::string& heroId);

  Inject<BagSystem> _bagSystem{this};
  Inject<CollectionSystem> _collectionSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  LuaTableView* _list = nullptr;
  std::vector<std::string> _heroIds;
  // The first cards are dealt one by one, so that no frame has to draw them all.
  bool _isDealing = true;
};
