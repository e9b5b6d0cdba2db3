#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"

class LadderMatchSystem;
class LuaTableView;
class Task;

// The rules of the ladder.
class LadderRuleMediator : public SpStageRuleMediator {
 public:
  void enterWithData(const Value& data) override;
};

// The full text of the season's own rule.
class LadderThemeMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void setupView();

  Inject<LadderMatchSystem> _ladderMatchSystem{this};
};

// The season's tasks, one for each tier. Their rewards are taken on the ladder's page.
class LadderGradeRewardMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();
  void setTitleView();
  void createTableView();
  void createCell(Node* row, const Task& task);

  Inject<LadderMatchSystem> _ladderMatchSystem{this};
  LuaTableView* _table = nullptr;
};

// The warning of a slow connection, which offers to match all the same: {`netDelay`}.
class RTPVPNetTipsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;

 private:
  void onClickMatch();

  Inject<LadderMatchSystem> _ladderMatchSystem{this};
};
