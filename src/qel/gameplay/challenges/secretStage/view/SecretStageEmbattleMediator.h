#pragma once

#include "qel/gameplay/heroes/team/view/EmbattleMediator.h"

class SecretStageSystem;

// The line-up of the team for a secret map. Beside it stands the secret of the chosen point: what strengthens its
// enemies. Opened with {`secretMapId`, `pointId`}.
class SecretStageEmbattleMediator : public EmbattleMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void save(SaveReason reason, Callback<void()> done) override;
  void fight() override;
  void fill() override;

 private:
  void showTeam();

  Inject<SecretStageSystem> _secretStageSystem{this};
  std::string _mapId, _pointId;
};
