#pragma once

#include <vector>

#include "qel/base/view/QelAreaViewMediator.h"

class ActivitySystem;
class Clip;
class RecruitActivity;
class RecruitHeroMainMediator;
class RecruitPool;
class RecruitSystem;

// Base of the pages of the recruit screen. Their layouts have "main", "topinfo_node" and "bottom", which make way for
// the gate when a draw is shown, and over them "block", which takes all touches from the tap to the result.
// Opened as a screen of its own, with {`activityId`} for an event, a page does without tabs.
class RecruitPage : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  // The normal page has no event. That of an unknown event stays empty.
  void setupView(RecruitHeroMainMediator* host, const std::string& activityId, bool playTabAnim);
  // The player is back at this page.
  virtual void updateSSRTimes() {}

  void setTouchVisible(bool isBlocking);
  bool isDrawing() const;
  // What a result screen with this data has shown; null when it can't be drawn any more.
  virtual RecruitPool* findDrawnPool(const Value& result) const = 0;
  // Checks the price, asks if it should, and draws.
  virtual void doRecruit(RecruitPool& pool) = 0;

 protected:
  // False when there is nothing to show.
  virtual bool build(const std::string& activityId) = 0;
  void bindTopBar(std::vector<std::string> currencies);
  // The tabs make way for the gate.
  virtual void clearTabs(RecruitHeroMainMediator& host);
  // In the label, until the event is over.
  void startCountdown(std::string_view labelPath, const std::string& activityId);
  // The gate opens in the light of the best of the data's `rewards`; then that view gets the data, and this page.
  void showDraw(std::string_view viewName, Value data, float speed = 1);
  // One sub-command 101 of an event; a refusal lifts the block.
  void requestEventDraw(const RecruitActivity& activity, const RecruitPool& pool);
  // Of EVT_ACTIVITY_DOACTIVITY_SUCC: it is the draw that this page is waiting for.
  bool isOwnDraw(const Event& event, const RecruitActivity& activity) const;
  void showEventDraw(const Event& event);

  Inject<ActivitySystem> _activitySystem{this};
  Inject<RecruitSystem> _recruitSystem{this};

 private:
  void createViewAnim(bool playTabAnim);
  Clip* createRecruitAnim(int quality, Callback<void()> onEnd);
  void restoreUiPanels();
  void onClickBack();

  WeakRef<RecruitHeroMainMediator> _host;
  int _countdown = 0;
};
