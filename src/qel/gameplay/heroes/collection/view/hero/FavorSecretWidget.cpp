/*
 * Fills a list with a line about the joining date and a numbered cell for each secret, and draws
 * each cell from the state in the hero's record. `_cells` maps the secret ids to their nodes, and
 * the opening and the lighting up both find their cell through it. A tap on a ready secret plays
 * its scroll, and a frame of that scroll sends the request for the reward. Lighting up covers a
 * cell with a clip that leads from its old look to its new one, then goes on to the next id.
 */
#include "qel/gameplay/heroes/collection/view/hero/FavorSecretWidget.h"

#include <algorithm>

#include "engine/widgets/Layouts.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/collection/view/hero/FavorParts.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/utils/qelAudio.h"

namespace {

// A closed scroll rests on the first of these frames and is played on from there, so the second,
// which triggers the request, has to come later.
constexpr int kSecretClosed = 37, kSecretIsRead = 62;

// Returns the icon of the secret's reward, or null if there is none.
Ref<Node> createSecretReward(std::string_view secretId) {
  // Takes two lookups: the secret names a reward record, and the first entry of that record's
  // content becomes the icon.
  const Value& rewardId = ConfigReader::getDataByNameIdAndKey("CollectSecret", secretId, "Reward");
  const Value& reward = ConfigReader::getDataByNameIdAndKey("Reward", rewardId, "Content")[0];
  return reward ? IconFactory::createRewardIcon(reward) : nullptr;
}

}  // namespace

Ref<Node> FavorSecretWidget::createWidgetNode() { return Layouts::load("asset/ui/collect/favor_secrets.csb"); }

FavorSecretWidget::FavorSecretWidget(Node* node, const Options&) : BaseWidget(node) { FavorParts::fitPanel(node); }

void FavorSecretWidget::refreshSecretPanel(std::string_view heroId) {
  if (!heroId.empty()) _heroId = heroId;
  const CollectHero& record = *_collectionSystem->getHeroRecord(_heroId);
  const std::string date = TimeUtil::localDate(Strings::get("Date_Text").c_str(), record.getJoinTime());
  const Ref<Node> joinLine = ui::copyOf(child("clone_join"));
  joinLine->setText("txt", Strings::get("Collection_Text8", {{"time", date}}));
  // The map holds plain pointers to nodes of the list, so it is emptied together with the list.
  // The numbering in `addCell` also relies on it starting empty.
  _cells.clear();
  child<ListView>("list")->removeAllItems();
  child<ListView>("list")->pushItem(joinLine);
  for (const std::string& secretId : record.getSecretIdList()) addCell(secretId);
  child("block")->setVisible(false);
}

void FavorSecretWidget::addCell(const std::string& secretId) {
  const Ref<Node> item = ui::copyOf(child("clone_item"));
  child<ListView>("list")->pushItem(item);
  // The cell is entered into the map before the size is read, so numbers start at 1. The tag
  // serves as the visible title and also tells `refreshCell` which secret is the first.
  Node* cell = _cells[secretId] = item->child("cell");
  cell->setTag(static_cast<int>(_cells.size()));
  cell->setText("title.txt", std::to_string(cell->getTag()));

  const Ref<Clip> scroll = Clip::create("secret_juanzhoutexiao");
  scroll->setName("scroll");
  cell->child("paper")->addChild(scroll);
  // Moves the "opened" node from the cell into the clip. From here on it is found under the scroll
  // as "desc.opened", which is why `refreshCell` can run only after this.
  scroll->putInSlot("desc", Ref<Node>(cell->child("opened")));
  scroll->addFrameCallback(kSecretIsRead, bind(&FavorSecretWidget::requestReward));
  FavorParts::stopAtEnd(scroll.get());
  cell->child("lock.open_area")->addTouchEventListener(whileAlive([this, secretId](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) openSecret(secretId);
  }));
  refreshCell(cell, secretId);
}

// Draws one of three states: opened with its text and reward, ready with the hint to open it, or
// locked with the condition. Can be called again on the same cell, as `lightUp` does.
void FavorSecretWidget::refreshCell(Node* cell, const std::string& secretId) {
  const CollectHero& record = *_collectionSystem->getHeroRecord(_heroId);
  const Value& secret = ConfigReader::requireRecordById("CollectSecret", secretId);
  // A secret without a status is shown as opened, so it can't be tapped.
  const CollectLockType state = record.getSecretStatusById(secretId).value_or(CollectLockType::kUnlock);
  const bool isBirthday = cell->getTag() == 1, isOpened = state == CollectLockType::kUnlock;
  Value words = Value::map({{"name", HeroArt::getHeroName(_heroId).name}});
  // Only the first secret tells the birthday, and only if a month is known. Month 7, for example,
  // takes its name from the text "Collection_Month_7".
  if (const int month = record.getBirthdayMonth(); isBirthday && month > 0) {
    words.set("month", month).set("day", record.getBirthdayDay());
    words.set("monthName", Strings::get(StringFormat("Collection_Month_{}", month)));
  }

  auto* scroll = cell->child<Clip>("paper.scroll");
  Node* opened = scroll->child("desc.opened");
  opened->setText("txt", Strings::get(secret["Text"].text(), words));
  ui::putInto(opened->child("icon"), createSecretReward(secretId), 0.75f);
  opened->child("done")->setVisible(isOpened);
  opened->setVisible(isOpened);
  cell->child("lock")->setVisible(!isOpened);
  // A ready secret shows the hint in place of its scroll; `openSecret` makes the scroll visible
  // again.
  scroll->setVisible(state != CollectLockType::kCanUnlock);
  if (isOpened) return FavorParts::showLastFrame(scroll);

  scroll->stopAt(kSecretClosed);
  const Value& lockLine = ConfigReader::getConfigValue(isBirthday ? "Collect_NoSecret_1" : "Collect_NoSecret_2");
  cell->setText("lock.txt", Strings::get(lockLine.text(), {{"factor", describeCondition(secret["UnlockCondition"])}}));
  showOpenHint(cell, state == CollectLockType::kCanUnlock);
}

