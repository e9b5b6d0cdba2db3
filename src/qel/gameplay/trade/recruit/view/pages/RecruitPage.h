#pragma once

#include <vector>

#include "qel/base/view/QelAreaViewMediator.h"

class ActivitySystem;
class Clip;
class RecruitActivity;
class RecruitHeroMainMediator;
class RecruitPool;
class RecruitSystem;

// Base of the pages of the recruit screen. Their layouts have the panels "main", "topinfo_node" and "bottom", which
// fade out when a draw is shown. The panel "block" over them takes all touches from the tap on a draw to its result.
// A page can also be opened as a screen of its own, without tabs: with {`activityId`} if it belongs to an event.
class RecruitPage : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
  // `host` is null for a page without tabs, and `activityId` is "" for the normal page. If there is no such event, the
  // page stays empty.
  void setupView(RecruitHeroMainMediator* host, const std::string& activityId, bool playTabAnim);
  // Called when the player comes back to this page.
  virtual void updateSSRTimes() {}

  // Blocks the player's input during a draw.
  void setTouchVisible(bool isBlocking);
  bool isDrawing() const;
  // Returns the pool that was drawn from, by the data of a result screen. Null if it can't be drawn from any more.
  virtual RecruitPool* findDrawnPool(const Value& result) const = 0;
  // Draws from the pool, if the player can pay. Asks first if that spends diamonds on several draws, or gold on missing
  // coupons, unless the player has switched that off.
  virtual void doRecruit(RecruitPool& pool) = 0;

 protected:
  // Builds the page. Returns false if there is nothing to show.
  virtual bool build(const std::string& activityId) = 0;
  void bindTopBar(std::vector<std::string> currencies);
  // Hides the tabs during the animation of a draw.
  virtual void clearTabs(RecruitHeroMainMediator& host);
  // Shows the time that the event has left, until it is over.
  void startCountdown(std::string_view labelPath, const std::string& activityId);
  // Plays the animation of a draw: a gate that opens, in the light of the best reward in `data`. Then opens the result
  // screen with `data` and this page.
  void showDraw(std::string_view viewName, Value data, float speed = 1);
  // Requests a draw from an event's pool. If the server refuses it, input is no longer blocked.
  void requestEventDraw(const RecruitActivity& activity, const RecruitPool& pool);
  // `event` is EVT_ACTIVITY_DOACTIVITY_SUCC. True if it is the draw that this page waits for.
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
