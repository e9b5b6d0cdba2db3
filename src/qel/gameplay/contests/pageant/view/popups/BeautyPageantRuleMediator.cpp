/*
 * Opens the rules popup with two ids that depend on the kind of contest, and turns them into a
 * title and a rule list on entering.
 */
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantRuleMediator.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/gameplay/contests/pageant/view/parts/PageantLook.h"

void BeautyPageantRuleMediator::open(const Injectable& opener, bool isSingle) {
  const auto [ruleId, titleId] = BeautyPageantSystem::getRuleParams(isSingle);
  PageantLook::openPopup(opener, "BeautyPageantRuleView", Value::map({{"titleId", titleId}, {"ruleId", ruleId}}));
}

// The ids are resolved here, so the base class receives finished text and the list from the
// config.
void BeautyPageantRuleMediator::enterWithData(const Value& data) {
  SpStageRuleMediator::enterWithData(Value::map({{"title", Strings::get(data["titleId"].text())},
                                                 {"ruleList", ConfigReader::getConfigValue(data["ruleId"].text())}}));
}
