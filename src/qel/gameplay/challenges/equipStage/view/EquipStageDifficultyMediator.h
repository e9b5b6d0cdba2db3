#pragma once

#include "engine/nodes/Node.h"
#include "qel/base/view/QelAreaViewMediator.h"

class DevelopSystem;
class EquipStageSystem;

// The points of an equipment stage in a row. Its data is {`stageId`, `pointSkill` {`Skill`, `Desc`}: the stage's
// special rule, `heroRecommend`: the tags of the heroes whom the line-up recommends}.
class EquipStageDifficultyMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void setupUIViewHierarchy(const Value& data) override;

 private:
  Ref<Node> createCell(const Value& point, bool isClosed);
  std::string describeTip(const Value& point, bool isClosed) const;
  void addRewards(Node* row, const Value& point);
  void scrollTo(size_t cellNumber, size_t cellCount);
  void onReset() { dismiss(); }
  void onClickChallenge(const Value& point);
  Value describeEmbattle(const Value& point);

  Inject<DevelopSystem> _developSystem{this};
  Inject<EquipStageSystem> _equipStageSystem{this};
  Value _data;
  std::string _stageId;
};
