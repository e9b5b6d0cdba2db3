#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class HeritagHallWidget;
class HeritageHall;
class HeritageSystem;
class RankService;

// The halls' cards, four on a page, each with its value and the most that it can reach.
class HeritageMainMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;
  void resumeWithData(const Value& data) override;

 private:
  struct Place {
    const HeritageHall* hall;
    HeritagHallWidget* card;
    Node* value;
  };

  void addPlace(Node* page, const HeritageHall& hall, int indexOnPage);
  void refresh();
  void showPageNumber();
  void turnPage(int by);
  void onClickCard(const Place& place);
  void enterHall(const HeritageHall& hall);
  void onClickRanks();

  Inject<HeritageSystem> _heritageSystem{this};
  Inject<RankService> _rankService{this};
  std::vector<Place> _places;
  // By hall id.
  Value _maxValues;
  bool _isUnlocking = false;
};
