#pragma once

#include <set>
#include <string>

#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/contests/pageant/view/popups/PageantPopup.h"
#include "qel/gameplay/shared/boards/RankListWidget.h"

class BaseRankRecord;
class RankSystem;

// The fans of a round's two heroines side by side: {`crossId`, `roundId`, `tabIndex`}. Each heroine has a list of
// players and, in a contest between servers, one of servers. A list keeps its rows and its open request while the other
// tab is on show.
class BeautyPageantFansRankPopup : public PageantPopup<QelPopupViewMediator> {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 protected:
  void onDispose() override;

 private:
  std::string getHeroId(int sideId) const;
  void setupSide(int sideId);
  void setupTabs(int category);
  void showCategory(int category);
  void requestPage(int sideId, int category, int64_t first, int64_t last, RankBoard::Deliver deliver);
  RankRow makeRow(const BaseRankRecord& record, int category) const;
  void onClickClose();

  Inject<RankSystem> _rankSystem{this};
  std::string _roundId;
  std::set<int> _openedCategories;
};
