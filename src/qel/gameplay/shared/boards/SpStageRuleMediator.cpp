#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"

#include <algorithm>
#include <cmath>

#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/Ground.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/shared/boards/RankRewardWidget.h"
#include "qel/utils/Guide.h"

namespace {

constexpr float kRuleFontSize = 20, kParagraphMargin = 20;

std::string makeParagraph(const Value& entry, const Value& data, Value params) {
  if (!data["needStringify"].isOn()) return Strings::get(entry.text(), params);
  std::string words = data["needTranslate"].isOn() ? Strings::get(entry.text()) : entry.asText();
  // Plain text such as "3 < 5" isn't valid markup.
  if (!RichText::create(words)) words = GameStyle::escapeMarkup(words);
  return TextTemplate("<font face='${fontName}' size='20' color='#232e3f'>${str}</font>")
      .stringify(params.set("str", words));
}

// Makes the popup lower if there are only a few short rules.
void fitFrameToPanels(Node& main, ListView& list) {
  constexpr float kFrameRoom = 106, kLowest = 300, kListBottom = 38;
  float height = kFrameRoom;
  for (const Ref<Node>& panel : list.getItems()) height += panel->getHeight();
  height = std::clamp(height, kLowest, main.getHeight());
  const float bottom = std::round((main.getHeight() - height) / 2);
  Node* frame = main.child("bg");
  GameStyle::resizeWithParts(frame, {frame->getWidth(), height});
  frame->setPosition(0, bottom);
  list.setContentSize({list.getWidth(), height - kFrameRoom});
  list.setPosition(list.getPosition().x, bottom + kListBottom);
}

}  // namespace

void SpStageRuleMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const std::string title = data.has("title") ? data["title"].asText() : Strings::get("ZYV_MainUI25");
  _closeButton =
      bindWidget<PopupNormalWidget>("main.bg", {.title = title, .onClose = bind(&SpStageRuleMediator::onClickClose)})
          ->getBtnClose();
  Value params = data["params"];
  params.set("fontName", DEFAULT_TTF_FONT);
  const Value& rules = data.has("ruleList") ? data["ruleList"] : ConfigReader::getConfigValue("Stage_Hard_Rule");
  for (const Value& entry : rules.items()) addDescPanel(makeParagraph(entry, data, params));
  setupClickEnvs();
}

void SpStageRuleMediator::setupClickEnvs() { setClickEnv(*this, "spStage.ruleClose", _closeButton); }

void SpStageRuleMediator::addDescPanel(std::string_view desc) {
  Ref<Node> panel = ui::copyOf(child("main.descclone"));
  Ref<RichText> text = GameStyle::createRichText(desc, panel->getWidth(), kRuleFontSize, kPaperInk);
  panel->setContentSize({panel->getWidth(), text->getHeight() + kParagraphMargin});
  text->setAnchorPoint({0.5f, 0.5f});
  text->setPosition(panel->getWidth() / 2, panel->getHeight() / 2);
  panel->addChild(text);
  addPanel(panel);
}

void SpStageRuleMediator::addHeadline(std::string_view text) {
  Ref<Node> headline = ui::copyOf(child("main.clone_headline"));
  headline->child<Text>("txt_title")->setString(text);
  addPanel(headline);
}

void SpStageRuleMediator::addRankBands(const std::vector<RankBand>& bands, int64_t ownRank) {
  for (const RankBand& band : bands) {
    Ref<Node> row = createRankBandRow(getPanelWidth());
    fillRankBandRow(*this, row.get(), band, band.holds(ownRank));
    addPanel(row);
  }
}

void SpStageRuleMediator::addPanel(const Ref<Node>& panel) {
  auto* list = child<ListView>("main.ListView");
  list->pushItem(panel);
  fitFrameToPanels(*child("main"), *list);
}

float SpStageRuleMediator::getPanelWidth() { return child("main.descclone")->getWidth(); }

void SpStageRuleMediator::onDispose() {
  notifyWaiting(*this, "exit_spstage_rule_view");
  QelPopupViewMediator::onDispose();
}

void showRules(const Injectable& opener, std::string_view title, std::string_view configId, const Value& params) {
  const Value& rules = ConfigReader::getConfigValue(configId);
  opener.dispatch(PopupEvent(
      "SpStageRuleView",
      Value::map({{"title", title}, {"ruleList", rules.isList() ? rules : Value::list()}, {"params", params}})));
}
