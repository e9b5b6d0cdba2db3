/*
 * Groups the memories into rows once, at setup, and keeps pointers to them, so later refreshes
 * only read their current status again. The table asks measureRow for the heights and fillRow for
 * the content. A photo is locked, ready to unveil or unveiled, and a tap accordingly shows the
 * condition, requests the unlock or plays the story. _unveiling links that request to a later
 * drawing, in which the veil fades away.
 */
#include "qel/gameplay/heroes/collection/view/album/CollectMemoriesPage.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Phrases.h"
#include "qel/base/text/PointNumber.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr size_t kPhotosInRow = 2;
constexpr float kHeadingHeight = 38;

std::string describeMemoryLock(const CollectMemory& memory) {
  return Strings::get("Unlock_STAGE", {{"value", getPointNumber(memory.getConfig()["Point"].text())}});
}

std::string nameChapter(int map) {
  // The list counts from 0 and maps from 1, so map 1 reads entry 0. Without an entry the heading
  // is just the number.
  const Value& mapId = ConfigReader::getConfigValue("Stage_MapList")[map - 1];
  const std::string number = Strings::get("Collection_Chapter", {{"number", map}});
  if (!mapId) return number;
  return Phrases::about(number, Strings::get(ConfigReader::getDataByNameIdAndKey("StageMap", mapId, "Name").text()));
}

}  // namespace

void CollectMemoriesPage::userInject() {
  // The rows must exist before the table is loaded, and the pointers in them must stay valid as
  // long as the page uses them.
  listRows();
  const auto measure = [this](int index) { return measureRow(_rows[static_cast<size_t>(index)]); };
  _list = LuaTableView::placeOn(
      child("list"), {.cellNumFunc = [this] { return _rows.size(); },
                      .cellTemplate = child("clone_row"),
                      .fillCell = [this](Node* cell, int index) { fillRow(cell, _rows[static_cast<size_t>(index)]); },
                      .cellSizeFunc = measure});
  _list->reloadData();
  // Looks for the first row with a photo that can be unveiled. If there is none, no scrolling
  // takes place.
  const auto waiting = std::ranges::find_if(_rows, [](const Row& row) {
    return std::ranges::count(row.memories, CollectLockType::kCanUnlock, &CollectMemory::getStatus) > 0;
  });
  if (waiting == _rows.end()) return;
  // Scrolls to the heading of the photograph's chapter, not to the photograph's own row.
  _list->scrollToCell(static_cast<int>(std::ranges::find(_rows, waiting->map, &Row::map) - _rows.begin()));
}

void CollectMemoriesPage::listRows() {
  int map = 0;
  for (const Value& group : ConfigReader::getConfigValue("CollectMemoryGroup").items()) {
    // Counts groups without a known memory too, which keeps map equal to the group's place in the
    // config.
    ++map;
    for (const Value& id : group["memory"].items()) {
      const CollectMemory* memory =
          PlayerCollection::find(_collectionSystem->getCollection()->getMemoryMap(), id.text());
      if (!memory) continue;
      const bool isFirst = _rows.empty() || _rows.back().map != map;
      // A map with 3 memories gets a row of 2 with the heading and a row of 1 without. The next
      // map opens a new row even though a place is free.
      if (isFirst || _rows.back().memories.size() == kPhotosInRow) _rows.push_back({map, isFirst});
      _rows.back().memories.push_back(memory);
    }
  }
}

void CollectMemoriesPage::refreshView() { _list->reloadData(true); }

Size CollectMemoriesPage::measureRow(const Row& row) {
  const Size photos = child("clone_row")->getContentSize();
  return {photos.width, photos.height + (row.hasHeading ? kHeadingHeight : 0)};
}

void CollectMemoriesPage::fillRow(Node* cell, const Row& row) {
  cell->setContentSize(measureRow(row));
  cell->child("heading")->setVisible(row.hasHeading);
  cell->setText("heading.txt", nameChapter(row.map));
  for (size_t i = 0; i < kPhotosInRow; ++i) {
    Node* place = cell->child(StringFormat("place_{}", i + 1));
    // Cleared before the test below, so that a row with a single photo leaves the second place
    // empty even if the cell showed two before.
    place->removeAllChildren();
    if (i >= row.memories.size()) continue;
    const CollectMemory* memory = row.memories[i];
    const Ref<Node> photo = ui::copyOf(child("clone_photo"), memory->getConfig()["Id"].text());
    place->addChild(photo);
    showPhoto(photo.get(), *memory);
    ui::onTap(*this, photo.get(), [this, memory] { onClickPhoto(*memory); });
  }
}

void CollectMemoriesPage::showPhoto(Node* photo, const CollectMemory& memory) {
  const Value& config = memory.getConfig();
  const CollectLockType status = memory.getStatus();
  const bool isUnveiled = status == CollectLockType::kUnlock, isLocked = status == CollectLockType::kLock;
  auto* picture = photo->child<Image>("window.picture");
  picture->setPicture(config["Picture"].text());
  picture->setGray(!isUnveiled);
  Node* veil = photo->child("veil");
  // An unlocked photo keeps its veil for one more drawing if it is the one just tapped, so that
  // there is something to fade.
  veil->setVisible(!isUnveiled || _unveiling == &memory);
  if (isUnveiled && _unveiling == &memory) {
    // Cleared at once, so that a later drawing hides the veil instead of fading it again.
    _unveiling = nullptr;
    veil->runAction(act::sequence({act::fadeOut(0.6f), act::hide()}));
  }
  photo->child("play")->setVisible(isUnveiled && !config["Story"].empty());
  photo->child("lock")->setVisible(isLocked);
  for (const char* part : {"unveil", "red_point"})
    photo->child(part)->setVisible(status == CollectLockType::kCanUnlock);
  photo->setText("txt_name", Strings::get(isLocked ? "Collection_MemoryUnknown" : config["Name"].text()));
  photo->setText("txt_desc", isLocked     ? describeMemoryLock(memory)
                             : isUnveiled ? Strings::get(config["Desc"].text())
                                          : "");
}

void CollectMemoriesPage::onClickPhoto(const CollectMemory& memory) {
  const Value& config = memory.getConfig();
  switch (memory.getStatus()) {
    case CollectLockType::kLock: dispatch(ShowTipEvent(describeMemoryLock(memory))); break;
    case CollectLockType::kCanUnlock:
      qelAudio::play("Se_Effect_Page_Pretty");
      // Set before the request, so that a drawing after the response finds it. Until the status is
      // kUnlock, showPhoto leaves it set.
      _unveiling = &memory;
      _collectionSystem->requestUnlockMemory(config["Id"].text());
      break;
    case CollectLockType::kUnlock: _collectionSystem->playStories({{config["Story"], config["Picture"]}}); break;
  }
}
