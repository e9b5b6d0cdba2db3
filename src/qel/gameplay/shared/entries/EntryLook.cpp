#include "qel/gameplay/shared/entries/EntryLook.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/base/text/Strings.h"

namespace {

void setEntryText(Node* node, std::string_view name, std::string_view text) {
  if (auto* label = dynamic_cast<Text*>(node->findDescendant(name))) label->setString(text);
}

void setEntryPartShown(Node* node, std::string_view name, bool isShown) {
  if (Node* part = node->findDescendant(name)) part->setVisible(isShown);
}

void showEntryStatus(Text* label, const EntryRow& row, const EntryState& state) {
  if (state.endsAt <= 0) return label->setString(state.status);
  Countdown::start(label, {.endsAt = state.endsAt,
                           .format = state.status.empty() ? "${time}" : state.status,
                           .onEnd = [row] { row.askAgain(); }});
}

}  // namespace

void showEntry(Node* node, const EntryRow& row, const EntryState& state) {
  node->setVisible(state.isShown);
  if (!state.isShown) return;
  const SystemKeeper::Unlock unlock = row.getUnlock();
  const std::string_view picture = row.getRecord()["Icon"].text();
  if (auto* icon = dynamic_cast<Image*>(node->findDescendant("icon")); icon && !picture.empty())
    icon->setPicture(picture);
  if (Node* face = node->findDescendant("face")) face->setGray(!unlock || state.isResting);
  setEntryText(node, "txt_name", row.getName());
  setEntryPartShown(node, "lock", !unlock);
  if (!unlock)
    setEntryText(node, "txt_level", unlock.level > 0 ? Strings::get("Entry_Level", {{"level", unlock.level}}) : "");
  setEntryPartShown(node, "mark", !state.mark.empty());
  setEntryText(node, "txt_mark", state.mark);
  setEntryPartShown(node, "arrow", state.hasArrow);
  setEntryPartShown(node, "red_point", state.hasRedPoint);
  if (auto* status = dynamic_cast<Text*>(node->findDescendant("txt_status"))) {
    Countdown::stop(status);
    showEntryStatus(status, row,
                    state.status.empty() && state.endsAt <= 0 && row.getRecord().has("Hint")
                        ? EntryState{.status = Strings::get(row.getRecord()["Hint"].text())}
                        : state);
  }
}
