/*
 * Builds one list row for each file at setup, then redraws the list, the chosen file's heroes and
 * the total from the current collection on each refresh. A tap on a folder changes _chosen and
 * refreshes. A hero's button requests either a first record or an update, and the success events
 * of both end in onRecorded, which shows the gained points and checks the change in combat.
 */
#include "qel/gameplay/heroes/collection/view/album/CollectFilesPage.h"

#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/collection/CollectionEvents.h"
#include "qel/gameplay/heroes/collection/controller/CollectionSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/collection/CollectRules.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Mediator.h"

void CollectFilesPage::userInject() {
  auto* list = child<ListView>("list");
  // Rows are made only here, while showList reads them by the same index, so the file list must
  // keep its length and order after this.
  for (size_t i = 0; i < _collectionSystem->getCollection()->getFileList().size(); ++i) {
    const Ref<Node> row = ui::copyOf(child("clone_file"));
    list->pushItem(row);
    ui::onTap(*this, row->child("folder"), [this, i] {
      qelAudio::play("Se_Click_Common_Tab");
      _chosen = i;
      refreshView();
    });
  }
  mapEventListener(EVT_COLLECT_ACTIVEFILE_SUCC, &CollectFilesPage::onRecorded);
  mapEventListener(EVT_COLLECT_UPDATEFILE_SUCC, &CollectFilesPage::onRecorded);
}

void CollectFilesPage::refreshView() {
  showList();
  showFile(*_collectionSystem->getCollection()->getFileList().at(_chosen));
  setText("txt_total", std::to_string(_collectionSystem->getAllFilesCombat()));
}

void CollectFilesPage::showList() {
  const auto& files = _collectionSystem->getCollection()->getFileList();
  for (size_t i = 0; i < files.size(); ++i) {
    Node* folder = child<ListView>("list")->getItem(i)->child("folder");
    const std::vector<CollectFileHero>& heroes = files[i]->getHeroList();
    // A hero waits while it has no record yet. With 10 heroes of which 3 wait, the folder's count
    // reads 7/10.
    const auto waiting = std::ranges::count_if(heroes, CollectionSystem::checkFileHeroActive);
    folder->child("light")->setVisible(i == _chosen);
    folder->setText("txt_name", files[i]->getName());
    folder->setText("txt_points", Strings::get("Collection_FilePoints", {{"points", files[i]->getPoints()}}));
    folder->setText("txt_count", StringFormat("{}/{}", std::ssize(heroes) - waiting, heroes.size()));
    folder->child("red_point")
        ->setVisible(_collectionSystem->checkFileSubActiveRedpoint(files[i]->getId()) ||
                     _collectionSystem->checkFileSubRedpoint(files[i]->getId()));
  }
}

void CollectFilesPage::showFile(const CollectFile& file) {
  constexpr size_t kInRow = 4;
  Node* place = child("heads");
  place->removeAllChildren();
  for (const CollectFileHero& recorded : file.getHeroList()) {
    // Counts the cells placed so far, so it must run before addChild. Index 5 gives column 5 % 4 =
    // 1 and row 5 / 4 = 1: x is one cell width, y the place's height less two cell heights.
    const size_t i = place->getChildren().size();
    const Ref<Node> cell = ui::copyOf(child("clone_head"), recorded.getId());
    cell->setPosition(cell->getWidth() * static_cast<float>(i % kInRow),
                      place->getHeight() - cell->getHeight() * static_cast<float>(i / kInRow + 1));
    place->addChild(cell);
    showHero(cell.get(), recorded);
  }
  const Value attributes = file.getAttrMap();
  int number = 0;
  for (std::string_view type : {"ATK", "DEF", "HP"}) {
    const auto [name, value] = HeroAttrTypeConfig::changeAttrForShow(type, attributes[type].asNumber());
    setText(StringFormat("gives.txt_{}", ++number), StringFormat("{} +{}", name, value));
  }
  setText("gives.txt_combat", std::to_string(_collectionSystem->getFileCombat(file.getId())));
}

void CollectFilesPage::showHero(Node* cell, const CollectFileHero& recorded) {
  const bool isOwned = _heroLookups->hasHero(recorded.getId()), isNew = CollectionSystem::checkFileHeroActive(recorded);
  Value info = Value::map({{"id", recorded.getId()}});
  if (!isNew) info.set("star", recorded.getStar()).set("quality", recorded.getQuality());
  ui::putInto(cell->child("icon"), IconFactory::createHeroIcon(info), 0.76f);
  cell->child("icon")->setGray(isNew);
  // An owned hero gets a button if it has no record, or if an update would bring points. In the
  // other cases the worth is shown instead.
  const bool canRecord = isOwned && (isNew || _collectionSystem->checkFileHeroUpdate(recorded).getPoints() > 0);
  const int worth = CollectRules::getFileWorth(recorded.getStar(), recorded.getQuality());
  cell->child("txt_worth")->setVisible(!canRecord);
  cell->setText("txt_worth",
                Strings::get(isNew ? "Collection_FileMissing" : "Collection_FileWorth", {{"points", worth}}));
  if (!canRecord) return;
  Node* button = cell->child(isNew ? "btn_activate" : "btn_update");
  button->setVisible(true);
  // Captures a copy of the record, as the tap comes after this call, when the reference may no
  // longer be valid.
  ui::onTap(*this, button, [this, recorded] { record(recorded); });
}

void CollectFilesPage::record(const CollectFileHero& recorded) {
  // Relies on showHero giving the button to owned heroes only, as hero is dereferenced below.
  const Hero* hero = _heroLookups->getHeroById(recorded.getId());
  // Comes before the request, so that the check in onRecorded has the combat from before the
  // record to compare with.
  _developSystem->saveTopHerosCombat();
  // A first record counts the owned hero's current star and quality in full, while an update sends
  // only the points that it adds.
  if (CollectionSystem::checkFileHeroActive(recorded))
    return _collectionSystem->requestUnlockFile(hero->getId(),
                                                CollectRules::getFileWorth(hero->getStar(), hero->getQuality()));
  const int addExp = _collectionSystem->checkFileHeroUpdate(recorded).getPoints();
  _collectionSystem->requestRefreshFile(Value::map({{"heroId", hero->getId()}, {"addExp", addExp}}));
}

void CollectFilesPage::onRecorded(const Event& event) {
  qelAudio::play("Se_Click_Mark_Pen");
  dispatch(ShowTipEvent(Strings::get("Collection_FileGained", {{"points", event.getData()["addExp"]}})));
  _developSystem->checkTopHerosCombatChange(getMediator()->getView());
}
