#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class BagSystem;
class CollectionSystem;
class HeroLookups;
class LuaTableView;

// The album's page with a card for each hero: first the owned heroes, then those that can be composed, then the others.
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
  // True during the first refresh. Its cards appear one by one, so that no frame has to draw them all.
  bool _isDealing = true;
};
