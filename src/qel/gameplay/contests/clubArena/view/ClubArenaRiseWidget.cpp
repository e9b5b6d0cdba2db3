/*
 * Plays one-shot clips that compare two snapshots of the player's standing, which the caller takes
 * with `ClubArenaStanding::of` before and after a change. The rank clip comes first, and its end
 * callback starts the chest clip if the stage has improved too. Both go through `playOnce`, which
 * hangs a clip on the view and has it removed at its end.
 */
#include "qel/gameplay/contests/clubArena/view/ClubArenaRiseWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/clubArena/controller/ClubArenaSystem.h"
#include "qel/gameplay/contests/clubArena/view/ClubArenaParts.h"

namespace {

Ref<Node> createSmallChest(int stage) {
  const auto chest = make<Image>(ClubArenaParts::getChestPicture(stage));
  chest->setScale(0.4f);
  return chest;
}

}  // namespace

// Rank, score and stage are copied as plain numbers, so an earlier snapshot keeps its figures when
// the model changes. The one for `before` must therefore be taken before the update.
ClubArenaStanding ClubArenaStanding::of(ClubArenaSystem& system, const ClubArenaThemeEntry& theme) {
  return {theme.getRank(), system.getClubArena().getTotalScore(), system.getStageIndex(), system.getSelfRewardConfig()};
}

Clip* ClubArenaRiseWidget::playOnce(std::string_view name, Callback<void()> then) {
  Clip* clip = ui::addClip(getView(), name);
  clip->addEndCallback([then] { then(); });
  clip->removeAtEnd();
  return clip;
}

void ClubArenaRiseWidget::showRankRaiseAnim(const std::string& themeName, const ClubArenaStanding& before,
                                            const ClubArenaStanding& after) {
  // A rank of 0 or less counts as unranked. Going from 0 to 50 or from 50 to 40 is celebrated,
  // while 50 to 50 and 40 to 50 are not.
  if (after.rank <= 0 || (before.rank > 0 && after.rank >= before.rank)) return;
  const int64_t gain = after.score - before.score;
  const Value words =
      Value::map({{"fontName", DEFAULT_TTF_FONT}, {"themeName", themeName}, {"rank", after.rank}, {"score", gain}});
  // A lower stage is the better one, so going from 5 to 4 starts the chest clip, but only once
  // this clip has ended.
  Clip* clip = playOnce("donghua_pmts", whileAlive([=, this] {
                          if (after.stage < before.stage) showRewardRaiseAnim(before, after);
                        }));
  for (const std::string number : {"1", "2"}) {
    clip->putInSlot("rank" + number, GameStyle::createRichText(Strings::get("ClubArena_Rank_Raise_Text1", words)));
    if (gain > 0)
      clip->putInSlot("score" + number, GameStyle::createRichText(Strings::get("ClubArena_Rank_Raise_Text3", words)));
  }
}

void ClubArenaRiseWidget::showRewardRaiseAnim(const ClubArenaStanding& before, const ClubArenaStanding& after) {
  constexpr int kOldChestLeavesAt = 14;
  constexpr float kRowStep = 30;
  Clip* clip = playOnce("rewardraise_jifentisheng");
  clip->putInSlot("box1", createSmallChest(after.stage));
  const Ref<Node> total = ui::copyOf(child("clone_total"));
  total->setText("txt_score", std::to_string(after.score));
  clip->putInSlot("totalscorenode", total);
  // The rows stand 30 apart from the top down: kinds 0, 1 and 2 land at y = 30, 0 and -30. Only
  // the first carries the caption.
  for (size_t kind = 0; kind < after.amounts.size(); ++kind) {
    const Ref<Node> row = ui::copyOf(child("clone_raise"));
    clip->putInSlot("rewardraisenode", row);
    row->setPosition(0, kRowStep * (1 - static_cast<float>(kind)));
    row->child("txt_caption")->setVisible(kind == 0);
    ClubArenaParts::showTimeReward(row->child("before"), before.amounts, kind);
    ClubArenaParts::showTimeReward(row->child("after"), after.amounts, kind);
  }
  // The nested clip waits on its first frame until frame 14 of the outer clip, which gives it the
  // old chest and sets it going. Its own end callback then stops it.
  Clip* oldChest = clip->getNestedClip("box2");
  oldChest->stopAt(1);
  oldChest->addEndCallback([oldChest] { oldChest->stop(); });
  clip->addFrameCallback(kOldChestLeavesAt, [oldChest, stage = before.stage] {
    oldChest->putInSlot("box", createSmallChest(stage));
    oldChest->playFrom(1);
  });
}
