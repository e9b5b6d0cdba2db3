#pragma once

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class BeautyStrategyDetailWidget;
class BeautyStrategyEntry;
class BeautyStrategySystem;
class HeroCardShowWidget;
class HeroProfiles;
class Image;

// The beauty guide as an album: a card for each heroine, and a page with her tasks. Hearts that are won there are shown
// on her card when the player turns back.
class BeautyStrategyMediator : public QelPopupViewMediator, public LeavingScreen {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}
  // Leads from a heroine's page to the cards, and from the cards out of the guide.
  void onClickBack() override;

 private:
  BeautyStrategyEntry& getEntry(size_t index) const;
  Node* getCard(size_t index);
  void buildCard(size_t index);
  void showCards();
  void showCard(size_t index);
  void showProgress();
  void onRedPointRefresh();
  void celebrateNews();
  void playUnlock(size_t index);
  void playCompletion(size_t index);

  void onClickItem(size_t index);
  void showDetail();
  void showHeroCard();
  void turnPage(bool toDetail);
  void onPageTurned();
  void onClickGoto();

  void onClickGetReward(int task);
  void stamp();
  void playHearts();
  void onHeartPlayed(size_t index, Image* heart);

  Inject<BeautyStrategySystem> _system{this};
  Inject<HeroProfiles> _heroProfiles{this};
  BeautyStrategyDetailWidget* _detail = nullptr;
  HeroCardShowWidget* _heroCard = nullptr;
  size_t _cardCount = 0, _selected = 0;
  bool _isDetailShown = false, _isTurning = false, _mayPlayHearts = true;
  // The hearts that were won or asked for on the open page, but aren't shown on the card yet.
  int _pendingHearts = 0;
  // The task whose reward is being taken, from the tap until its stamp; 0 for none.
  int _taskUnderWay = 0;
};
