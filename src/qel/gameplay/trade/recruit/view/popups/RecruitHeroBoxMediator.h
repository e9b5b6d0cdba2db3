#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/recruit/model/RecruitBox.h"

class RecruitSystem;

// The five boxes for diamond draws: {`costId`}. A tap opens one that is ready, and shows what is in any other.
class RecruitHeroBoxMediator : public QelPopupViewMediator {
 public:
  // How far the bar is filled, in percent; a box's draws lie at its mark.
  static float getBarPercent(const RecruitBoxes& boxes, int64_t draws);

  void enterWithData(const Value& data) override;

 protected:
  virtual const RecruitBoxes& getBoxes() const;
  virtual int64_t getDraws() const;
  // {"1" to "5": the key of a text, `BubbleDuration`, `BubbleGap`}
  virtual const Value& getBubbles() const;
  virtual void requestOpen(const RecruitBox& box);
  // What only these boxes have.
  virtual void addOwnParts();

  void showOpened(const Value& rewards);
  void onDispose() override;

 private:
  Node* getSlot(const RecruitBox& box);
  void buildChest(const RecruitBox& box);
  void refresh();
  void refreshCount();
  void refreshChests();
  void blinkBubble(Node* bubble);
  void onClickBox(size_t index);
  void onOpened(const Event& event);

  Inject<RecruitSystem> _recruitSystem{this};
  Value _costId;
  DelayHandle _building;
};
