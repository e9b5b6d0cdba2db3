#pragma once

#include <map>

#include "engine/nodes/Node.h"
#include "qel/base/view/QelPopupViewMediator.h"

class SecretStageSystem;

// Who passed a map's points with which team, each to be watched. {`mapId`, `records`}
class SecretStageRecordMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  // Slot, from 1, to the data of an icon.
  using Slots = std::map<int, Value>;

  void fillRow(Node* row, const Value& record);
  static Slots placeHeroes(const Value& record, int maxWaveNum);
  static void fillTeam(Node* panel, std::string_view name, const Slots& slots, int maxTeamNum);

  Inject<SecretStageSystem> _secretStageSystem{this};
  Value _records;
};
