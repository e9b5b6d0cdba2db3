#pragma once

#include "qel/gameplay/events/activity/rewards/blessing/ActivityBlessingWords.h"
#include "qel/gameplay/events/activity/view/screens/ActivityPopupMediator.h"

class Clip;

// The popup with the blessing tree, on which a card hangs for each word that was sent. Takes {`activityId`}.
class ActivityBlessingWordsMediator : public ActivityPopupMediator<ActivityBlessingWords> {
 public:
  void onTouchMaskLayer() override {}

 protected:
  void setupView(const Value& data) override;

 private:
  void bindButtons();
  void playOpening();
  void showTimeLeft();
  void takeLentWord();
  void refresh();
  void hangCards();
  void drawBar();
  Ref<Node> createBox(const Value& box);
  void showSelectedWord();
  // Returns true if the tree is full, and tells the player so.
  bool refusesForFullTree();
  void openWordList();
  void closeWordList();
  void onClickSend();
  void onClickHelp();
  void onClickBox(const Value& box, BlessBoxStatus status);
  void goToChat();

  Node* _time = nullptr;
  Clip* _newMark = nullptr;
  Ref<Node> _wordList;
  // The index of the word that the player has chosen; 0 for none.
  int _selected = 0;
};
