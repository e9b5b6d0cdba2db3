/*
 * Replaces the note in a place, picks its look by the ground, and fits the slip behind the text to
 * the size of the label.
 */
#include "qel/assets/rows/EmptyNote.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"

// Climbs from the node itself up to the root, and stops at the first ancestor whose "bg" child has
// a child "night".
static bool liesOnDarkPopup(const Node* node) {
  for (; node; node = node->getParent())
    if (const Node* frame = node->getChildByName("bg"); frame && frame->getChildByName("night")) return true;
  return false;
}

void showEmptyNote(Node* place, std::string_view text, Ground ground) {
  constexpr Size kSlipMargin{36, 18};
  if (Node* old = place->getChildByName("empty_note")) old->removeFromParent();
  if (text.empty()) return;
  // The popup found here overrules the caller's ground.
  if (liesOnDarkPopup(place)) ground = Ground::kDark;
  Ref<Node> note = Layouts::load("asset/ui/common/empty_note");
  note->setName("empty_note");
  note->setPosition(place->getWidth() / 2, place->getHeight() / 2);
  auto* label = note->child<Text>("txt_note");
  label->setString(text);
  // A place 600 wide leaves 540 - 36 = 504 for the text. Wrapping must come before the slip is
  // measured.
  const float room = place->getWidth() * 0.9f - kSlipMargin.width;
  if (label->getWidth() > room) label->setTextArea({room, 0});
  Node* slip = note->child("slip");
  slip->setContentSize({label->getWidth() + kSlipMargin.width, label->getHeight() + kSlipMargin.height});
  slip->setVisible(ground == Ground::kLight);
  if (ground == Ground::kDark) label->setLook({.outline = TextLook::Outline{kDarkOutline, 2}});
  place->addChild(note);
}
