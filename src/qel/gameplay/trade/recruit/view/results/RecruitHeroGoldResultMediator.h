#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class Clip;
class RecruitPage;
class RecruitPool;
class RecruitSystem;

// The screen with the result of a gold draw, up to five cards. Opens with {`recruitId`, `rewards`, `mediator`: the
// `RecruitPage` that has drawn}.
class RecruitHeroGoldResultMediator : public QelAreaViewMediator, public LeavingScreen {
 public:
  void enterWithData(const Value& data) override;
  void onClickBack() override { onClickClose(); }

 private:
  void addCards(Clip* clip, const Value& rewards);
  void addButtons(Clip* clip, size_t count);
  void refreshCost();
  void onPlayerSynchronized(const Event& event);
  void leave();
  void onClickClose();
  void onClickRebuy();

  Inject<RecruitSystem> _recruitSystem{this};
  RecruitPool* _pool = nullptr;
  WeakRef<RecruitPage> _page;
  Node* _buttons = nullptr;
  bool _isBusy = false;
};
