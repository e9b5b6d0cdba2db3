#include "qel/gameplay/challenges/teamBattle/view/TeamRuleWidget.h"

#include <cmath>

#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/tips/Hint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

Ref<Node> TeamRuleWidget::createWidgetNode() { return Layouts::load("asset/ui/teamBattle/rules.csb"); }

void TeamRuleWidget::setupView(const Value& ruleKeys, std::string_view recommendedSect) {
  Node *back = child("back"), *schools = child("schools");
  const float margin = back->getHeight();
  std::vector<Ref<Node>> rows;
  float height = 0;
  for (const Value& key : ruleKeys.items()) height += rows.emplace_back(createRow(key.text()))->getHeight();
  GameStyle::resizeWidgetByDeltaHeight(back, height);
  float y = height + margin / 2;
  for (const Ref<Node>& row : rows) {
    y -= row->getHeight();
    row->setPosition(row->getPosition().x, y);
    back->addChild(row);
  }
  schools->setVisible(!recommendedSect.empty());
  if (schools->isVisible()) showSchools(recommendedSect);
  back->setPosition(0, schools->isVisible() ? schools->getHeight() + 4 : 0);
  GameStyle::setContentHeight(getView(), back->getPosition().y + back->getHeight());
}

Ref<Node> TeamRuleWidget::createRow(std::string_view ruleKey) {
  Ref<Node> row = ui::copyOf(child("clone_desc"));
  const std::string markup = Strings::get(ruleKey, {{"fontName", DEFAULT_TTF_FONT}});
  const float lineHeight = GameStyle::createRichText(markup)->getHeight();
  const Ref<RichText> text = GameStyle::createRichText(markup, row->getWidth());
  if (const float lines = std::ceil(text->getHeight() / lineHeight - 0.01f); lines > 1)
    GameStyle::setContentHeight(row.get(), lineHeight * lines + 5);
  text->setAnchorPoint({0, 1});
  text->setPosition(0, row->getHeight() - 2);
  row->addChild(text);
  return row;
}

void TeamRuleWidget::showSchools(std::string_view sect) {
  for (const auto& [school, itsSect] : ConfigReader::getConfigValue("School_ToSECT").entries()) {
    if (itsSect.text() != sect) continue;
    GameStyle::loadHeroSchoolPic(child<Image>("schools.recommended"), school, {36, 36});
    GameStyle::loadHeroSchoolPic(child<Image>("schools.target"),
                                 ConfigReader::getConfigValue("School_Restrain")[school].text(), {36, 36});
  }
  child("schools")->addTouchEventListener(
      [tip = child("tip")](Node*, TouchEventType type) { Hint::showWhileHeld(*tip, type); });
}
