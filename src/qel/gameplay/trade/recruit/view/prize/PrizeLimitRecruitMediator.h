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

// The prize recruit: {`activityId`}. The featured hero, the track of prize pools, and the prizes and draws of the pool
// that the player looks at.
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
  // Kept between the track's ends.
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
  // As last seen.
  std::string _curPrizePoolId;
  // From 1.
  int _viewedPosition = 1;
  LuaTableView* _track = nullptr;
  float _offsetAtTouch = 0;
  ButtonWidget* _buttons[2] = {};
  // By pattern.
  std::map<int, LimitRecruitPrizeWidget*> _prizeWidgets;
};

// Sends one draw of that event, whose page shows it. Not when the player can't pay, which he is told, or thinks better
// of it.
void requestPrizeDraw(Injectable& screen, PrizeRecruitActivity& activity, const std::string& drawId,
                      Callback<void()> onSent = {});
