#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/clubs/autoChess/model/CardEntry.h"

class AutoChessSystem;
class CardGridWidget;
class ComposePanelWidget;
class TabController;

// The page on which three cards become one of the next quality. At the right it lists the player's free copies, which
// can be sorted and filtered.
class AutoChessComposeMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  // Called whenever the page is opened. Removes the filter and selects the first card.
  void refreshView();

 private:
  void bindGrid();
  void bindTabs();
  void rebuildList();
  // Selects the first card. If there are no cards, the selection stays as it is.
  void showListFromFirst();
  bool isSelected(int index) const;
  void onClickCard(int index);
  void onClickTab(int tab);
  void onClickFilter();
  void onComposed(const Event& event);
  void showComposed(const Value& composed);
  void scrollTo(int index);
  void playEntrance();
  void playRowsEntrance();

  Inject<AutoChessSystem> _autoChessSystem{this};
  CardTabType _tab = CardTabType::kStar;
  Value _checkCondition;
  CardEntries _list;
  CardGridWidget* _grid = nullptr;
  ComposePanelWidget* _panel = nullptr;
  TabController* _tabs = nullptr;
};
