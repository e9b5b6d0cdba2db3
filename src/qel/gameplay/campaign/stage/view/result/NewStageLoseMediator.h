#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"

class StrongSystem;

// The popup after a defeat in the campaign and in event stages: how much health the enemy had left, and three ways to
// grow stronger. Its data is {`bossModelId`, `responseData` {`hp`, `hpTotal`, `reason`}} and either {`closeCallback`}
// or {`closeData`: what the main scene opens with}.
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
