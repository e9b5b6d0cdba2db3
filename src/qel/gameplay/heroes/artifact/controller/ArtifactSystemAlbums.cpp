/*
 * Answers questions about the artifact logs and sends the requests that concern them. The popups
 * for unlocked photos run as a chain: `checkUnlockLogPopup` gathers the unread records and asks
 * the server, and `showUnlockedPhotos` then shows one photo at a time, each popup's callback
 * starting the next. `done` ends the chain on every branch, also when there is nothing to show.
 */
#include <algorithm>

#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/log/ArtifactLog.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/player/develop/service/DevelopService.h"

bool ArtifactSystem::hasLogRedPoint() const {
  return std::ranges::any_of(_logs, [](const auto& log) { return log->canClaimReward(); });
}

ArtifactLog* ArtifactSystem::getArtifactLogById(std::string_view logId) const {
  const auto found = std::ranges::find_if(_logs, [&](const auto& log) { return log->getId() == logId; });
  return found == _logs.end() ? nullptr : found->get();
}

Value ArtifactSystem::getPhotoSkillEffect(std::string_view recordId) {
  return SkillSystem::parseAttrEffectBySkill(
      ConfigReader::getDataByNameIdAndKey("ArtifactLog", recordId, "Attr").text(), 1);
}

void ArtifactSystem::checkUnlockLogPopup(Done done) {
  Value due = Value::list();
  for (const auto& log : _logs)
    for (const auto& [id, record] : log->getRecordList())
      if (record.getRead() == ArtifactLogRecordReadState::Unread) due.add(id);
  // Nothing unread or a locked feature ends the check without a request, but `done` still runs,
  // since the caller may have more to do afterwards.
  if (due.empty() || !_systemKeeper->isUnlock("Artifact_System")) return done();
  // A failed response hands over an empty value, so that `showUnlockedPhotos` shows nothing and
  // goes straight to `done`.
  _service->requestReadArtifactPopup({}, true, whileAlive([this, due, done](const Response& response) {
                                       showUnlockedPhotos(response.isSuccess() ? due : Value(), done);
                                     }));
}

void ArtifactSystem::showUnlockedPhotos(Value recordIds, Done done) {
  if (recordIds.empty()) return done();
  const Value data = Value::map({{"recordId", recordIds[0]}});
  // The id must leave the list before the callback captures it, or the same photo would come up
  // again and again. With [a, b], the popup shows a and its callback goes on with [b], then with
  // an empty list, which runs `done`.
  recordIds.eraseAt(0);
  dispatch(PopupEvent("ArtifactLogUnlockView", data,
                      whileAlive([this, recordIds, done](const Value&) { showUnlockedPhotos(recordIds, done); }), 215));
}

void ArtifactSystem::requestReadArtifactRecord(std::string_view logId, std::string_view recordId, Done done) {
  _service->requestReadArtifactRecord(Value::map({{"logId", logId}, {"recordId", recordId}}), false,
                                      onSuccess([done] { done(); }));
}

void ArtifactSystem::requestReadArtifactLog(const std::string& logId) {
  _service->requestReadArtifactLog(Value::map({{"logId", logId}}), true, {});
}

void ArtifactSystem::requestClaimArtifactLog(std::string_view logId, int count) {
  _service->requestClaimArtifactLog(Value::map({{"logId", logId}, {"count", count}}), true, showingRewards());
}
