#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitRuleMediator.h"

#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/Ground.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/trade/recruit/events/PrizeRecruitActivity.h"

void LimitRecruitRuleMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const auto* activity = _activitySystem->getActivityById<PrizeRecruitActivity>(data["activityId"].text());
  if (!activity) return close();
  bindFrame(Strings::get("Club_Boss_UI20"));
  addTitle("TimeLimit_Hero_Rule");
  const auto keys = ConfigReader::getConfigValue("ActivityTimeLimit_Desc").items();
  for (const Value& key : keys)
    addRuleContent(Strings::get(key.text(), {{"score", activity->getOnceScore()}}), &key == &keys.back());
  addTitle("TimeLimit_Hero_RankRule");
  for (const Value& id : activity->getActivityTimeLimit().items()) addRewardPanel(id);
}

void LimitRecruitRuleMediator::addPanel(const Ref<Node>& panel) { child<ListView>("main.list")->pushItem(panel); }

void LimitRecruitRuleMediator::addTitle(std::string_view key) {
  const Ref<Node> title = ui::copyOf(child("main.clone_title"));
  title->setText("txt_title", Strings::get(key));
  GameStyle::resizeWidgetByDeltaHeight(title.get(), 5);
  addPanel(title);
}

void LimitRecruitRuleMediator::addRuleContent(std::string_view words, bool isLast) {
  const Ref<Node> paragraph = ui::copyOf(child("main.clone_rule"));
  Node *area = paragraph->child("text"), *line = paragraph->child("line");
  const Ref<RichText> text = GameStyle::createRichText(words, area->getWidth(), 18, kPaperInk);
  const float growth = std::max(0.f, text->getHeight() - area->getHeight());
  for (Node* part : {paragraph.get(), area}) GameStyle::resizeWidgetByDeltaHeight(part, growth);
  GameStyle::addToWithAnchorPoint(area, text, 0, 1);
  line->setVisible(!isLast);
  addPanel(paragraph);
}

void LimitRecruitRuleMediator::addRewardPanel(const Value& bracketId) {
  const Value& bracket = ConfigReader::requireRecordById("ActivityTimeLimit", bracketId);
  const Value &first = bracket["Rank"][0], &last = bracket["Rank"][1];
  const Ref<Node> row = ui::copyOf(child("main.clone_reward"), bracketId.text());
  row->setText("txt_rank",
               Strings::get("TimeLimit_Hero_RankRule1",
                            {{"rank", first == last ? first.asText() : first.asText() + "-" + last.asText()}}));
  row->setText("txt_score", Strings::get("TimeLimit_Hero_RankRule2", {{"score", bracket["Score"]}}));
  const Value& rewards = ConfigReader::getDataByNameIdAndKey("Reward", bracket["Reward"].text(), "Content");
  for (size_t i = 0; i < rewards.size(); ++i)
    if (Node* cell = row->child(StringFormat("reward_{}", i + 1))) ui::showReward(*this, cell, rewards[i], 0.625f);
  addPanel(row);
}
