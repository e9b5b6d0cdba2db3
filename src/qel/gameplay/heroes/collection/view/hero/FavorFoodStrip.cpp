/*
 * Shows a hero's foods as a horizontal list with one row per phase, and plays their animations.
 * `rebuild` makes the list and parks an opening clip on foods that have become available;
 * `playOpenings` starts these clips. `playMaking` rebuilds a single row after a food was made and
 * then reports through `_options`, either that the row was completed or that it is unchanged. Rows
 * and slots count from 1, list cells from 0. Pointers to foods last only until their row is built
 * again.
 */
#include "qel/gameplay/heroes/collection/view/hero/FavorFoodStrip.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/collection/view/hero/FavorParts.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/utils/qelAudio.h"

namespace {

// Frames of a row's clip between which the completion of the row is played.
constexpr int kRowCompletionBegins = 26, kRowCompletionEnds = 46;
constexpr float kFoodScale = 0.43f, kLidScale = 1.1f;

Ref<Image> createFoodPicture(const CollectFavor& favor, bool isGray) {
  const auto picture = make<Image>(StringFormat("{}{}", FavorParts::kFoodFolder, favor.getPhaseImg()));
  picture->setScale(kFoodScale);
  picture->setGray(isGray);
  return picture;
}

Clip* addFoodClip(Node* food, std::string_view clipName, std::string_view name) {
  const Ref<Clip> clip = Clip::create(clipName);
  clip->setName(name);
  clip->setPosition(food->child("icon")->getPosition());
  food->addChild(clip);
  return clip.get();
}

// May run twice for one food, from `checkMadeRow` and from the end of the clip. The test for the
// clip makes a second call harmless.
void endMaking(Node* food) {
  if (Node* making = food->child("making")) making->removeFromParent();
  food->child("icon")->setVisible(true);
}

std::string getSlotPath(int slot) { return StringFormat("food.food{}", slot); }

}  // namespace

const CollectHero& FavorFoodStrip::getRecord() const { return *_collectionSystem->getHeroRecord(_heroId); }

int FavorFoodStrip::countRows() const {
  // Once the current phase is done, the next one gets a row as well: phase 2 gives two rows while
  // in progress and three when done. There is at least one row, and no more than there are phases.
  return std::clamp(getRecord().getCurPhase() + getRecord().getCurPhaseDone(), 1, CollectHero::getMaxPhase());
}

void FavorFoodStrip::rebuild() {
  // The waiting openings belong to foods of the old list, which is removed next.
  _openings.clear();
  if (_list) _list->removeFromParent();
  const auto fillCell = [this](Node* cell, int index) {
    Clip* rowClip = buildRow(cell, index + 1);
    // Finished rows jump to the end of their animation. The others stay on the first frame, where
    // `buildRow` leaves them.
    if (index >= getRecord().countDonePhases()) return;
    FavorParts::showLastFrame(rowClip->getNestedClip("light"));
    FavorParts::showLastFrame(rowClip);
  };
  _list = LuaTableView::placeOn(child("list"), {.cellNumFunc = [this] { return static_cast<size_t>(countRows()); },
                                                .cellTemplate = child("clone_row"),
                                                .fillCell = fillCell,
                                                .direction = ScrollDirection::kHorizontal});
  _list->reloadData();
  // Scrolls to the row before the newest, so that the last finished one stays in view. Phase 3 in
  // progress has three rows and scrolls to index 1; when done, it has four and scrolls to index 2.
  // With all phases done, the limit keeps the index on the last row.
  const int passed = getRecord().getCurPhase() + getRecord().getCurPhaseDone() - 2;
  if (passed > 0) _list->scrollToCell(std::min(passed, countRows() - 1));
}

// Returns null if there is no list or the list has no cell for the row at the moment.
Node* FavorFoodStrip::findFood(int row, int slot) const {
  const Node* cell = _list ? _list->cellAtIndex(row - 1) : nullptr;
  return cell ? cell->child("table." + getSlotPath(slot) + ".dish") : nullptr;
}

