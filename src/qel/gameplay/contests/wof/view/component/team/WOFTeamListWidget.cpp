#include "qel/gameplay/contests/wof/view/component/team/WOFTeamListWidget.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTask.h"
#include "qel/gameplay/contests/wof/view/WOFTexts.h"
#include "qel/gameplay/contests/wof/view/component/team/WOFTeamIconWidget.h"
#include "qel/gameplay/contests/wof/view/component/team/WOFTeamInfoWidget.h"
#include "qel/utils/toast/ToastEvent.h"

void WOFTeamListWidget::userInject() {
  for (const WOFTeam& team : getGame().getTeamBook().getTeams()) {
    const Ref<Node> row = ui::copyOf(child("cell"));
    WOFOnRelease(row.get(), whileAlive([this, index = team.getIndex()] { onTouchRow(index); }));
    child<ListView>("list")->pushItem(row);
  }
  refreshView();
}

void WOFTeamListWidget::setViewMode(bool isInEmBattle) {
  _isInEmBattle = isInEmBattle;
  refreshView();
}

void WOFTeamListWidget::refreshView() {
  size_t row = 0;
  for (const WOFTeam& team : getGame().getTeamBook().getTeams())
    decorate(child<ListView>("list")->getItem(row++), team);
}

void WOFTeamListWidget::decorate(Node* row, const WOFTeam& team) const {
  const bool isCurrent = team.getIndex() == _curTeamIndex, isArranged = isCurrent && _isInEmBattle,
             isEmpty = team.getMemberCount() == 0;
  row->child("img_chosen")->setVisible(isCurrent);
  WOFTeamIconWidget(row->child("icon")).updateView(team, isArranged && isEmpty);
  WOFTeamInfoWidget(row->child("info")).updateView(team, isArranged && isEmpty);
  row->child("mask")->setVisible(_isInEmBattle && team.isAway());
  row->child("txt_none")->setVisible(isEmpty);
  row->setText("txt_none", Strings::get(team.isUnlock() ? "WOF_Team_Empty" : "WOF_Text2"));

  const WOFScheduleTask* cure = getGame().getWOFTaskBook().getMaxLeftTimeCureTaskByTeamIndex(team.getIndex());
  row->child("embattle_mark")->setVisible(isArranged && !isEmpty);
  row->child("cure_mark")->setVisible(cure && !isArranged);
  WOFStartCountdown(row->child<Text>("cure_mark.text_left_time"), cure ? cure->getEndTime() : 0);
}

void WOFTeamListWidget::onTouchRow(int teamIndex) {
  const WOFTeam& team = *getGame().getTeamBook().getTeamByIndex(teamIndex);
  if (team.isUnlock() && teamIndex == _curTeamIndex) return;
  if (const char* tip = !team.isUnlock() ? "WOF_TEAM_LOCK_TIP" : _isInEmBattle ? WOFGetAwayTip(team) : nullptr) {
    dispatch(ShowTipEvent(Strings::get(tip)));
    return;
  }
  auto done = whileAlive([this, teamIndex] {
    _curTeamIndex = teamIndex;
    refreshView();
  });
  if (!_options.onClickSwitchTeam) return done();
  _options.onClickSwitchTeam(teamIndex, done);
}
