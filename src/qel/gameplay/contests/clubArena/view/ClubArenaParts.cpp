#include "qel/gameplay/contests/clubArena/view/ClubArenaParts.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/playerInfo/PlayerInfoConfig.h"
#include "qel/gameplay/player/playerInfo/controller/PlayerInfoSystem.h"
#include "qel/launch/login/controller/LoginSystem.h"
#include "qel/launch/login/model/ServerInfo.h"
#include "qel/utils/ShortNumber.h"
#include "vosk/Injector.h"

std::string ClubArenaParts::describeRank(int64_t rank) {
  return rank > 0 ? std::to_string(rank) : Strings::get("ClubArena_NotRanked");
}

std::string ClubArenaParts::describeServer(const Injectable& screen, const std::string& secId) {
  const Ref<LoginSystem> login = screen.getInjector()->getInstance<LoginSystem>();
  const ServerInfo* own = login ? login->getCurServer() : nullptr;
  if (!own) return {};
  return Strings::get("ClubArena_ServerName",
                      {{"num", login->getSecNameById(secId.empty() ? own->getSecId() : secId)}});
}

void ClubArenaParts::showRankMark(Node* row, int64_t rank) {
  const bool hasMedal = rank >= 1 && rank <= 3;
  row->setText("txt_rank", hasMedal ? "" : describeRank(rank));
  row->child("medal")->removeAllChildren();
  if (!hasMedal) return;
  const Ref<Clip> medal = Clip::create(StringFormat("donghuaNO{}_paihangbang", rank));
  medal->setScale(0.7f);
  row->child("medal")->addChild(medal);
}

void ClubArenaParts::onClickRankCellPanel(const Injectable& screen, const std::string& rid,
                                          const std::string& themeId) {
  screen.getInjector()->getInstance<PlayerInfoSystem>()->tryEnterInfoView(
      PlayerInfoShowEvn::kClubArena, rid, Value::map({{"themeId", themeId}}), {.hideMessBtn = true});
}

std::string ClubArenaParts::getChestPicture(int stage) {
  constexpr int kMostStages = 18;
  return StringFormat("asset/ui/clubArena/icon_clubarena_{}.png", std::clamp(stage, 1, kMostStages));
}

void ClubArenaParts::showTimeReward(Node* cell, const ClubArenaRules::TimeReward& amounts, size_t kind) {
  cell->child<Image>("icon")->setPicture("asset/items/" +
                                         ConfigReader::getConfigValue("ClubArena_HookRewardShow")[kind].asText());
  cell->setText("txt_amount", FormatNumberToKMB(static_cast<int64_t>(amounts[kind])));
}

void ClubArenaParts::onTap(Injectable& screen, Node* control, Callback<void()> act) {
  ui::onTap(screen, control, std::move(act), "Se_Click_Open_2");
}