void FavorSecretWidget::showOpenHint(Node* cell, bool isShown) {
  constexpr int kHintRests = 6;
  Node* area = cell->child("lock.open_area");
  area->setVisible(isShown);
  cell->child("lock.sign")->setVisible(!isShown);
  if (!isShown) area->removeAllChildren();
  // A hint that is already there is kept, so that repeated refreshes don't stack several of them.
  if (!isShown || area->child("hint")) return;
  const Ref<Clip> hint = Clip::create("open_juanzhoutexiao");
  hint->setName("hint");
  ui::putInto(area, hint);
  Clip* text = hint->getNestedClip("text");
  // The nested clip runs on its own timeline, so it needs its own stop to come to rest.
  text->addFrameCallback(kHintRests, [text] { text->stop(); });
}

std::string FavorSecretWidget::describeCondition(const Value& condition) const {
  const Value& phaseNames = ConfigReader::getConfigValue("Collect_Favor_Name");
  std::string description;
  // Conditions without a describing text are skipped. If several have one, the last replaces the
  // others.
  for (const auto& [key, value] : condition.entries()) {
    const Value& textKey = ConfigReader::getConfigValue("Collect_Secret_ConditionDesc")[key];
    if (!textKey) continue;
    // Phases beyond the list take its last name: with 6 names, a value of 9 becomes index 5. A
    // negative value turns into a huge `size_t` and ends up there too.
    const size_t phase = std::min(static_cast<size_t>(value.asInt()), phaseNames.size() - 1);
    description =
        Strings::get(textKey.text(), {{"phaseName", key == "PHASE" ? Strings::get(phaseNames[phase].text()) : ""},
                                      {"name", HeroArt::getHeroName(_heroId).name},
                                      {"quality", key == "QUALITY" ? _heroLookups->getQualityName(value) : ""}});
  }
  return description;
}

void FavorSecretWidget::openSecret(const std::string& secretId) {
  // Blocks touches first, since `requestReward` reads `_openingId` only when the scroll gets to
  // its frame, and a second tap before that would replace the id.
  child("block")->setVisible(true);
  _openingId = secretId;
  Node* cell = _cells.at(secretId);
  auto* scroll = cell->child<Clip>("paper.scroll");
  scroll->setVisible(true);
  scroll->play();
  qelAudio::play("Se_Effect_Scroll");
  cell->child("lock")->setVisible(false);
  scroll->child("desc.opened")->setVisible(true);
}

void FavorSecretWidget::requestReward() {
  _collectionSystem->requestUnlockSecretReward(_heroId, _openingId,
                                               whileAlive([this] { child("block")->setVisible(false); }));
}

// Lights up one secret and calls itself for the next index when the clip is done. The chain ends
// at the first id that has no cell, which is also how it ends after the last one. An unknown id in
// the middle therefore keeps the later ones from playing.
void FavorSecretWidget::lightUp(const Value& secretIds, size_t index) {
  constexpr int kLightBegins = 30, kLightEnds = 51;
  constexpr float kRewardScale = 0.8f;
  const auto found = _cells.find(secretIds[index].text());
  if (found == _cells.end()) return;
  const auto& [secretId, cell] = *found;
  const Ref<Clip> clip = Clip::create("dldh_ziliaodianliang");
  if (!clip->getSlot("dark") || !clip->getSlot("light")) return;

  // The order matters: this copy is taken while the cell still shows its old state, then
  // `refreshCell` applies the new one, and the copy for "light" is taken after that.
  const Ref<Node> dark = cell->clone();
  dark->child("title")->setGray(true);
  ui::putInto(dark->child("reward"), createSecretReward(secretId), kRewardScale);
  refreshCell(cell, secretId);
  clip->putInSlot("dark", dark);
  clip->putInSlot("light", cell->clone());
  if (Node* slot = clip->getSlot("icon")) ui::putInto(slot, createSecretReward(secretId), kRewardScale);
  cell->setVisible(false);

  Node* item = cell->getParent();
  clip->setPosition(item->getWidth() / 2, item->getHeight() / 2);
  item->addChild(clip);
  // The ids are captured by value because the callback outlives this call. The clip is captured as
  // a plain pointer, since a `Ref` to it inside its own callback would keep it alive for good.
  clip->addFrameCallback(kLightEnds, whileAlive([this, secretIds, index, lit = cell, playing = clip.get()] {
                           playing->stop();
                           playing->removeFromParent();
                           lit->setVisible(true);
                           lightUp(secretIds, index + 1);
                         }));
  clip->playFrom(kLightBegins);
}
