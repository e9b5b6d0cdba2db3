/*
 * Fits a text into the space its label takes up, by shrinking the letters step by step.
 */
#include "qel/assets/style/TypedText.h"

#include <algorithm>
#include <string>

#include "engine/nodes/Text.h"

void GameStyle::showTypedText(Node* label, std::string_view text) {
  auto* typed = dynamic_cast<Text*>(label);
  if (!typed) return;
  constexpr float kStep = 0.9f, kLeast = 0.05f;
  const float scaleBefore = typed->getScaleX();
  // Must be measured before the text and the scale change.
  const Size room{typed->getWidth() * scaleBefore, typed->getHeight() * scaleBefore};
  std::string words(text);
  const auto doubled = std::ranges::unique(words, [](char one, char next) { return one == '\n' && next == '\n'; });
  words.erase(doubled.begin(), doubled.end());
  typed->setString(words);
  float scale = 1;
  typed->setTextArea({room.width, 0});
  while (typed->getHeight() * scale > room.height && scale > kLeast) {
    scale *= kStep;
    // The wrapping width grows as the scale falls: 180 at scale 0.9 wraps at 200, which shows as
    // 180.
    typed->setTextArea({room.width / scale, 0});
  }
  typed->setTextArea({room.width / scale, room.height / scale});
  typed->setScale(scale);
}
