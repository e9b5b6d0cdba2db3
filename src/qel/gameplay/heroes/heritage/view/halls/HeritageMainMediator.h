#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class HeritagHallWidget;
class HeritageHall;
class HeritageSystem;
class RankService;

// The screen with the cards of all heritage halls, four on a page. Below each card stand the hall's value and the
// highest value that it can reach, except for halls that aren't in the game yet.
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
  // The highest value that each hall can reach, by hall id.
  Value _maxValues;
  bool _isUnlocking = false;
};
