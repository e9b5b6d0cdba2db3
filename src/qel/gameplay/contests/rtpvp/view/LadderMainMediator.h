#pragma once

#include <optional>

#include "engine/stage/Scheduler.h"
#include "qel/base/view/QelAreaViewMediator.h"

class ButtonWidget;
class LadderMatchSystem;
class LadderSeason;
class SystemKeeper;

// The ladder's page in the entrance: the season, the player's grade with the way to the next match or the wait for the
// next season, and the player's task.
class LadderMainMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  // Called when the page is opened outside the entrance. It requests the season's data first.
  void enterWithData(const Value& data) override;
  void setupView(const Value& data, BaseViewMediator* parentMediator);
  void refreshViewByReset();

  // Returns the delay to the server in milliseconds if it is too long for a fair fight, otherwise std::nullopt.
  static std::optional<int64_t> isWeakNet();

 protected:
  void onDispose() override;

 private:
  void spreadBars();
  void setupSeasonPanel();
  void setupChallengePanel();
  void setupPromotePanel();
  void setupRestPanel();
  void showMainAni(Node* place);
  void setupTaskBar();
  void addEventPoints();

  void update();
  void updateChallenge();
  void updateRest();
  // Called each second while the season's state is due to change. After some seconds it asks the server.
  void awaitSeasonTurn();

  void showPopupView(std::string_view viewName, const Value& data = {});
  void checkNewSeason();
  void showNewSeasonView() { showPopupView("ladderNewSeasonView"); }
  void showGradeChangeView(std::string_view status);
  void showNetTipsView(int64_t netDelay);

  void onClickChallenge();
  void onClickGetReward();
  void onClickRewardDetail() { showPopupView("ladderGradeRewardView"); }
  void onClickThemeDetail() { showPopupView("ladderThemeView"); }
  void onClickRule();
  void onClickRank();
  void onClickReport();
  void onClickShop();
  void onMatchSuccCallback();
  void onGetTaskRewardSuccCallback(const Event& event);

  Inject<LadderMatchSystem> _ladderMatchSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  LadderSeason* _season = nullptr;
  ButtonWidget* _matchButton = nullptr;
  Ref<ScheduledTask> _timer;
  int _waitedSeconds = 0;
};
