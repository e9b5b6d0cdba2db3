#include "story/boxes/SimpleDialogueWidget.h"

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

}  // namespace story
