/*
 * Builds one popup row for each entry of "School_BuffTip" and marks the one that the given sect
 * types earn. `TeamRules` picks that entry, while `TeamSchoolWidget` supplies the icon and the
 * texts of each row. Rows are copies of the layout's "clone_row", and at the end the list jumps to
 * the earned one.
 */
#include "qel/gameplay/heroes/team/view/TeamEmbattleRuleMediator.h"

#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/team/view/TeamSchoolWidget.h"
#include "qel/rules/heroes/TeamRules.h"

void TeamEmbattleRuleMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Team_Buff_Title"));
  std::vector<std::string> sectTypes;
  for (const Value& sectType : data["teamNow"].items()) sectTypes.push_back(sectType.asText());
  const std::optional<TeamRules::SchoolBuff> earned = TeamRules::parseTeamActive(sectTypes);

  auto* list = child<ListView>("main.list");
  int index = 0;
  for (const Value& buff : ConfigReader::getConfigValue("School_BuffTip").items()) {
    // Buffs are counted from 1, so 0 stands for no earned buff and matches no row.
    const bool isEarned = ++index == (earned ? earned->index : 0);
    Ref<Node> row = ui::copyOf(child("clone_row"));
    row->child("earned")->setVisible(isEarned);
    row->setText("txt_condition", TeamSchoolWidget::describeCondition(buff));
    Ref<RichText> effect =
        GameStyle::createRichText(TeamSchoolWidget::describeEffects(buff["Skill"]), 0, 18, Color::hex(0xffe9a0));
    effect->setAnchorPoint({0, 0.5f});
    row->child("effect")->addChild(effect);
    bindWidget<TeamSchoolWidget>(row->child("buff"))
        ->setupView(isEarned ? std::optional(index) : std::nullopt, isEarned ? earned->sectType : "");
    list->pushItem(row);
  }
  // List items count from 0: earned buff 3 is item 2. Without a buff the list stays where it is.
  if (earned) list->jumpToItem(static_cast<size_t>(earned->index - 1));
}
