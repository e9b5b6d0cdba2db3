#pragma once

#include <set>

#include "qel/gameplay/contests/tournament/view/pages/ZyvPageMediator.h"
#include "qel/gameplay/social/chat/view/ChatShareEnterWidget.h"

class SystemKeeper;

// Three pages of reports: the player's own rounds, the best eight, and the closest fight of each round.
class ZyvFightReportMediator : public ZyvPageMediator {
 public:
  // `data` holds {`viewIndex`}: the page to begin with.
  void setupView(const Value& data) override;

 private:
  enum Page { kOwn, kTopEight, kWonderful };

  const ZyvFight& getReports() const { return _system->getZyvFightReport(); }
  bool isRunning() const;
  void turnBy(int step);
  void showPage(int page);
  void buildOwnReports();
  void buildTopEight();
  void buildWonderfulReports();
  void fillOwnRow(Node* row, int round);
  void fillWonderfulRow(Node* row, const ZyvFightReport& report);
  Value makeWayBack(int page) const;
  void makeSharePanel();
  void showSharePanel(bool isShown);
  void share(Node* button, const std::string& reportKey);
  void shareIn(int channel);

  Inject<ChatShareSystem> _shareSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  int _page = kOwn;
  std::set<int> _builtPages;
  ChatShareEnterWidget* _sharePanel = nullptr;
  std::string _sharedReport;
};
