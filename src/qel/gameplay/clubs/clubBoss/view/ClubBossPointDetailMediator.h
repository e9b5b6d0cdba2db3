#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ClubBossSystem;
class RankListWidget;

// One boss of the chain: {`pointData` {`pointId`, `hpPct`}}.
class ClubBossPointDetailMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();
  void leaveWithTheWeek(const Event& reset);
  void showBoard(int tab);
  // The text key of what is in a challenge's way; empty when nothing is.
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
