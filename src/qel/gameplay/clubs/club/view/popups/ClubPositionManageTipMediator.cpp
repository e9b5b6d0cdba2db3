#include "qel/gameplay/clubs/club/view/popups/ClubPositionManageTipMediator.h"

#include <stdexcept>

#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"
#include "qel/utils/ShortNumber.h"

void ClubPositionManageTipMediator::enterWithData(const Value& data) {
  ClubPopupMediator::enterWithData(data);
  _member = Ref<ClubMemberRecord>(data.asObject<ClubMemberRecord>());
  if (!_member) throw std::invalid_argument("ClubPositionManageTipView is for a member of the player's club");
  bindForm("Club_Text147", bind(&ClubPositionManageTipMediator::onClickOk));
  bindWidget<TwoLevelViceButton>("main.btn_cancel",
                                 {.text = Strings::get("Common_Cancel"), .onClick = [this] { close(); }});
  showMember();
  showPositions();
  closeOnNews();
}

void ClubPositionManageTipMediator::showMember() {
  const int64_t days = std::max<int64_t>(1, (GameServerAgent::remoteTimestamp() - _member->getJoinTime()) / 86400);
  child("main.head")
      ->addChild(IconFactory::createPlayerIcon(Value::map({{"id", _member->getHeadId()},
                                                           {"frameId", _member->getHeadFrameId()},
                                                           {"level", _member->getLevel()},
                                                           {"vipLevel", _member->getVip()}})));
  setText("main.txt_name", _member->getName());
  setText("main.txt_combat", Strings::get("Club_Combat", {{"combat", FormatNumberToKMB(_member->getCombat())}}));
  setText("main.txt_lastWeek", Strings::get("Club_Text75") + ' ' + std::to_string(_member->getLastWeekCon()));
  setText("main.txt_total", Strings::get("Club_Text74") + ' ' + std::to_string(_member->getContribution()));
  setText("main.txt_days", Strings::get("Club_Text76") + ' ' + Strings::get("Club_Text148", {{"day", days}}));
  setText("main.txt_position",
          Strings::get("Club_Text77") + ' ' + ClubSystem::getPositionNameStr(_member->getPosition()));
}

void ClubPositionManageTipMediator::showPositions() {
  const ClubBasisInfo* club = _clubSystem->getClubInfoOj();
  const auto counted = [](std::string_view key, int count, int most) {
    return Strings::get(key, {{"num1", count}, {"num2", most}});
  };
  setText("main.txt2", counted("Club_Text204", club->getDProprieterCount(), club->getDProprieterLimitCount()));
  setText("main.txt3", counted("Club_Text202", club->getEliteCount(), club->getEliteLimitCount()));
  setText("main.txt4", counted("Club_Text203", club->getMemberCount(), club->getMemberLimitCount()));
  constexpr int kPositions = static_cast<int>(ClubPosition::kMember);
  bindChoices(kPositions, static_cast<int>(_member->getPosition()));
  for (int position = 1; position <= kPositions; ++position)
    for (const char* part : {"main.box", "main.txt"})
      child(part + std::to_string(position))
          ->setVisible(ClubRules::mayGive(club->getPosition(), static_cast<ClubPosition>(position)));
}

void ClubPositionManageTipMediator::onClickOk() {
  const auto chosen = static_cast<ClubPosition>(getChoice());
  if (chosen == _member->getPosition()) return close();
  const bool handsOver = chosen == ClubPosition::kProprieter;
  const std::string name = GameStyle::escapeMarkup(_member->getName());
  const std::string question =
      handsOver ? Strings::get("Club_Text191", {{"playerName", name}})
                : Strings::get("Club_Text91", {{"playername", name},
                                               {"position1", ClubSystem::getPositionNameStr(_member->getPosition())},
                                               {"position2", ClubSystem::getPositionNameStr(chosen)}});
  ClubLook::askFirst(*this, question, whileAlive([=, this] {
    _clubSystem->changePlayerPos(_member->getRid(), chosen,
                                 closeWithToast(handsOver ? "Club_Text150" : "Club_Text151"));
  }));
}
