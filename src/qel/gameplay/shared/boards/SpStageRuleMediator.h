#pragma once

#include <string>
#include <vector>

#include "qel/base/view/QelPopupViewMediator.h"

struct RankBand;

// Shows the rules of any mode, a paragraph for each. Opens with {`title`, `ruleList`: text keys, `params`: for their
// placeholders, `needStringify`: true if the list holds the texts themselves, `needTranslate`: true if it holds keys
// although `needStringify` is set}. Without `ruleList` it shows the rules of the hard stage. A subclass can add more
// after `enterWithData`.
class SpStageRuleMediator : public QelPopupViewMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/shared/rules.csb";

  void enterWithData(const Value& data) override;
  void setupClickEnvs();

 protected:
  void onDispose() override;

  // Adds a paragraph. `desc` may be markup or plain text.
  void addDescPanel(std::string_view desc);
  void addHeadline(std::string_view text);
  void addRankBands(const std::vector<RankBand>& bands, int64_t ownRank = 0);
  // Adds any node that is at most `getPanelWidth` wide.
  void addPanel(const Ref<Node>& panel);
  float getPanelWidth();

 private:
  void onClickClose() { close(); }

  Node* _closeButton = nullptr;
};

// Shows the rules whose text keys are listed in the record `configId` of "ConfigValue".
void showRules(const Injectable& opener, std::string_view title, std::string_view configId, const Value& params = {});
