#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/RichText.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/toast/ToastEvent.h"

namespace ZyvParts {
namespace {

// The index of each value in a hero entry.
constexpr int kId = 0, kLevel = 1, kStar = 2, kQuality = 3, kSkin = 7, kDyeStar = 8;

void fillSide(ViewPart& screen, ZyvFightSystem& system, Node* node, const MatchRow& match, const MatchRow::Side& side) {
  const std::string rid = side.player.getRid();
  const bool isOwn = rid == system.getOwnRid();
  node->child("ground")->setColor(Color::hex(side.result == 1 ? 0xffe7a3 : 0xd3dff5));
  node->setText("txt_name", rid.empty() ? "???" : (isOwn ? system.describeSelf() : side.player).getNickName());
  node->setText("txt_level", "Lv." + (rid.empty() ? "???" : std::to_string(side.player.getLevel())));
  showMark(node->child("mark"), side.result);
  for (int index = 0; index < 3; ++index) {
    Node* slot = node->child("hero_" + std::to_string(index + 1));
    slot->setVisible(match.showsThreeHeroes || index == 1);
    if (slot->isVisible()) showHero(slot, side.heroes[match.showsThreeHeroes ? index : 0]);
    ui::onTap(screen, slot, [&screen, &system, rid, view = match.infoView, heat = match.heat] {
      if (!rid.empty()) openPlayerInfo(screen, system, rid, view, heat);
    });
  }
}

void offer(ViewPart& screen, Node* button, const Callback<void()>& action) {
  button->setVisible(static_cast<bool>(action));
  ui::onTap(screen, button, action);
}

}  // namespace

void tell(ViewPart& screen, std::string_view textId) {
  screen.dispatch(ShowTipEvent(Strings::get(textId), {.duration = 0.2f}));
}

void writeCentred(Node* place, std::string_view textId, Value parameters) {
  const Ref<RichText> text =
      GameStyle::createRichText(Strings::get(textId, parameters.set("fontName", DEFAULT_TTF_FONT)));
  text->setAnchorPoint({0.5f, 0.5f});
  ui::putInto(place, text);
  GameStyle::autoShrinkRichText(text.get(), place->getWidth());
}

std::string getModelId(const Value& entry) {
  if (entry[kId].text().empty()) return {};
  if (!entry[kSkin].text().empty()) return GameStyle::getBattleModelBySkinId(entry[kSkin].text());
  return ConfigReader::getRecordById("HeroBase", entry[kId].text())["BattleModel"].asText();
}

void showHero(Node* slot, const Value& entry) {
  if (entry[kId].text().empty()) return showHeroIcon(slot, {});
  showHeroIcon(slot, Value::map({{"id", entry[kId]},
                                 {"modelId", getModelId(entry)},
                                 {"level", entry[kLevel].asInt()},
                                 {"star", entry[kStar].asInt()},
                                 {"quality", entry[kQuality].asInt()},
                                 {"dyeStar", entry[kDyeStar].asInt()}}));
}

void showHeroIcon(Node* slot, const Value& icon) {
  slot->child("empty")->setVisible(!icon);
  slot->child("icon")->removeAllChildren();
  if (icon) slot->child("icon")->addChild(IconFactory::createHeroIcon(icon));
}

void showMark(Node* mark, int result) {
  mark->child("win")->setVisible(result == 1);
  mark->child("lose")->setVisible(result == 0);
  mark->child("shine")->removeAllChildren();
  if (result == 1) ui::addClip(mark->child("shine"), "win_zyv");
}

void showMedal(Node* place, int rank, float scale) {
  ui::putInto(place, Clip::create("rank" + std::to_string(rank) + "_zyv"), scale);
}

void showHead(Node* place, const ZyvFightPlayer& player) {
  place->removeAllChildren();
  const std::string head = player.getHeadId().empty() ? "H001" : player.getHeadId();
  place->addChild(IconFactory::createPlayerIcon(Value::map({{"id", head}, {"frameId", player.getFrameId()}})));
}

std::string describeRecord(int wins, int losses) {
  return std::to_string(wins) + Strings::get("ZyvFight_Text51") + std::to_string(losses) +
         Strings::get("ZyvFight_Text52");
}

void openPlayerInfo(ViewPart& screen, ZyvFightSystem& system, const std::string& rid, const char* viewName, Heat heat) {
  const bool isMe = rid == system.getOwnRid();
  const auto request =
      heat == Heat::kOnShow ? &ZyvFightSystem::requestTodayPlayerInfo : &ZyvFightSystem::requestPlayerInfo;
  (system.*request)(rid, screen.whileAlive([&screen, isMe, viewName](const ZyvFightPlayer& player) {
    screen.dispatch(PopupEvent(viewName, Value::map({{"zyvPlayer", player.getInfo()}, {"isMe", isMe}})));
  }));
}

MatchRow describeOwnMatch(const ZyvFightSystem& system, const ZyvFight& heat, int round) {
  const Value& team = heat.getTeamOfRound(round);
  MatchRow match{.round = round,
                 .left = {system.describeSelf(), team["heroes"], team["win"].asInt32(-1)},
                 .showsThreeHeroes = round > ZyvFight::kFristMatchMaxRound,
                 .infoView = getInfoViewOf(round)};
  if (const ZyvRivalInfo* info = heat.getRivalInfoByRound(round))
    match.right = {info->rival, info->rival.getCurHeros(), opposite(info->result)};
  return match;
}

void fillMatchRow(ViewPart& screen, ZyvFightSystem& system, Node* row, const MatchRow& match) {
  row->setText("txt_round", ZyvFightSystem::getRoundText(match.round));
  fillSide(screen, system, row->child("left"), match, match.left);
  fillSide(screen, system, row->child("right"), match, match.right);
  offer(screen, row->child("btn_replay"), match.onReplay);
  offer(screen, row->child("btn_box"), match.onBox);
  row->child("box_taken")->setVisible(match.isBoxTaken);
  offer(screen, row->child("btn_grow"), match.onGrow);
  Node* share = row->child("btn_share");
  share->setVisible(static_cast<bool>(match.onShare));
  ui::onTap(screen, share, [share, action = match.onShare] { action(share); });
}

}  // namespace ZyvParts
