#pragma once

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"

class EquipmentRuleMediator : public SpStageRuleMediator {
 public:
  void enterWithData(const Value&) override {
    SpStageRuleMediator::enterWithData(Value::map(
        {{"title", Strings::get("Hero_Soul_Rule")}, {"ruleList", ConfigReader::getConfigValue("Hero_Soul_Rule")}}));
  }
};
