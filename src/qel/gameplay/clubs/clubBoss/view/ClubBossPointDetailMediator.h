#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ClubBossSystem;
class RankListWidget;

// The popup of one boss in the club's chain of bosses. Opens with {`pointData`: {`pointId`, `hpPct`}}.
class ClubBossPointDetailMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();
  void leaveWithTheWeek(const Event& reset);
  void showBoard(int tab);
  // Returns the key of the text that says why the player can't fight this boss, or "". Doesn't look at the opening
  // hours.
  std::string_view findObstacle() const;
  bool checkChallenge();
  void onClickChallenge();
  void onClickOneKey();
  void leave() { close(); }

  Inject<ClubBossSystem> _system{this};
  RankListWidget* _board = nullptr;
  std::string _pointId;
  int64_t _hpPct = 0;
};
