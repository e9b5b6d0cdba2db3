/*
 * Shows a hero's stories as a table whose rows are filled on demand from the hero's record. A tap
 * on a locked story only explains what it needs; on another one it plays the story, and the first
 * time through the reward is requested at its end.
 */
#include "qel/gameplay/heroes/collection/view/hero/HeroStoriesWidget.h"

#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/collection/view/hero/FavorParts.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

// Serves both as the state line of a row and as the tip for a tap on a locked story, so the two
// agree.
std::string describeStoryState(const CollectStory& story) {
  if (story.status == CollectLockType::kLock)
    return Strings::get("Collection_StoryLocked", {{"level", story.config["FavorLevel"]}});
  return Strings::get(story.status == CollectLockType::kUnlock ? "Collection_StoryRead" : "Collection_StoryNew");
}

}  // namespace

Ref<Node> HeroStoriesWidget::createWidgetNode() { return Layouts::load("asset/ui/collect/hero_stories.csb"); }

HeroStoriesWidget::HeroStoriesWidget(Node* node, const Options&) : BaseWidget(node) {
  FavorParts::fitPanel(node);
  const auto fillCell = [this](Node* row, int index) { fillRow(row, getStories()[static_cast<size_t>(index)]); };
  // The table may ask for its count before a hero is set. It gets 0 then, as `getStories` needs a
  // valid hero.
  _list =
      LuaTableView::placeOn(child("list"), {.cellNumFunc = [this] { return _heroId.empty() ? 0 : getStories().size(); },
                                            .cellTemplate = child("clone_row"),
                                            .fillCell = fillCell,
                                            .gap = 6});
}

// Returns the record's own list, not a copy, and requires that the record exists. The tap handlers
// of the rows keep references into this list, so rows must be filled again when it is rebuilt.
const std::vector<CollectStory>& HeroStoriesWidget::getStories() const {
  return _collectionSystem->getHeroRecord(_heroId)->getStories();
}

void HeroStoriesWidget::refreshStories(const std::string& heroId) {
  // The new id is stored before the table reloads, since its callbacks read `_heroId`. The
  // argument tells whether the hero is the same as before: going from "" to "H001" gives false,
  // and "H001" again gives true.
  _list->reloadData(std::exchange(_heroId, heroId) == heroId);
  const std::string note = Strings::get("Collection_NoStories", {{"name", HeroArt::getHeroName(heroId).name}});
  showEmptyNote(child("list"), getStories().empty() ? note : "", Ground::kDark);
}

// Sets each part for both outcomes instead of only switching things on, so a row can be filled
// again with another story.
void HeroStoriesWidget::fillRow(Node* row, const CollectStory& story) {
  const bool isLocked = story.status == CollectLockType::kLock, isRead = story.status == CollectLockType::kUnlock;
  Node* card = row->child("card");
  card->child<Image>("window.picture")->setPicture(story.config["Picture"].text());
  card->child("window")->setGray(isLocked);
  card->child("lock")->setVisible(isLocked);
  card->child("play")->setVisible(!isLocked);
  card->setText("txt_name", Strings::get(story.config["Name"].text()));
  card->setText("txt_state", describeStoryState(story));
  row->child("done")->setVisible(isRead);
  // A story that has been read passes an empty value, so its reward is no longer offered.
  fillRewardRow(*this, row->child("rewards"),
                isRead ? Value() : ConfigReader::getDataByNameIdAndKey("Reward", story.config["Reward"], "Content"),
                TextAlign::kRight);
  ui::onTap(*this, card, [this, &story] { onClickStory(story); });
}

void HeroStoriesWidget::onClickStory(const CollectStory& story) {
  if (story.status == CollectLockType::kLock) return void(dispatch(ShowTipEvent(describeStoryState(story))));
  _collectionSystem->playStories({{story.config["Story"], story.config["Picture"]}}, whileAlive([this, &story] {
                                   // The status is checked when the story has ended. Playing a
                                   // story again that was read before requests nothing.
                                   if (story.status == CollectLockType::kCanUnlock)
                                     _collectionSystem->requestStoryReward(story.config["Hero"].text(),
                                                                           story.config["Id"].text());
                                 }));
}
