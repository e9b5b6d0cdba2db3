#pragma once

#include <string>
#include <vector>

#include "qel/base/view/QelPopupViewMediator.h"

struct RankBand;

// The rules of any mode, a paragraph for each: {`title`, `ruleList` (text keys), `params` (for their placeholders),
// `needStringify` (the entries are the words themselves), `needTranslate` (with it: keys after all)}. Without title and
// list it tells of the hard stage. A subclass adds what else the mode has to show, after `enterWithData`.
class SpStageRuleMediator : public QelPopupViewMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/shared/rules.csb";

  void enterWithData(const Value& data) override;
  void setupClickEnvs();

 protected:
  void onDispose() override;

  // Markup or plain text.
  void addDescPanel(std::string_view desc);
  void addHeadline(std::string_view text);
  void addRankBands(const std::vector<RankBand>& bands, int64_t ownRank = 0);
  // Any node up to `getPanelWidth` wide.
  void addPanel(const Ref<Node>& panel);
  float getPanelWidth();

 private:
  void onClickClose() { close(); }

  Node* _closeButton = nullptr;
};

// The paragraphs are the text keys that a record of "ConfigValue" lists.
void showRules(const Injectable& opener, std::string_view title, std::string_view configId, const Value& params = {});
