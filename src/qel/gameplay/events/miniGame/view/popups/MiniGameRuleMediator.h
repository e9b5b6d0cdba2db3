#pragma once

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"

// The popup with the rules of a game. Takes a list of text keys.
class MiniGameRuleMediator : public SpStageRuleMediator {
 public:
  void enterWithData(const Value& keys) override {
    SpStageRuleMediator::enterWithData(Value::map({{"title", Strings::get("MiniGame_Rules")}, {"ruleList", keys}}));
  }
};

class DeepSeaRuleMediator : public MiniGameRuleMediator {
 public:
  void enterWithData(const Value&) override {
    MiniGameRuleMediator::enterWithData(ConfigReader::getConfigValue("DeepSea_Rule"));
  }
};
