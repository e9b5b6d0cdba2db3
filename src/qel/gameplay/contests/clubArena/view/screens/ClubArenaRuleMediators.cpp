#include "qel/gameplay/contests/clubArena/view/screens/ClubArenaRuleMediators.h"

#include <algorithm>
#include <cmath>

#include "engine/nodes/RichText.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/clubArena/controller/ClubArenaSystem.h"
#include "qel/gameplay/contests/clubArena/view/ClubArenaParts.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/gameplay/shared/boards/RankRewardWidget.h"

void ClubArenaRulePopup::begin(std::string_view titleKey) {
  SpStageRuleMediator::enterWithData(Value::map({{"title", Strings::get(titleKey)}, {"ruleList", Value::list()}}));
  _parts = Layouts::load("asset/ui/clubArena/rule_parts");
}

void ClubArenaRulePopup::leaveWithSeason() {
  _seasonEnd = _system->getArenaSeasonOj().getEndTime();
  mapEventListener(EVT_RESET_DONE, &ClubArenaRulePopup::onDayChanged);
}

void ClubArenaRulePopup::onDayChanged() {
  if (GameServerAgent::remoteTimestamp() >= _seasonEnd) close();
}

Node* ClubArenaRulePopup::addPart(std::string_view name) {
  const Ref<Node> part = _parts->child(name)->clone();
  addPanel(part);
  return part.get();
}

Node* ClubArenaRulePopup::addLine(std::string_view left, std::string_view middle, std::string_view right, bool isOwn) {
  Node* line = addPart("line");
  line->setText("txt_left", left);
  line->setText("txt_middle", middle);
  line->setText("txt_right", right);
  line->child("own")->setVisible(isOwn);
  return line;
}

// ---- The rules

void ClubArenaRuleMediator::enterWithData(const Value& data) {
  begin("ClubArena_Rules");
  leaveWithSeason();
  const Value& themeId = _system->getArenaSeasonOj().getClubArenaTheme()[data["tabType"].asInt(1) - 1];
  if (const Value& theme = ConfigReader::getRecordById("ClubArenaTheme", themeId.text())) {
    Node* bonus = addPart("theme");
    bonus->child<Image>("crest")->setPicture(theme["Icon"].text());
    bonus->setText("txt_name", Strings::get(theme["Name"].text()));
    bonus->setText("txt_desc", Strings::get(theme["Desc"].text()));
  }
  addWays();
  for (const Value& key : ConfigReader::getConfigValue("ClubArena_Rules").items())
    addDescPanel(Strings::get(key.text()));
  addRankScores();
  addDailyRewards();
  addMembers();
}

void ClubArenaRuleMediator::addWays() {
  Node* ways = addPart("ways");
  const auto lead = [&](const char* button, const char* view, const Value& data) {
    ClubArenaParts::onTap(*this, ways->child(button), [=, this] { dispatch(PopupEvent(view, data)); });
  };
  lead("btn_club", "ClubArenaClubRuleView", Value::map({{"type", 1}}));
  lead("btn_member", "ClubArenaClubRuleView", Value::map({{"type", 2}}));
  lead("btn_duel", "ClubDuelRuleView", {});
}

void ClubArenaRuleMediator::addRankScores() {
  addHeadline(Strings::get("ClubArena_HowRanksScore"));
  for (const Value& step : ConfigReader::getConfigValue("ClubArena_RankScore").items())
    for (const auto& [rank, score] : step.entries())
      addLine(Strings::get("ClubArena_RankBand", {{"rank", rank}}), "",
              Strings::get("ClubArenaTheme_UI05", {{"integral", score}}));
}

void ClubArenaRuleMediator::addDailyRewards() {
  int64_t best = 0;
  for (const Ref<ClubArenaThemeEntry>& theme : _system->getThemeList())
    if (const int64_t rank = theme->getRank(); rank > 0 && (best == 0 || rank < best)) best = rank;
  addHeadline(Strings::get("ClubArena_DailyRewards"));
  addRankBands(readRankBands(_system->getArenaSeasonOj().getDailyRankReward()), best);
}

void ClubArenaRuleMediator::addMembers() {
  const ClubArena::ScoreList& members = _system->getClubArena().getPersonalRank();
  if (members.getRecords().empty()) return;
  addHeadline(Strings::get("ClubArena_MembersByScore"));
  for (const RankRow& member : members.getRecords())
    addLine(std::to_string(member.rank) + ".  " + member.name, "",
            Strings::get("ClubArenaTheme_UI05", {{"integral", member.values[0]}}),
            member.rid == members.getOwnRecord().rid);
}

// ---- The player's own score

void ClubArenaSelfRuleMediator::enterWithData(const Value&) {
  begin("ClubArena_OwnScore");
  leaveWithSeason();
  _system->requestSelfRankInfo(bind(&ClubArenaSelfRuleMediator::showScore));
}

