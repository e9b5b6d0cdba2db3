/*
 * Holds the ladder's informing popups: the rules, the season's theme, the tasks with their
 * rewards, and the warning of a slow connection. The first only prepares data for its base class,
 * which does the showing. The theme and the tasks read the season from the match system and listen
 * for the event of a newly read season to write their texts again. The warning leads on to a match
 * request or just closes, and either way stores the player's wish not to be warned again.
 */
#include "qel/gameplay/contests/rtpvp/view/popups/LadderInfoPopups.h"

#include "engine/nodes/RichText.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/rtpvp/LadderEvents.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderMatchSystem.h"
#include "qel/gameplay/contests/rtpvp/view/LadderLook.h"

// The caller's data is ignored. The base class gets a title, the list of rules and the numbers
// those rules quote, so a changed config value shows up in the text without a change here.
void LadderRuleMediator::enterWithData(const Value&) {
  Value numbers = ConfigReader::getConfigValue("RTPK_Score");
  numbers.set("drop", ConfigReader::getConfigValue("RTPK_SeasonDrop"));
  numbers.set("rewarded", ConfigReader::requireRecordById("Count", "LadderReward")["Limit"]);
  SpStageRuleMediator::enterWithData(Value::map({{"title", Strings::get("RTPK_RulesTitle")},
                                                 {"ruleList", ConfigReader::getConfigValue("RTPK_Rules")},
                                                 {"params", numbers}}));
}

void LadderThemeMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("SPECIAL_STAGE_TEXT_16"));
  setupView();
  // Only the texts are written again when the season arrives; the frame and its title are bound
  // once, above.
  mapEventListener(EVT_LADDER_SEASON_READ, &LadderThemeMediator::setupView);
}

void LadderThemeMediator::setupView() {
  const LadderSeason& season = *_ladderMatchSystem->getLadderSeason();
  setText("main.Text_theme", season.getName());
  const std::string rule = season.getRuleLongDesc();
  // A rule that is markup already goes in as it is. Plain text is first wrapped in a form that
  // supplies the font.
  ui::writeInto(child("main.Text_desc"),
                GameStyle::isMarkup(rule)
                    ? rule
                    : Strings::get("RTPKRule_DescForm", {{"Desc", rule}, {"fontName", DEFAULT_TTF_FONT}}));
}

// ---- Grade rewards

void LadderGradeRewardMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("RTPK_UI_44"));
  setTitleView();
  createTableView();
  // Mapped last, because refresh() uses `_table`, which is null until createTableView() has run.
  mapEventListener(EVT_LADDER_SEASON_READ, &LadderGradeRewardMediator::refresh);
}

void LadderGradeRewardMediator::refresh() {
  setTitleView();
  _table->reloadData(true);
}

void LadderGradeRewardMediator::setTitleView() {
  const LadderSeason& season = *_ladderMatchSystem->getLadderSeason();
  const std::vector<const Task*> tasks = season.getTaskList();
  // Without tasks the title stays as it was; `tasks.back()` below needs at least one.
  if (tasks.empty()) return;
  // The title tells of the task the player is working on. Once all are finished there is no such
  // task, and the last of the list stands in.
  const Task& task = season.getCurUnFinishTask() ? *season.getCurUnFinishTask() : *tasks.back();
  // The number of matches is the target of the task's value at index 2. If the task has no such
  // value, the target of a default TaskValue is shown.
  const std::string line = Strings::get(
      "RTPK_UI3", {{"fontSize", 22},
                   {"fontName", DEFAULT_TTF_FONT},
                   {"gradeName", LadderLook::getTaskGrade(task).getName()},
                   {"matchProgress", task.getTaskValueByIndex(2).value_or(Task::TaskValue()).targetValue}});
  ui::putInto(child("main.title"), GameStyle::createRichText(line));
}

void LadderGradeRewardMediator::createTableView() {
  const std::vector<const Task*> tasks = _ladderMatchSystem->getLadderSeason()->getTaskList();
  // An open item tip is a child of the whole view and not of a row, so it would stay in place
  // while the rows move away beneath it. Scrolling therefore removes it.
  const auto hideTip = [this] {
    if (Node* tip = getView()->getChildByTag(ItemTipsViewTag)) tip->removeFromParent();
  };
  _table = LuaTableView::placeOn(
      child("main.list"), {.cellNumFunc = [tasks] { return tasks.size(); },
                           .cellTemplate = Ref<Node>(child("cell")),
                           .fillCell = [this, tasks](Node* row, int index) { createCell(row, *tasks[size_t(index)]); },
                           .didScroll = whileAlive(hideTip),
                           .gap = 2});
}

void LadderGradeRewardMediator::createCell(Node* row, const Task& task) {
  const LadderGrade grade = LadderLook::getTaskGrade(task);
  row->child<Image>("Image_icon")->setPicture(LadderLook::getGradePicture(grade));
  row->setText("Text_grade", grade.getName());
  // Set both ways and not merely shown, so the row comes out right whatever task it displayed
  // before.
  row->child("taken")->setVisible(task.getStatus() == LadderTaskStatus::kGet);
  fillRewardRow(*this, row->child("reward"), task.getRewards(), TextAlign::kRight);
  LadderLook::showConditions(row, "condition", task, 22, "#63341d");
}

// ---- A slow connection

void RTPVPNetTipsMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Tower_Text48"));
  setText("main.txt_delay", Strings::get("RTPK_NetDelay", {{"delay", data["netDelay"].asInt()}}));
  bindWidget<TwoLevelViceButton>("main.btn_cancel",
                                 {.text = Strings::get("Common_Cancel"), .onClick = [this] { close(); }});
  bindWidget<TwoLevelMainButton>("main.btn_match", {.text = Strings::get("RTPK_MatchAnyway"),
                                                    .onClick = bind(&RTPVPNetTipsMediator::onClickMatch)});
}

// Overridden so that the check box counts on every way out through close(), the cancel button
// included. The isClosing() test keeps a second call from storing the choice again, and the box is
// read before the base class begins to close the view.
void RTPVPNetTipsMediator::close(const Value& data) {
  if (!isClosing() && child<CheckBox>("main.check")->isSelected()) _ladderMatchSystem->silenceNetTips();
  QelPopupViewMediator::close(data);
}

void RTPVPNetTipsMediator::onClickMatch() {
  // Closing first means that the check box has been dealt with before the match is requested.
  close();
  _ladderMatchSystem->requestMatch();
}
