#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"

class StrongSystem;

// The defeat of the campaign and of event stages: what the enemy had left, and three ways to grow stronger.
// {`bossModelId`, `responseData` {`hp`, `hpTotal`}, `closeCallback` or `closeData` for the main scene}
class NewStageLoseMediator : public BattleResultMediator {
 protected:
  BattleReport makeContent(const Value& data) override;

 private:
  void showEnemy(Node* enemy, const Value& data);
  void showWays(Node* ways, const Value& data);
  void follow(const std::string& url, const Value& data);
  void leave(const Value& data);

  Inject<StrongSystem> _strongSystem{this};
};