// Replaces whatever the cell held, so it serves both for filling the list and for playing a
// change. If `madeSlot` matches no slot, no food is shown as just made.
Clip* FavorFoodStrip::buildRow(Node* cell, int row, int madeSlot) {
  cell->removeAllChildren();
  const Ref<Clip> rowClip = Clip::create("table_shiwuzhuangtai");
  rowClip->setName("table");
  rowClip->setPosition(cell->getWidth() / 2, cell->getHeight() / 2);
  rowClip->stopAt(1);
  for (const char* part : {"food", "light"}) {
    rowClip->getNestedClip(part)->stopAt(1);
    FavorParts::stopAtEnd(rowClip->getNestedClip(part));
  }
  // Reached only when `checkMadeRow` plays the completion, since rows otherwise stand still or
  // jump to their end.
  rowClip->addFrameCallback(kRowCompletionEnds, whileAlive([this, clip = rowClip.get()] {
                              clip->stop();
                              _options.onRowCompleted();
                            }));
  for (int slot = 1; slot <= FavorProgress::kFoodsInPhase; ++slot)
    rowClip->putInSlot(getSlotPath(slot), createFood(row, slot, slot == madeSlot));
  showPhaseTexts(rowClip.get(), row);
  cell->addChild(rowClip);
  return rowClip.get();
}

Ref<Node> FavorFoodStrip::createFood(int row, int slot, bool isJustMade) {
  const CollectHero& record = getRecord();
  const std::string favorId =
      record.getPhaseShowIdList().at(static_cast<size_t>((row - 1) * FavorProgress::kFoodsInPhase + slot - 1));
  // The ids run through all phases in one list. If a phase had 4 foods, row 2, slot 1 would be
  // index (2 - 1) * 4 + 1 - 1 = 4.
  const CollectFavor favor = record.getFavourById(favorId).value();
  const CollectLockType status = favor.getStatus();
  const Ref<Node> food = ui::copyOf(child("clone_food"), "dish");
  // A locked food is hidden under a lid, an available one is gray, and one that was made has its
  // colours.
  if (status == CollectLockType::kLock) {
    const auto lid = make<Image>(StringFormat("{}ico_collection_lid.png", FavorParts::kFoodFolder));
    lid->setScale(kLidScale);
    food->child("icon")->addChild(lid);
  } else {
    food->child("icon")->addChild(createFoodPicture(favor, status == CollectLockType::kCanUnlock));
  }

  // Comes before the check of the status, which is already that of a finished food. The icon is
  // hidden while the clip turns the gray picture into the coloured one, and `endMaking` shows it
  // again.
  if (isJustMade) {
    Clip* making = addFoodClip(food.get(), "zongdh_shiwuzhizuo", "making");
    making->putInSlot("oldfood", createFoodPicture(favor, true));
    making->putInSlot("newfood", createFoodPicture(favor, false));
    food->child("icon")->setVisible(false);
  } else if (status == CollectLockType::kCanUnlock) {
    Node* shown = showOpenFood(food.get(), favor);
    // The opening is played once per food. Afterwards the food appears uncovered at once.
    if (!_collectionSystem->getPlayedUnlockAnim(favorId)) coverWithOpening(food.get(), shown, favorId);
  }

  // Put together when the row is built, so a tap reports the status from that time. The row has to
  // be built again for a tap to pass on a new one.
  const Value data = Value::map({{"heroId", _heroId},
                                 {"phaseId", favorId},
                                 {"status", status},
                                 {"condition", CollectHero::getConditionList()[record.getCurPhase() + 1]},
                                 {"index", row},
                                 {"foodIndex", slot}});
  food->addTouchEventListener(whileAlive([this, data](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) _options.onTap(data);
  }));
  return food;
}

// Returns the node that shows the dish.
Node* FavorFoodStrip::showOpenFood(Node* food, const CollectFavor& favor) {
  // If materials are short, the icon stays and a warning clip is laid over it. Otherwise a clip
  // with its own picture takes the icon's place.
  if (!_collectionSystem->isFavorMaterialEnough(favor.getCost())) {
    addFoodClip(food, "add_ziyuanduanqueshanshuo", "short");
    return food->child("icon");
  }
  Clip* ready = addFoodClip(food, "zhizuodh_hechengzhizuo", "ready");
  ready->putInSlot("food", createFoodPicture(favor, true));
  FavorParts::stopAtEnd(ready);
  FavorParts::stopAtEnd(ready->getNestedClip("text"));
  food->child("icon")->setVisible(false);
  return ready;
}

