#pragma once

#include <map>

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/trade/recruit/events/PrizeRecruitActivity.h"

class ActivitySystem;
class BagSystem;
class ButtonWidget;
class LimitRecruitPrizeWidget;
class LuaTableView;
class RankSystem;

// The screen of the prize recruit. It shows the event's hero, the track with its prize pools, and the prizes and draws
// of the pool that the player has chosen on the track. Opens with {`activityId`}.
class PrizeLimitRecruitMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void resumeWithData(const Value& data) override;

 private:
  void setupContent();
  void createButtons();
  void createTableView();
  void fillCell(Node* cell, int index);

  void refresh();
  void refreshTableView();
  void refreshArrows();
  void refreshButton();
  void refreshPrize();
  // Scrolls the track, but not beyond its ends.
  void moveTrackTo(float offset, float seconds);
  float getLeastOffset() const;
  int findPosition(std::string_view prizePoolId) const;
  const PrizePool& getViewedPool() const;

  void onTouchCell(int position, TouchEventType type);
  void onClickRanking();
  void leaveEnded();
  void onActivityDone(const Event& event);

  Inject<ActivitySystem> _activitySystem{this};
  Inject<BagSystem> _bagSystem{this};
  Inject<RankSystem> _rankSystem{this};
  Ref<PrizeRecruitActivity> _activity;
  // The player's current pool when the screen was last refreshed.
  std::string _curPrizePoolId;
  // The position on the track of the pool that is shown, counting from 1.
  int _viewedPosition = 1;
  LuaTableView* _track = nullptr;
  float _offsetAtTouch = 0;
  ButtonWidget* _buttons[2] = {};
  // The widgets that were made so far, by the pattern of their pools.
  std::map<int, LimitRecruitPrizeWidget*> _prizeWidgets;
};

// Draws from a pool of the event. If the player can't pay, tells them so. If the draw spends diamonds on several draws,
// asks first. `onSent` is called when the request is sent; the event's screen shows the result.
void requestPrizeDraw(Injectable& screen, PrizeRecruitActivity& activity, const std::string& drawId,
                      Callback<void()> onSent = {});
