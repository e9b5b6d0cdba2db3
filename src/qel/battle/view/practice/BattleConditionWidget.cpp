/*
 * Builds the list of conditions by copying a template row and marking those that are done.
 */
#include "qel/battle/view/practice/BattleConditionWidget.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"

Ref<Node> BattleConditionWidget::createWidgetNode() { return Layouts::load("asset/ui/BattleConditionWidget.csb"); }

BattleConditionWidget::BattleConditionWidget(Node* node, const Value& conditions) : BaseWidget(node) {
  Node* row = child("clone_row");
  float y = row->getPosition().y;
  int number = 0;
  for (const Value& condition : conditions.items()) {
    Ref<Node> line = row->clone();
    // Copies are named from "row1" upwards.
    line->setName(StringFormat("row{}", ++number));
    line->setVisible(true);
    line->setPosition(row->getPosition().x, y);
    line->setText("text", condition["text"].text());
    line->child("done")->setVisible(condition["done"].asFlag());
    node->addChild(line);
    // Rows run downwards: with a template at 100 and a height of 30, they lie at 100, 70 and 40.
    y -= row->getHeight();
  }
}