void FavorFoodStrip::coverWithOpening(Node* food, Node* shown, const std::string& favorId) {
  constexpr int kFoodPopsUp = 24;
  shown->setVisible(false);
  Clip* opening = addFoodClip(food, "unlock_shiwuzhuangtai", "opening");
  opening->stopAt(1);
  // The food appears at 0.65 of its size, grows to 1.1 and settles at 1, all within 0.3 seconds.
  // `shown` is captured as a bare pointer; it belongs to the same food as the clip.
  opening->addFrameCallback(kFoodPopsUp, [shown] {
    shown->setVisible(true);
    shown->setScale(0.65f);
    shown->runAction(act::sequence({act::scaleTo(0.2f, 1.1f), act::scaleTo(0.1f, 1)}));
  });
  opening->removeAtEnd();
  qelAudio::play("Se_Effect_Pots");
  _openings.emplace_back(Ref<Clip>(opening), favorId);
}

void FavorFoodStrip::playOpenings() {
  constexpr int kOpeningBegins = 20;
  // All foods are marked before the first clip starts, so a rebuild during the animation doesn't
  // cover them again.
  for (const auto& [clip, favorId] : _openings) _collectionSystem->setPlayedUnlockAnim(favorId);
  float delay = 0;
  // The list is emptied, so a second call plays nothing. The clips start 0.1 seconds apart: at 0,
  // 0.1, 0.2 and so on. They skip to frame 20, and the food pops up at frame 24.
  for (const auto& [clip, favorId] : std::exchange(_openings, {})) {
    const auto play = [opening = clip.get()] { opening->playFrom(kOpeningBegins); };
    clip->runAction(act::sequence({act::delay(delay), act::call(play)}));
    delay += 0.1f;
  }
}

void FavorFoodStrip::showPhaseTexts(Clip* rowClip, int row) {
  const Value& keys = ConfigReader::getConfigValue("Collect_Phase_EffectDesc")[row - 1];
  // The effects are looked up by the row itself, whereas the texts above are a list that starts at
  // 0.
  const std::vector<std::string> effects =
      develop::SkillPrototype::getEffectDescs(CollectHero::getPhaseEffectMap()[row], 1);
  const Value words = Value::map({{"name", HeroArt::getHeroName(_heroId).name},
                                  {"teamName", getRecord().getTeamName()},
                                  {"effect", effects.empty() ? "" : effects.front()}});
  // The row has templates and slots for two texts, so further keys are ignored.
  for (size_t i = 0; i < std::min<size_t>(keys.size(), 2); ++i) {
    const Ref<Node> label = ui::copyOf(child(StringFormat("clone_tips{}", i + 1)), "txt");
    static_cast<Text*>(label.get())->setString(Strings::get(keys[i].text(), words));
    rowClip->putInSlot(StringFormat("tips{}", i + 1), label);
  }
}

// Returns false, without changing anything or calling back, if the food isn't on display. The
// caller then has to carry on by itself.
bool FavorFoodStrip::playMaking(int row, int slot) {
  constexpr int kRowIsChecked = 10;
  if (!findFood(row, slot)) return false;
  Clip* rowClip = buildRow(_list->cellAtIndex(row - 1), row, slot);
  // Looked up again because `buildRow` has just replaced the food that was found above.
  Node* food = findFood(row, slot);
  auto* making = food->child<Clip>("making");
  making->addFrameCallback(kRowIsChecked, whileAlive([this, rowClip, row, food] { checkMadeRow(rowClip, row, food); }));
  making->addEndCallback([food] { endMaking(food); });
  return true;
}

// Decides how the making ends. The row is complete if it is the last of the finished phases: a
// food in row 2 completes it when two phases are done, but not when only one is. `onRowUnchanged`
// is called at once, `onRowCompleted` only when the row's clip reaches its closing frame.
void FavorFoodStrip::checkMadeRow(Clip* rowClip, int row, Node* food) {
  if (row != getRecord().countDonePhases()) return _options.onRowUnchanged();
  // Ends the making early, so that the completion plays over the finished food.
  endMaking(food);
  rowClip->playFrom(kRowCompletionBegins);
  // The nested clip starts at the same frame as the row to stay in step with it. The light has its
  // own timing and plays from where `buildRow` stopped it.
  rowClip->getNestedClip("food")->playFrom(kRowCompletionBegins);
  rowClip->getNestedClip("light")->play();
}
