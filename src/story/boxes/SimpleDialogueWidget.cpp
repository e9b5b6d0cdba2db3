/*
 * Shows who speaks, then hands the step to the base class, which types the lines and takes the
 * taps.
 */
#include "story/boxes/SimpleDialogueWidget.h"

#include "engine/nodes/RichText.h"
#include "engine/nodes/Text.h"

namespace story {

void SimpleDialogueWidget::updateView(const Value& data, Callback<void()> onEnd) {
  Text* name = child<Text>("main.name_text");
  name->setVisible(data.has("name"));
  name->setString(StoryTexts(data).getSpeaker(data["name"].text()));
  Node* head = child("main.role_icon");
  showHead(*head, data["modelId"].text());
  child("main.role_frame")->setVisible(head->isVisible());
  TypedLinesWidget::updateView(data, std::move(onEnd));
}

// Called for each line after its layout: several rows are centred on the slot's height, while a
// single row stands on it.
void SimpleDialogueWidget::placeLine(RichText& line) const {
  line.setAnchorPoint(line.getLineCount() > 1 ? Vec2{0, 0.5f} : Vec2{0, 0});
}

}  // namespace story
