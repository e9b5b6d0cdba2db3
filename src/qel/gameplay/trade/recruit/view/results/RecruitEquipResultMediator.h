#pragma once

#include <vector>

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class Clip;
class RecruitPool;
class RecruitSystem;

// The popup with the result of an equipment draw. It shows the capsules one by one, in pages of ten. Pieces of rarity
// 13 or more are shown in a showcase, too. Opens with {`data`: the draw's answer, `delegate`: {`onOk`, `onAgain`: gets
// the pool's id}}.
class RecruitEquipResultMediator : public QelPopupViewMediator, public LeavingScreen {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}
  // Shows the next page, or leaves after the last one.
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

  Inject<RecruitSystem> _recruitSystem{this};
  RecruitPool* _pool = nullptr;
  Value _delegate;
  std::vector<Value> _remaining;
  Clip* _page = nullptr;
  // The buttons and the text below them. They are moved into the clip of each page.
  Node *_left = nullptr, *_right = nullptr, *_desc = nullptr;
};
