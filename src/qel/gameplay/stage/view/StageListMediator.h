#pragma once

#include <vector>

#include "qel/base/view/QelAreaViewMediator.h"

class StageSystem;

// The points of the main line as a list: who waits there, how strong one should be, and "Fight".
class StageListMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void fillRow(Node* row, const Value& point);
  void fight(const std::string& pointId);

  Inject<StageSystem> _stageSystem{this};
  std::vector<Value> _points;
};
