/*
 * Fills three popups of the ladder from the current season: the result of a match, a change of
 * grade, and the start of a season. The result popup only composes a report, whose extra section
 * holds the emblem, the score and an animated progress bar. All three take the season as it stands
 * after the event they tell of, so the season must be up to date before they open. What came
 * before is worked out backwards, from the score change or the remembered old grade.
 */
#include "qel/gameplay/contests/rtpvp/view/popups/LadderGradePopups.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderMatchSystem.h"
#include "qel/gameplay/contests/rtpvp/view/LadderLook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/utils/qelAudio.h"

BattleReport LadderResultMediator::makeContent(const Value& data) {
  const auto result = LadderResultRecord::fromValue(data["resultData"]);
  const Value& rival = result.rival;
  const Player& player = *_developSystem->getPlayer();
  const LadderSeason& season = *_ladderMatchSystem->getLadderSeason();
  BattleReport report{.hasWon = result.hasWon};
  report.own = {player.getNickName(), season.getGrade().getName(),
                Value::map({{"id", player.getHeadId()}, {"frameId", player.getHeadFrame()}})};
  report.rival = {rival["nickname"].asText(), LadderGrade(rival["grade"].asInt32()).getName(),
                  Value::map({{"id", rival["headImg"]}, {"frameId", rival["headFrame"]}})};
  report.extra = createGradeSection(result.scoreChange);
  // The lowest grade id, 1, gets no such note.
  if (season.getChallengeState() == kLadderChallengeStatus::kKeepGrade && season.getGrade().getGradeId() > 1)
    report.note = Strings::get("RTPK_KeepGrade");
  // Placed after the note on the kept grade, because it replaces that note when both apply.
  if (data["wasAway"].isOn()) report.note = Strings::get("RTPK_EndedAway");
  report.rewards = result.rewards;
  // The callback holds the system and not the popup, so it needs nothing of the popup by the time
  // it runs.
  if (_ladderMatchSystem->isEnterPvp())
    report.onClose = [system = _ladderMatchSystem.get()] { system->enterLadderMainView(false); };
  return report;
}

Ref<Node> LadderResultMediator::createGradeSection(int64_t scoreChange) const {
  const LadderSeason& season = *_ladderMatchSystem->getLadderSeason();
  const LadderGrade& grade = season.getGrade();
  Ref<Node> section = Layouts::load("asset/ui/ladder/result_grade");
  ui::putInto(section->child("emblem"), LadderLook::createEmblem(grade), 0.6f);
  section->setText("txt_grade", grade.getName());
  // The sign is written for gains too: 12 becomes "+12" and -8 stays "-8". During a series the
  // word for it stands here instead, though the colour below still follows the score change, with
  // 0 counted as a gain.
  section->setText("txt_change", season.isInSeries() ? Strings::get("RTPK_Series") : StringFormat("{:+}", scoreChange));
  section->child<Text>("txt_change")->setTextColor(Color::hex(scoreChange < 0 ? 0xff7a6a : 0x78f082));
  section->child("series")->setVisible(season.isInSeries());
  if (season.isInSeries()) LadderLook::fillSeries(section->child("series"), section->child("round"), season);

  section->child("progress")->setVisible(!season.isInSeries());
  section->setText("progress.txt_score",
                   grade.isScoreTypeGrade() ? std::to_string(grade.getScore()) : grade.getProgressText());
  // The season already holds the new score, so the bar's start is found by taking the change off
  // again. With a score of 130 after a gain of 20, it runs from the progress at 110 to that at
  // 130.
  const float from = 100 * grade.getProgress(grade.getScore() - scoreChange);
  const float to = 100 * grade.getProgress(grade.getScore());
  auto* bar = section->child<Bar>("progress.bar");
  bar->setPercent(from);
  // Both ends are captured by value, since the tween runs long after this method has returned.
  // From 40 to 65, the bar stands at 52.5 when half done.
  const auto run = [from, to](Node& node, float done) {
    static_cast<Bar&>(node).setPercent(from + (to - from) * done);
  };
  bar->runAction(act::sequence({act::delay(0.4f), act::tween(0.8f, run)}));
  return section;
}

void LadderGradeChangeMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const bool isUp = data["status"] == "up";
  const LadderGrade& grade = _ladderMatchSystem->getLadderSeason()->getGrade();
  // If no old grade was remembered, the neighbouring one is assumed: a rise to grade 7 shows 6 as
  // the old one, a fall to 7 shows 8.
  const LadderGrade old(_ladderMatchSystem->getOldGrade().value_or(grade.getGradeId() + (isUp ? -1 : 1)));
  // Must stay below the line above, which still needs the remembered value.
  _ladderMatchSystem->setOldGrade();
  bindFrame(Strings::get(isUp ? "RTPK_GradeUp" : "RTPK_GradeDown"));
  setText("main.txt_old", old.getName());
  setText("main.txt_new", grade.getName());
  Clip* change = ui::addClip(child("main.stage"), isUp ? "rise_dianfengduijue" : "fall_dianfengduijue");
  // Both emblems are put into their slots before the clip is played, so they are there from its
  // first frame.
  change->putInSlot("old", LadderLook::createEmblem(old));
  change->putInSlot("new", LadderLook::createEmblem(grade));
  change->playLabel("change");
  qelAudio::play(isUp ? "Se_Effect_Common_Levelup" : "Se_Click_Putdown");
  bindWidget<TwoLevelMainButton>("main.btn_ok", {.text = Strings::get("Common_OK"), .onClick = [this] { close(); }});
}

void LadderNewSeasonMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const LadderSeason& season = *_ladderMatchSystem->getLadderSeason();
  // Marked on opening and not on the button's click, so the season counts as announced however the
  // popup is left.
  _ladderMatchSystem->markSeasonAnnounced();
  bindFrame(Strings::get("RTPK_UI_42", {{"value", season.getSeasonOrder()}}));
  setText("main.txt_theme", season.getName());
  setText("main.txt_dates", LadderLook::formatDates(season));
  ui::writeInto(child("main.rule"), season.getRuleShortDesc(), 19, Color::hex(0x232e3f));
  setText("main.txt_grade", season.getGrade().getName());
  ui::putInto(child("main.stage"), LadderLook::createEmblem(season.getGrade()), 0.85f);
  bindWidget<TwoLevelMainButton>("main.btn_ok", {.text = Strings::get("Common_OK"), .onClick = [this] { close(); }});
}
