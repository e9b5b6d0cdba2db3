#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/trade/recruit/model/RecruitBox.h"

class RecruitSystem;

// The popup with the five boxes for diamond draws. A tap on a box opens it if it is ready, and otherwise shows what is
// in it. Opens with {`costId`}.
class RecruitHeroBoxMediator : public QelPopupViewMediator {
 public:
  // Returns how far the bar is filled, in percent. When a box is reached, the bar ends at its mark; with the last box
  // it is full.
  static float getBarPercent(const RecruitBoxes& boxes, int64_t draws);

  void enterWithData(const Value& data) override;

 protected:
  virtual const RecruitBoxes& getBoxes() const;
  virtual int64_t getDraws() const;
  // Returns the texts of the boxes' speech bubbles: {"1" to "5": the key of a text, `BubbleDuration`, `BubbleGap`:
  // seconds}.
  virtual const Value& getBubbles() const;
  virtual void requestOpen(const RecruitBox& box);
  // Called when the popup opens, for what differs between kinds of boxes: the note below them, and the events that
  // close or refresh the popup.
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
