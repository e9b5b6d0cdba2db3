#pragma once

#include <vector>

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class BagSystem;
class Clip;
class RecruitPool;
class RecruitSystem;

// What a draw of equipment brought, capsule by capsule, in pages of ten: {`data`: the draw's answer, `delegate`:
// {`onOk`, `onAgain`, which gets the pool's id}}. A piece of rarity 13 or more gets its showcase.
class RecruitEquipResultMediator : public QelPopupViewMediator, public LeavingScreen {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}
  // Turns the page, or leaves.
  void onClickBack() override;

 private:
  void showNextPage();
  void addReveal(size_t position, const Value& reward);
  void placeCard(size_t position, const Value& reward);
  void placeButtons(size_t count);
  void enableButtons(bool isEnabled);
  void showCost();
  bool isSingle() const;

  void onClickOk();
  void onClickBuyAgain();
  void onClickNext();

  Inject<BagSystem> _bagSystem{this};
  Inject<RecruitSystem> _recruitSystem{this};
  RecruitPool* _pool = nullptr;
  Value _delegate;
  std::vector<Value> _remaining;
  Clip* _page = nullptr;
  // They ride on each page's clip in turn.
  Node *_left = nullptr, *_right = nullptr, *_desc = nullptr;
};
