#include "qel/gameplay/heroes/artifact/view/album/QueenPhotoPopupMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/log/ArtifactLog.h"
#include "qel/gameplay/heroes/artifact/view/album/PhotoAttributes.h"
#include "qel/utils/LeavingScreen.h"
#include "qel/utils/qelAudio.h"

namespace {

// From this frame on, the clip only keeps the heroine's line on show.
constexpr int kTalkRestFrame = 60;

}  // namespace

void QueenPhotoPopupMediator::enterWithData(const Value& data) {
  static constexpr ButtonHandler<QueenPhotoPopupMediator> kBtnHandlers[] = {
      {"main.btn_back", &QueenPhotoPopupMediator::onClickBack},
      {"main.btn_play", &QueenPhotoPopupMediator::restartLines},
      {"main.btn_zoom", &QueenPhotoPopupMediator::onClickZoom},
      {"main.btn_previous", &QueenPhotoPopupMediator::onClickPrevious},
      {"main.btn_next", &QueenPhotoPopupMediator::onClickNext},
      {"large", &QueenPhotoPopupMediator::onClickLarge},
  };
  QelPopupViewMediator::enterWithData(data);
  _logId = data["logId"].asText();
  ArtifactLog* log = _artifactSystem->getArtifactLogById(_logId);
  if (!log || log->getResearchLog().empty()) return close();
  mapButtonHandlers(kBtnHandlers);
  child("large")->setUserValue(kGoesWithBackKey, true);
  child("main.switch")->setVisible(GameConfigs::isOn("closeSexyPhoto"));
  qelAudio::play("Se_Pop_Common");

  _pageView = child<PageView>("main.pages");
  int first = 0;
  for (const Value& recordId : log->getResearchLog().items()) {
    if (recordId == data["recordId"]) first = static_cast<int>(_pages.size());
    addPage(recordId.asText(), log->getRecordById(recordId.text()));
  }
  _pageView->jumpToPage(first);
  _pageView->setTurnHandler(bind(&QueenPhotoPopupMediator::turnTo));
  turnTo(first);
}

// ---- building the pages

void QueenPhotoPopupMediator::addPage(const std::string& recordId, bool isUnlocked) {
  const Ref<Node> node = ui::copyOf(child("clone_page"), "page" + std::to_string(_pages.size() + 1));
  _pageView->addPage(node);
  Page& page =
      _pages.emplace_back(Page{recordId, ConfigReader::getRecordById("ArtifactLog", recordId), isUnlocked, node.get()});
  node->child("lock")->setVisible(!isUnlocked);
  node->child("talk")->setVisible(isUnlocked && !page.config["CV"].empty());
  if (!isUnlocked) showLock(page);
  if (node->child("talk")->isVisible()) addTalk(page);
}

void QueenPhotoPopupMediator::showLock(const Page& page) {
  constexpr float kMargins = 70;
  page.node->setText("lock.txt_how", Strings::get(page.config["UnlockDesc"].text()));
  GameStyle::setContentWidth(page.node->child("lock.bg"), page.node->child("lock.txt_how")->getWidth() + kMargins);
}

void QueenPhotoPopupMediator::addTalk(Page& page) {
  Clip* talk = page.talk = ui::addClip(page.node->child("talk"), "talk_shenqi");
  talk->putInSlot("text", Ref<Node>(page.node->child("talk.words")));
  talk->stopAt(0);
  talk->addEndCallback(whileAlive([this, talk] {
    talk->playFrom(kTalkRestFrame);
    if (getPage().talk == talk) takeNextLine();
  }));
}

// Draws the photo of a page. Called when the page is on show or next to it.
void QueenPhotoPopupMediator::showPicture(int index) {
  if (index < 0 || index >= std::ssize(_pages)) return;
  const Page& page = _pages[static_cast<size_t>(index)];
  Node* panel = page.node->child("picture");
  if (panel->getChildren().empty())
    ArtifactSystem::addPhotoFitToFill(panel, page.config["Pic"].text(), page.config["DefaultPic"].text(),
                                      page.isUnlocked);
}

// ---- the page in sight

void QueenPhotoPopupMediator::turnTo(int index) {
  if (isClosing()) return;
  _current = index;
  const Page& page = getPage();
  showPicture(index);
  getView()->runAction(act::sequence({act::delay(0.25f), act::call([this, index] { showPicture(index + 1); }),
                                      act::delay(0.05f), act::call([this, index] { showPicture(index - 1); })}));
  setText("main.txt_name", Strings::get(page.config["Name"].text()));
  setText("main.txt_page", StringFormat("{}/{}", index + 1, _pages.size()));
  child("main.btn_play")->setVisible(page.isUnlocked);
  child("main.btn_zoom")->setVisible(page.isUnlocked);
  child("main.btn_previous")->setVisible(index > 0);
  child("main.btn_next")->setVisible(index + 1 < std::ssize(_pages));
  showPhotoAttributes(child("main.attributes"), page.recordId, page.isUnlocked);
  markRead(page);
  restartLines();
}

void QueenPhotoPopupMediator::markRead(const Page& page) {
  const ArtifactLogRecord* record = _artifactSystem->getArtifactLogById(_logId)->getRecordById(page.recordId);
  if (record && record->hasNewTag()) _artifactSystem->requestReadArtifactRecord(_logId, page.recordId);
}

void QueenPhotoPopupMediator::restartLines() {
  _line = 0;
  takeNextLine();
}

// Each line is shown for one run of the clip. The last one stays.
void QueenPhotoPopupMediator::takeNextLine() {
  const Page& page = getPage();
  if (!page.talk) return;
  const Value& key = page.config["CV"][_line++];
  if (key) page.talk->setText("text.words.txt_talk", Strings::get(key.text()));
  page.talk->playFrom(key ? 0 : kTalkRestFrame);
}

// ---- buttons

void QueenPhotoPopupMediator::onClickZoom() {
  qelAudio::play("Se_Click_Common_1");
  const Page& page = getPage();
  if (!page.isUnlocked) return;
  if (const std::string picture = page.config["Pic"].asText(); std::exchange(_largePicture, picture) != picture)
    ArtifactSystem::addPhotoFitToFill(child("large"), picture, page.config["DefaultPic"].text(), true);
  child("large")->setVisible(true);
}

void QueenPhotoPopupMediator::onClickLarge() { child("large")->setVisible(false); }

void QueenPhotoPopupMediator::onClickPrevious() { _pageView->scrollToPage(_current - 1); }

void QueenPhotoPopupMediator::onClickNext() { _pageView->scrollToPage(_current + 1); }

void QueenPhotoPopupMediator::onClickBack() {
  qelAudio::play("Se_Click_Picture_Close");
  close();
}
