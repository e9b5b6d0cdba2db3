#pragma once

#include <map>

#include "engine/nodes/Node.h"
#include "qel/base/view/QelPopupViewMediator.h"

class SecretStageSystem;

// The popup with players who have won a map's points, their teams, and their battles to watch. Its data is {`mapId`,
// `records`}.
class SecretStageRecordMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  // The data of heroes' icons by slot, from 1.
  using Slots = std::map<int, Value>;

  void fillRow(Node* row, const Value& record);
  static Slots placeHeroes(const Value& record, int maxWaveNum);
  static void fillTeam(Node* panel, std::string_view name, const Slots& slots, int maxTeamNum);

  Inject<SecretStageSystem> _secretStageSystem{this};
  Value _records;
};
