#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/clubs/club/model/ClubTrainSpot.h"

class ClubPractice;
class ClubSystem;
class LuaTableView;
class RedPoint;

// Lists the members whose heroes the player may boost, those marked with a star first, and the members who have boosted
// the player's heroes today.
class ClubPracticeOthersWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  static Ref<Node> createWidgetNode();

  // Call it once, after the widget is made.
  void setUpData();
  // Requests everything anew. The widget listens to no events, so its screen must call this.
  void updateView();

 protected:
  void onDispose() override;

 private:
  ClubPractice& getPractice() const;
  void sendChangedMarks();
  void onLoaded(const Value& data);
  void showMembers();
  void fillRow(Node* row, int index);
  void showGivers(const Value& records);
  void showCounters();

  void onClickStar(const std::string& rid);
  void onClickBoost(const ClubTrainMember& member);
  AddSpeedType judgeRandomBoost() const;
  void boostAtRandom(bool givesAll);
  void applyUpdates(const Value& entries);

  Inject<ClubSystem> _clubSystem{this};
  std::vector<ClubTrainMember> _members;
  int _receivesLeft = 0;
  bool _areMarksUnsent = false;
  LuaTableView* _table = nullptr;
  RedPoint* _redPoint = nullptr;
};
