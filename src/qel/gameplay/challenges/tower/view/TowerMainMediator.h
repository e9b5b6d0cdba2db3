#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class ClubSystem;
class CustomDataSystem;
class TowerShaftWidget;
class TowerStage;
class TowerSystem;

// The main screen of the tower. It leads the player from floor to floor, offers the one-key climb, and tells when the
// day has ended. Its data is {`isBackEntrance`: true after a battle, `showHasResetTips`: true if the day has ended
// during it}.
class TowerMainMediator : public QelAreaViewMediator {
 public:
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;
  void resumeWithData(const Value& data) override;
  std::string getMusicId() const override { return "Mus_Lilian"; }

  // Opens the popup that presents the phase and its buff.
  void showAdPopView();
  void onClickShop();
  void onClickRank();
  void onClickRule();
  void onClickAchievement();
  void onClickReward();

 private:
  void mapButtons();
  void mapListeners();

  void refreshView();
  void setStageInfo();
  void showClubStanding();
  void showRemainTime();
  void tick();
  void refreshTopPanel();
  void refreshProgress();
  void createFloorView();

  void checkOneKeyFloorUp();
  void climbOn();
  void offerOneKey();
  void onClickOneKey();
  void showOneKeyView(const Value& data);
  void presentNewPhase();
  void gotoNextFloor();
  void showBoxView();
  // Shows a message, or a question with two buttons. A question that is closed without an answer is left for later, and
  // the climb goes on. `title` is a text key.
  void showAlert(std::string_view title, const std::string& content, bool isQuestion,
                 Callback<void(bool isConfirmed)> onAnswer = {});

  void onClickBack();
  void onClickBuff();
  void onClickFloor();
  void onClickOwnFigure();
  void onBoxReward(const Event& event);
  void onBoxBought();
  void onFigureChanged();
  void onOneKeyClimbed(const Event& event);
  void onEnteredAgain();
  void onDailyReset();

  Inject<ClubSystem> _clubSystem{this};
  Inject<CustomDataSystem> _customData{this};
  Inject<TowerSystem> _towerSystem{this};
  Value _data;
  // The phase in which the screen was opened.
  TowerStage* _towerStage = nullptr;
  // The floors; null in the rest phase.
  TowerShaftWidget* _shaft = nullptr;
  int64_t _resetAt = 0;
  bool _hasShowOneKey = false, _hasShownReset = false, _hasMissedReset = false;
  // True after a second tower screen has opened above this one, until the player comes back to this.
  bool _isOutdated = false;
};
