/*
 * Sizes a titled panel to its number of attributes and fills it with rows in two columns.
 * measureRows and fillRows share one row height, so a place sized by the first fits the second.
 */
#include "qel/gameplay/heroes/hero/view/widgets/HeroAttrShowTipWidget.h"

#include "engine/widgets/Layouts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/text/HeroAttrTypeConfig.h"

namespace {

constexpr float kAttrRowHeight = 28;

}  // namespace

// Two attributes share a line, and an odd one gets a line of its own: 5 give 3 lines, so 84.
float HeroAttrShowTipWidget::measureRows(size_t count) { return kAttrRowHeight * float((count + 1) / 2); }

void HeroAttrShowTipWidget::showAttribute(const std::vector<Row>& rows, std::string_view title) {
  constexpr float kMargin = 14, kTitleHeight = 40;
  const float height = measureRows(rows.size());
  GameStyle::setContentHeight(child("ground"), height + kMargin + kTitleHeight);
  GameStyle::setContentHeight(child("rows"), height);
  child("title")->setPosition(getView()->getWidth() / 2, kMargin + height + kTitleHeight / 2);
  setText("title", title);
  fillRows(child("rows"), rows);
}

void HeroAttrShowTipWidget::fillRows(Node* place, const std::vector<Row>& rows) {
  place->removeAllChildren();
  for (size_t i = 0; i < rows.size(); ++i) {
    const auto [name, value] = HeroAttrTypeConfig::changeAttrForShow(rows[i].attrType, rows[i].attrNum, true);
    Ref<Node> row = Layouts::load("asset/ui/strengthen/attr_row");
    GameStyle::resizeWithParts(row.get(), {place->getWidth() / 2 - 4, row->getHeight()});
    row->setName(rows[i].attrType);
    row->setText("txt_name", name);
    row->setText("txt_value", value);
    // Even indices go left, odd ones right. In a place 200 wide each column is 96 wide and the
    // second starts at 104, leaving a gap of 8.
    row->setPosition(float(i % 2) * (place->getWidth() / 2 + 4),
                     place->getHeight() - kAttrRowHeight * float(i / 2 + 1));
    place->addChild(row);
  }
}