void ClubArenaSelfRuleMediator::showScore(const Value& data) {
  for (const Value& part : data["themes"].items()) {
    const Value& theme = ConfigReader::getRecordById("ClubArenaTheme", part["themeId"].text());
    const int64_t rank = part["rank"].asInt();
    addLine(Strings::get(theme["Name"].text()),
            (rank > 0 ? Strings::get("ClubArena_RankCaption") + ' ' : "") + ClubArenaParts::describeRank(rank),
            Strings::get("ClubArena_ScorePart",
                         {{"score", part["score"]}, {"percent", std::lround(100 * part["weight"].asNumber())}}));
  }
  addLine("", "", Strings::get("ClubArena_Total", {{"score", data["totalScore"]}}), true);
  addDescPanel(Strings::get("ClubArena_ScoreNote"));
  addStages();
}

void ClubArenaSelfRuleMediator::addStages() {
  addHeadline(Strings::get("ClubArena_Stages"));
  const bool isRanked = _system->getClubArena().getTotalScore() > 0;
  int stage = 0;
  for (const Value& threshold : _system->getArenaSeasonOj().getStageNeedScore().items()) {
    Node* row = addPart("stage");
    showRankGround(row, 0, ++stage == _system->getStageIndex() && isRanked);
    row->child<Image>("chest")->setPicture(ClubArenaParts::getChestPicture(stage));
    row->setText("txt_from", Strings::get("ClubArena_StageFrom", {{"score", std::max<int64_t>(threshold.asInt(), 1)}}));
    const ClubArenaRules::TimeReward amounts = _system->getSelfRewardConfig(threshold.asInt());
    for (size_t kind = 0; kind < amounts.size(); ++kind)
      ClubArenaParts::showTimeReward(row->child("amounts")->getChildren().at(kind).get(), amounts, kind);
  }
}

// ---- Rewards by rank

void ClubArenaClubRuleMediator::enterWithData(const Value& data) {
  const bool isOfMembers = data["type"] == 2;
  begin(isOfMembers ? "ClubArenaTheme_UI57" : "ClubArenaTheme_ClubScore_rule");
  leaveWithSeason();
  addHeadline(Strings::get(isOfMembers ? "ClubArenaTheme_UI58" : "ClubArenaTheme_UI34"));
  addDescPanel(
      Strings::get("Club_Arena_Rule_Translate",
                   {{"color", "#232e3f"},
                    {"fontName", DEFAULT_TTF_FONT},
                    {"content", Strings::get(isOfMembers ? "ClubArenaTheme_UI56" : "ClubArenaTheme_rule04")}}));
  ClubArena& arena = _system->getClubArena();
  _bandIds = arena.getArenaSeason().getConfig()[isOfMembers ? "SeasonPlayerRankReward" : "SeasonRankReward"];
  _ownRank = isOfMembers ? arena.getPersonalRank().getOwnRecord().rank : arena.getClubRank();
  _buildTimer = getView()->schedule(whileAlive([this](float) { addNextBands(); }), 0.04f);
  showHintWhileMoreLiesBelow();
}

void ClubArenaClubRuleMediator::addNextBands() {
  constexpr size_t kBandsAtOnce = 7;
  for (const size_t end = std::min(_shownBands + kBandsAtOnce, _bandIds.size()); _shownBands < end; ++_shownBands)
    addBand(ConfigReader::getRecordById("RankReward", _bandIds[_shownBands].text()));
  if (_shownBands == _bandIds.size()) getView()->unschedule(_buildTimer);
}

// Adds a row for a band of ranks, with the ranks written in words.
void ClubArenaClubRuleMediator::addBand(const Value& record) {
  constexpr float kLabelWidth = 240, kLabelX = 136;
  const RankBand band{record["Rank"][0].asInt(), record["Rank"][1].asInt(),
                      ConfigReader::getRecordById("Reward", record["Reward"].text())["Content"]};
  const Ref<Node> row = createRankBandRow(getPanelWidth());
  fillRankBandRow(*this, row.get(), band, record["Rank"] && band.holds(_ownRank));
  for (const char* part : {"medal", "txt_rank", "txt_note"}) row->child(part)->setVisible(false);
  addPanel(row);
  if (!record["Rank"]) return;
  const Ref<RichText> label = GameStyle::createRichText(Strings::get(
      band.first == band.last ? "ClubArena_New_RuleUI10_1" : "ClubArena_New_RuleUI11_1",
      {{"fontName", DEFAULT_TTF_FONT}, {"rank", band.first}, {"rankStart", band.first}, {"rankEnd", band.last}}));
  label->setName("label");
  label->setScale(std::min(kLabelWidth / label->getWidth(), 1.f));
  label->setAnchorPoint({0.5f, 0.5f});
  label->setPosition(kLabelX, row->getHeight() / 2);
  row->addChild(label);
}

void ClubArenaClubRuleMediator::showHintWhileMoreLiesBelow() {
  const Ref<Node> hint = _parts->child("bottom")->clone();
  child("main")->addChild(hint);
  auto* list = child<ListView>("main.ListView");
  list->setScrollHandler([list, hint = hint.get()] { hint->setVisible(list->getInnerContainerPosition().y < 0); });
}
