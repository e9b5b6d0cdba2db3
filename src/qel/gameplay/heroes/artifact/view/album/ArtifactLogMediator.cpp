#include "qel/gameplay/heroes/artifact/view/album/ArtifactLogMediator.h"

#include <algorithm>

#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/BoxTrackWidget.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/log/ArtifactLog.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr int kPhotosInRow = 3;

}  // namespace

void ArtifactLogMediator::enterWithData(const Value&) {
  bindWidget<TopInfoWidget>("topinfo_node",
                            {.title = Strings::get("Album_Title"), .onBack = whileAlive([this] { dismiss(); })});
  bindWidget<ThreeLevelViceButton>(
      "main.btn_seen", {.text = Strings::get("Album_AllSeen"),
                        .onClick = whileAlive([this] { _artifactSystem->requestReadArtifactLog(_logId); })});
  const auto claim =
      whileAlive([this](size_t step) { _artifactSystem->requestClaimArtifactLog(_logId, _rewardCounts.at(step)); });
  _track = bindWidget<BoxTrackWidget>("main.boxes", {.onClaim = claim,
                                                     .previewText = Strings::get("Album_RewardAt"),
                                                     .picture = "asset/ui/artifact/camera_sign.svg"});
}

void ArtifactLogMediator::setupUIViewHierarchy(const Value& data) {
  const auto& logs = _artifactSystem->getArtifactLogs();
  if (logs.empty()) return;
  _logId = _artifactSystem->getArtifactLogById(data["logId"].text()) ? data["logId"].asText() : logs.front()->getId();
  _covers = LuaTableView::placeOn(child("main.covers"),
                                  {.cellNumFunc = [this] { return _artifactSystem->getArtifactLogs().size(); },
                                   .cellTemplate = Ref<Node>(child("clone_cover")),
                                   .fillCell = [this](Node* cell, int index) { fillCover(cell, index); }});
  _photos = LuaTableView::placeOn(
      child("main.photos"),
      {.cellNumFunc = [this] { return (getLog().getResearchLog().size() + kPhotosInRow - 1) / kPhotosInRow; },
       .cellTemplate = Ref<Node>(child("clone_row")),
       .fillCell = [this](Node* row, int index) { fillPhotoRow(row, index); }});
  showRewards();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ArtifactLogMediator::refresh);
  getView()->schedule(whileAlive([this](float) { developNext(); }));
}

void ArtifactLogMediator::didFinishLaunching(ViewTransitionType) { _artifactSystem->checkUnlockLogPopup(); }

ArtifactLog& ArtifactLogMediator::getLog() const { return *_artifactSystem->getArtifactLogById(_logId); }

void ArtifactLogMediator::open(const std::string& logId) {
  qelAudio::play("Se_Effect_Page_Pretty");
  _logId = logId;
  _photos->reloadData();
  _covers->reloadData(true);
  showRewards();
}

void ArtifactLogMediator::refresh() {
  _covers->reloadData(true);
  _photos->reloadData(true);
  showRewards();
}

void ArtifactLogMediator::fillCover(Node* cell, int index) {
  const ArtifactLog& log = *_artifactSystem->getArtifactLogs()[static_cast<size_t>(index)];
  Node* cover = cell->child("cover");
  cover->setText("txt_title", Strings::get(log.getName()));
  cover->setText("txt_count", StringFormat("{}/{}", log.getUnlockedLogCount(), log.getResearchLogCount()));
  cover->child("chosen")->setVisible(log.getId() == _logId);
  cover->child("red_point")->setVisible(log.hasNewLog() || log.canClaimReward());
  ui::onTap(*this, cover, [this, id = log.getId()] { open(id); });
  const std::optional<ArtifactLog::Cover> picture = log.getCover();
  develop(cover->child("picture"), picture ? picture->path : "", [picture](Node* panel) {
    if (picture)
      GameStyle::addToWithAnchorPoint(panel, GameStyle::createArtifactPhotoImg(picture->path, picture->scale));
  });
}

void ArtifactLogMediator::fillPhotoRow(Node* row, int index) {
  for (int i = 0; i < kPhotosInRow; ++i) {
    Node* frame = row->child("photo" + std::to_string(i + 1));
    const Value& recordId = getLog().getResearchLog()[index * kPhotosInRow + i];
    frame->setVisible(recordId.isText());
    if (recordId) showPhoto(frame, recordId.asText());
  }
}

void ArtifactLogMediator::showPhoto(Node* frame, const std::string& recordId) {
  const Value& config = ConfigReader::getRecordById("ArtifactLog", recordId);
  const ArtifactLogRecord* record = getLog().getRecordById(recordId);
  const bool isUnlocked = record;
  frame->setText("txt_name", Strings::get(config["Name"].text()));
  frame->setText("lock.txt_how", Strings::get(config["UnlockDesc"].text()));
  frame->child("lock")->setVisible(!isUnlocked);
  frame->child("new")->setVisible(record && record->hasNewTag());
  ui::onTap(*this, frame, [this, recordId] {
    dispatch(PopupEvent("QueenPhotoPopupView", Value::map({{"logId", _logId}, {"recordId", recordId}}), {}, 235));
  });
  develop(frame->child("picture"), config[isUnlocked ? "Pic" : "DefaultPic"].asText(),
          [config, isUnlocked](Node* panel) {
            ArtifactSystem::addPhotoFitToFill(panel, config["Pic"].text(), config["DefaultPic"].text(), isUnlocked);
          });
}

void ArtifactLogMediator::showRewards() {
  const ArtifactLog& log = getLog();
  _rewardCounts.clear();
  for (const auto& [count, rewardId] : log.getCollectReward().entries())
    _rewardCounts.push_back(Value(count).asInt32());
  std::ranges::sort(_rewardCounts);
  std::vector<BoxStep> steps;
  for (int count : _rewardCounts) {
    const Value& rewardId = log.getCollectReward()[std::to_string(count)];
    steps.push_back({count, ConfigReader::getDataByNameIdAndKey("Reward", rewardId.text(), "Content"),
                     log.hasRewardReceived(count)});
  }
  _track->refresh(log.getUnlockedLogCount(), std::move(steps));
  setText("main.txt_title", Strings::get(log.getName()));
  child("main.btn_seen")->setVisible(log.hasNewLog());
}

// A panel that already shows the picture that `key` names stays as it is.
void ArtifactLogMediator::develop(Node* panel, const std::string& key, Callback<void(Node*)> draw) {
  if (panel->getUserValue("shows").text() == key) return;
  panel->setUserValue("shows", key);
  panel->removeAllChildren();
  std::erase_if(_undeveloped, [panel](const auto& waiting) { return waiting.first == panel; });
  _undeveloped.emplace_back(Ref<Node>(panel), std::move(draw));
}

void ArtifactLogMediator::developNext() {
  if (_undeveloped.empty()) return;
  const auto [panel, draw] = std::move(_undeveloped.front());
  _undeveloped.erase(_undeveloped.begin());
  draw(panel.get());
  for (const Ref<Node>& picture : panel->getChildren()) ArtifactSystem::createFadeInAction(picture.get());
}
