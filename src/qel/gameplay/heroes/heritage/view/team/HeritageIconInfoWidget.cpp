/*
 * Counts for each open heritage hall how many flags of its skill the team's heroes carry, and
 * shows the halls with at least one as a centred row of icons. A refresh stores the team and
 * rebuilds the entries, from which the icons are then built. A tap on an icon reads the same
 * entries and team to dispatch the event for a popup about that flag. Until a refresh has stored a
 * team, a tap does nothing.
 */
#include "qel/gameplay/heroes/heritage/view/team/HeritageIconInfoWidget.h"

#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/gameplay/heroes/heritage/model/HeritageConfig.h"

HeritageIconInfoWidget::HeritageIconInfoWidget(Node* node, const Options&) : BaseWidget(node), _icons(make<Node>()) {
  _icons->setName("icons");
  node->addChild(_icons);
}

void HeritageIconInfoWidget::refreshView(const Value& heroMap, std::string_view viewType) {
  _heroMap = heroMap;
  _viewType = viewType;
  _entries.clear();
  for (const HeritageHall& hall : _heritageSystem->getHallList()) {
    const HeritageHallSkill& skill = hall.getSkill();
    // A closed hall counts as having no carriers, so it gets no entry and no icon, whoever is in
    // the team.
    const int count = hall.getIsOpen() ? countCarriers(hall) : 0;
    const bool areEnough = count >= skill.getNum();
    if (count > 0)
      _entries[hall.getId()] = {skill.getTag()[0].asText(), count, skill.getNum(), areEnough,
                                areEnough && skill.getLevel() > 0};
  }
  showIcons();
}

// A hero who carries two flags of the hall's skill counts twice.
int HeritageIconInfoWidget::countCarriers(const HeritageHall& hall) const {
  // With two flags and three heroes, of whom one carries both and one carries the first, this
  // gives 3.
  int count = 0;
  for (const Value& flag : hall.getSkill().getTag().items())
    for (const auto& [heroId, value] : _heroMap.entries())
      count += _heritageSystem->carriesFlag(flag.text(), heroId, value, _viewType);
  return count;
}

void HeritageIconInfoWidget::showIcons() {
  // The icons move closer together when they would not fit. In a room 300 wide, 3 icons keep the
  // pitch of 56 and start at (300 - 112) / 2 = 94, while 10 icons get a pitch of 30 and start at
  // 15.
  constexpr float kWidestPitch = 56;
  const Size room = getView()->getContentSize();
  const float count = static_cast<float>(_entries.size()), pitch = std::min(kWidestPitch, room.width / count);
  _icons->removeAllChildren();
  for (float x = (room.width - pitch * (count - 1)) / 2; const auto& [hallId, entry] : _entries) {
    const Ref<Node> icon = Layouts::load("asset/ui/heritage/team_icon.csb");
    icon->setName(entry.flag);
    icon->setPosition(std::exchange(x, x + pitch), room.height / 2);
    icon->child<Image>("icon")->setPicture(HeritageConfig::getHeritageFlagIcon(entry.flag)["icon"].text());
    icon->child("icon")->setGray(!entry.skillActive);
    icon->child("glow")->setVisible(entry.skillActive);
    icon->setText("txt_count", StringFormat("{}/{}", entry.activeCount, entry.needCount));
    // The handler holds its own copy of the flag because the next refresh clears the entries, to
    // which `entry` refers.
    ui::onTap(
        *this, icon.get(), [this, flag = entry.flag] { onHeritageInfoClicked(flag); }, "Se_Click_Common_1");
    _icons->addChild(icon);
  }
}

void HeritageIconInfoWidget::onHeritageInfoClicked(const std::string& flag) {
  if (!_heroMap) return;
  Value list = Value::list();
  for (const HeritageHall& hall : _heritageSystem->getHallList()) {
    // Several halls may share a first flag, so one tap can list more than one hall.
    if (!hall.getIsOpen() || hall.getSkill().getTag()[0] != flag) continue;
    const auto found = _entries.find(hall.getId());
    // A hall without carriers has no entry. The default one reports it as inactive and short of
    // carriers.
    const HallEntry entry = found != _entries.end() ? found->second : HallEntry();
    list.add(Value::map(
        {{"hallId", hall.getId()}, {"active", entry.skillActive}, {"numEngouh", entry.numEngouh}, {"flag", flag}}));
  }
  dispatch(PopupEvent("HeritageTeamActiveTipView",
                      Value::map({{"list", list}, {"heroMap", _heroMap}, {"viewType", _viewType}})));
}
