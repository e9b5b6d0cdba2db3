/*
 * Polls the system for announcements and adds them to a list view as lines of rich text. The
 * answers come back as an event, upon which `refreshAnnounceView` compares the system's list with
 * `_shown`, the number of entries already dealt with. This relies on new entries being added at
 * the end of that list.
 */
#include "qel/gameplay/clubs/clubDravok/view/DravokTicker.h"

#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/clubDravok/ClubDravokEvents.h"
#include "qel/gameplay/clubs/clubDravok/controller/ClubDravokSystem.h"

void DravokTicker::userInject() {
  // Listens before the first request goes out, so that its answer can't be missed.
  mapEventListener(EVT_CLUB_DRAVOK_RECEIVE_ANNOUNCE, &DravokTicker::refreshAnnounceView);
  _system->requestGetAnnounce(true);
  getView()->schedule(whileAlive([this](float) { _system->requestGetAnnounce(); }), 3);
}

// Shows the latest announcements at the first answer, and after that one more line for each answer.
void DravokTicker::refreshAnnounceView() {
  constexpr size_t kLinesAtFirst = 3;
  const std::vector<DravokAnnouncement>& entries = _system->getAnnounceList();
  auto* list = child<ListView>("list");
  if (!_shown) {
    // Counts the skipped entries as shown too. With 10 entries, indices 7 to 9 are added and
    // `_shown` is 10. The `min` keeps the unsigned start from wrapping below 0 when there are
    // fewer than 3.
    _shown = entries.size();
    for (size_t index = entries.size() - std::min(entries.size(), kLinesAtFirst); index < entries.size(); ++index)
      addLine(entries[index]);
  } else if (entries.size() > *_shown) {
    // Takes the oldest waiting entry: with 14 entries and `_shown` = 10, index 10 is added and
    // `_shown` becomes 11.
    addLine(entries[(*_shown)++]);
    if (entries.size() - *_shown >= 2 && list->getChildren().size() >= 2) list->removeItem(1);
    list->scrollToItem(list->getChildren().size() - 1, 0.5f, false);
  }
  child("txt_empty")->setVisible(entries.empty());
}

void DravokTicker::addLine(const DravokAnnouncement& entry) {
  const GemQuality quality = getGemQuality(entry.itemId);
  const Ref<Node> cell = ui::copyOf(child("clone_line"));
  // The nickname is escaped because it ends up inside markup, where its own characters could
  // otherwise be read as tags.
  const Ref<RichText> line = GameStyle::createRichText(
      Strings::get("QuorlenText1", {{"name", GameStyle::escapeMarkup(entry.nickname)},
                                    {"num", StringFormat(" {} ", entry.amount)},
                                    {"itemname", _system->getGemName(quality)},
                                    {"itemnamecolor", GameStyle::c3bToHtmlColor(GemColor(quality))}}));
  line->setName("text");
  line->setAnchorPoint({0, 0.5f});
  line->setPosition(0, cell->getHeight() / 2);
  // Shrinks a long line to fit but never enlarges a short one: 300 in a cell of 200 gives 0.67,
  // and 150 gives 1.
  line->setScale(std::min(1.0f, cell->getWidth() / line->getWidth()));
  cell->addChild(line);
  child<ListView>("list")->pushItem(cell);
}
