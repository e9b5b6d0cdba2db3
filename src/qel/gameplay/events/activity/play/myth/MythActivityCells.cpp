/*
 * Fills the rows of the contest's lists from the models. The task row is a widget that remembers
 * its task for the claim button, while the member row is a plain function that redraws whatever
 * node it is given. Both may be called again on the same node with other content, so each refresh
 * sets every part anew.
 */
#include "qel/gameplay/events/activity/play/myth/MythActivityCells.h"

#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/model/ClubActivityTask.h"
#include "qel/gameplay/shared/boards/RankRow.h"
#include "qel/gameplay/social/rank/model/MythRankRecords.h"
#include "qel/utils/ShortNumber.h"

MythActivityTaskCell::MythActivityTaskCell(Node* node, Options options) : BaseWidget(node) {
  // The task is read at the moment of the touch, so a reused row passes on the task it shows now.
  // refreshView must therefore have run before the first touch.
  node->child("btn_take")
      ->addTouchEventListener(whileAlive(
          [this, claim = options.getRewardFunc](Node* button, TouchEventType type) { claim(button, type, *_task); }));
}

MythActivityTaskCell::~MythActivityTaskCell() = default;

void MythActivityTaskCell::refreshView(const Ref<ClubActivityTask>& task, bool isInClub) {
  _task = task;
  // Progress is capped at the target: 150 points towards 100 show as "100/100" with a full bar.
  const int64_t target = task->getConfig()["Target"].asInt(), current = std::min(task->getCurrentValue(), target);
  setText("txt_title", Strings::get(task->getDesc(), {{"target", target}}));
  setText("txt_progress", StringFormat("{}/{}", current, target));
  child<Bar>("bar")->setPercent(100.f * float(current) / float(target));
  fillRewardRow(*this, child("rewards"), task->getReward()["Content"]);
  const bool isTaken = task->getStatus() == ActivityTaskStatus::kGet;
  // A player who has left the club can still claim what the club had reached.
  const bool isReady = task->getStatus() == ActivityTaskStatus::kFinishNotGet;
  child("btn_take")->setVisible(isReady);
  child("img_done")->setVisible(isTaken);
  // The first obstacle that applies wins: no club, then too few points. The last text is for a
  // target that is reached while the task's status is still neither claimable nor claimed.
  const char* missing = !isInClub ? "MythRank_NoClub" : current < target ? "Goal_NotReached" : "MythRank_ScoreFirst";
  setText("txt_note", isTaken || isReady ? "" : Strings::get(missing));
}

void MythPlayerActivityCell::refreshView(Node* cell, const MythPlayerRankRecord* record, bool isOwn) {
  const int64_t rank = record ? record->getRank() : 0;
  showRankGround(cell, rank, isOwn);
  showRankPlace(cell, rank, record ? std::to_string(rank) : "");
  cell->setText("txt_name", record ? record->getNickName() : "");
  cell->setText("txt_value", record ? FormatNumberToKMB(record->getValue()) : "");
  // Remove the old head before the early return, so that a reused row without a record doesn't
  // keep the head of another player.
  cell->child("head")->removeAllChildren();
  if (!record) return;
  const Value head = Value::map({{"id", record->getHeadId()}, {"frameId", record->getHeadFrameId()}});
  ui::putInto(cell->child("head"), IconFactory::createPlayerIcon(head), 0.52f);
}
