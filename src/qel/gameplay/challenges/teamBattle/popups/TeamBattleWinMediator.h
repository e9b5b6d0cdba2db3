#pragma once

#include <vector>

#include "engine/nodes/Node.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class BagSystem;
class Clip;
class TeamBattleSystem;

// The popup after a won stage of the team battle, with the stage's boxes. Some are free, others cost diamonds, and when
// the player leaves, the rest show what they held.
class TeamBattleWinMediator : public QelPopupViewMediator, public LeavingScreen {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 protected:
  void onDispose() override;

 private:
  enum class Way { kNone, kOn, kBack };
  struct Box {
    Node* node = nullptr;
    Clip* clip = nullptr;
    bool isOpen = false;
  };

  void bindButtons();
  void addBoxes();
  void playBackground();
  int countOpened() const;
  int64_t getNextPrice() const;
  void showPricesAndButtons();
  // Keeps the boxes shut for a moment, since players who open one box after the other would pay a price that they
  // haven't read. The first click in that time lets the price jump, and the moment begins anew.
  void waitUntilPriceIsRead();
  void showLeaveButtons(bool areShown);
  void showContent(Box& box, const Value& rewards);
  void onClickBox(size_t index);
  void openSelected();
  void onBoxAnswer(const Event& event);
  void onBoxRefused();
  void onClickBack() override { onClickLeave(Way::kBack); }
  void onClickLeave(Way way);
  void leave();

  Inject<BagSystem> _bagSystem{this};
  Inject<TeamBattleSystem> _teamBattleSystem{this};
  std::vector<Box> _boxes;
  size_t _selected = 0;
  Way _way = Way::kNone;
  bool _isPriceTold = false;
};
