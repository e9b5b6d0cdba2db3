#include "qel/gameplay/player/playerInfo/view/PlayerInfoMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/style/TypedText.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/EditBox.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/develop/DevelopEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/playerInfo/PlayerInfoConfig.h"
#include "qel/gameplay/player/playerInfo/PlayerInfoEvents.h"
#include "qel/gameplay/player/playerInfo/controller/PlayerInfoSystem.h"
#include "qel/gameplay/player/setting/controller/SettingSystem.h"
#include "qel/rules/PlayerExperience.h"
#include "qel/utils/ShortNumber.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

constexpr int kPlaces = 9, kRows = 3;
constexpr float kLoneButtonX = 490;
constexpr Size kPlaceStep{88, 72}, kRankStep{176, 50};
constexpr const char* kRanks[] = {"ARENA", "COMBAT", "STAGE", "PLAYER_MAX_HERO", "MYTH_DP", "TOURNAMENT"};

void putInside(Node* place, const Ref<IconWidget>& icon, float scale) {
  icon->setScale(scale);
  icon->setPosition(place->getWidth() / 2, place->getHeight() / 2);
  place->addChild(icon);
}

Ref<IconWidget> createIconOf(const PlayerInfoHero& hero) {
  return IconFactory::createTeamHeroIcon(Value::map({{"id", hero.getHeroId()},
                                                     {"level", hero.getLevel()},
                                                     {"star", hero.getStar()},
                                                     {"quality", hero.getQuality()}}));
}

}  // namespace

void PlayerInfoMediator::onRegister() {
  QelPopupViewMediator::onRegister();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &PlayerInfoMediator::onPlayerChanged);
}

void PlayerInfoMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _info->sync(data.has("info") ? data["info"] : PlayerInfoConfig::getTextDataByShowType(PlayerInfoShowEvn::kCommon));
  bindFrame(Strings::get("PlayerInfo_Title"));
  if (isOwn())
    _slogan = bindWidget<EditBox>("main.card.input_slogan", {.onEvent = whileAlive([this](EditBoxEvent event) {
                                                               if (event == EditBoxEvent::kEnded) saveSlogan();
                                                             })});
  child("main.card.input_slogan")->setVisible(isOwn());
  child("main.card.txt_slogan")->setVisible(!isOwn());
  showBasics();
  showTeamTabs();
  showTeam(0);
  showRanks();
  showButtons(data);
  showFeatureButtons();
}

bool PlayerInfoMediator::isOwn() const {
  return _info->getBasicInfo().getRid() == _developSystem->getPlayer()->getRid();
}

void PlayerInfoMediator::showBasics() {
  const PlayerInfoBasicRecord& who = _info->getBasicInfo();
  Node* head = child("main.card.head");
  head->removeAllChildren();
  head->addChild(IconFactory::createPlayerIcon(Value::map({{"id", who.getHeadId()}, {"frameId", who.getHeadFrame()}})));
  setText("main.card.txt_name", who.getNickName());
  setText("main.card.txt_level",
          Strings::get("PlayerInfo_Level", {{"level", who.getLevel()}, {"vip", who.getVipLevel()}}));
  showExperience();
  setText("main.card.txt_club", who.getClubName().empty() ? Strings::get("PlayerInfo_NoClub") : who.getClubName());
  child("main.card.txt_computer")->setVisible(who.isComputer());
  setText("main.card.txt_combat", FormatNumberToKMB(who.getCombat()));
  GameStyle::showTypedText(child("main.card.txt_slogan"),
                           who.getSlogan().empty() ? Strings::get("PlayerInfo_NoSlogan") : who.getSlogan());
  if (_slogan && !_slogan->getkeyboardState()) _slogan->setText(who.getSlogan());
}

// Shows the player's own experience, and how much the next level needs. Hidden on the cards of others and at the last
// level.
void PlayerInfoMediator::showExperience() {
  const Player& player = *_developSystem->getPlayer();
  const int64_t needed = isOwn() ? PlayerExperience::getNeeded(player.getLevel()) : 0;
  child("main.card.exp")->setVisible(needed > 0);
  if (needed == 0) return;
  child("main.card.txt_club")->setPosition(125, 192);
  child<Bar>("main.card.exp.bar")->setPercent(100 * static_cast<float>(player.getExp()) / static_cast<float>(needed));
  setText("main.card.exp.txt", Strings::get("PlayerInfo_Exp", {{"exp", player.getExp()}, {"needed", needed}}));
}

Node* PlayerInfoMediator::addCopy(const char* model, const char* place, Vec2 position) {
  Ref<Node> copy = ui::copyOf(child(model));
  copy->setPosition(position);
  child(place)->addChild(copy);
  return copy.get();
}

void PlayerInfoMediator::showTeamTabs() {
  const size_t count = _info->getTeam().getTeamCount();
  for (size_t i = 0; i < count && count > 1; ++i) {
    Node* tab = addCopy("clone_tab", "main.team_tabs", {static_cast<float>(i) * 108, 0});
    static_cast<Button*>(tab)->setTitleText(Strings::get("PlayerInfo_TeamNumber", {{"number", i + 1}}));
    ui::onTap(*this, tab, [this, i] { showTeam(i); });
  }
}

// The places lie as on the battlefield, with the front row at the right.
void PlayerInfoMediator::showTeam(size_t index) {
  const PlayerInfoTeamRecord& record = _info->getTeam();
  child("main.team")->removeAllChildren();
  for (int position = 1; position <= kPlaces; ++position) {
    const auto row = static_cast<float>((position - 1) / kRows), column = static_cast<float>((position - 1) % kRows);
    Node* place = addCopy("clone_place", "main.team", {(2 - row) * kPlaceStep.width, (2 - column) * kPlaceStep.height});
    if (const PlayerInfoHero* hero = record.getMemberHero(position, index))
      putInside(place, createIconOf(*hero), 0.64f);
  }
  Node* bench = child("main.bench");
  bench->removeAllChildren();
  const Value& gameInfo = _info->getGameInfo();
  constexpr float kMiddleX = 435;
  if (gameInfo.empty()) child("main.team")->setPosition(kMiddleX, child("main.team")->getPosition().y);
  float y = bench->getHeight() - 14;
  auto addLine = [&](const std::string& text) {
    auto line = make<Text>(text, 18);
    line->setTextColor({78, 80, 109});
    line->setAnchorPoint({0, 0.5f});
    line->setPosition(0, y);
    bench->addChild(line);
    y -= 30;
  };
  for (const char* fact : {"defWin", "defWinRate", "highestRank"})
    if (gameInfo.has(fact)) addLine(Strings::get(std::string("PlayerInfo_") + fact, {{"value", gameInfo[fact]}}));
  for (const auto& [theme, rank] : gameInfo["rankList"].entries())
    addLine(Strings::get("PlayerInfo_Theme",
                         {{"theme", Strings::get(ConfigReader::getRecordById("ClubArenaTheme", theme)["Name"].text())},
                          {"rank", rank}}));
}

void PlayerInfoMediator::showRanks() {
  int place = 0;
  for (const char* kind : kRanks) {
    const auto column = static_cast<float>(place % 3), row = static_cast<float>(place / 3);
    Node* cell = addCopy("clone_rank", "main.ranks", {column * kRankStep.width, (1 - row) * kRankStep.height});
    const int64_t rank = _info->getRankInfo()[kind].asInt();
    cell->setText("txt_name", Strings::get(std::string("PlayerInfo_") + kind));
    cell->setText("txt_rank", rank > 0 ? Strings::get("PlayerInfo_Rank", {{"rank", rank}}) : "-");
    ++place;
  }
}

void PlayerInfoMediator::showButtons(const Value& data) {
  auto bindButton = [this](const char* path, bool isShown, const std::string& text,
                           Callback<void()> onClick) -> ButtonWidget* {
    child(path)->setVisible(isShown);
    return isShown ? bindWidget<TwoLevelViceButton>(path, {.text = text, .onClick = std::move(onClick)}) : nullptr;
  };
  if (isOwn()) {
    bindButton("main.btn_left", true, Strings::get("PlayerInfo_Rename"),
               whileAlive([this] { dispatch(PopupEvent("changeNameView")); }));
    bindButton("main.btn_right", true, Strings::get("PlayerInfo_Slogan"),
               whileAlive([this] { _slogan->openKeyboard(); }));
  } else {
    bindButton("main.btn_left", !data["hideMessBtn"].isOn(), Strings::get("PlayerInfo_Message"),
               bind(&PlayerInfoMediator::onClickMessage));
    _blacklist = bindButton("main.btn_right", data["btnBlackShow"].isOn(),
                            _playerInfoSystem->getBlacklistText(_info->getBasicInfo().getRid()),
                            bind(&PlayerInfoMediator::onClickBlacklist));
    // If only one of the two buttons is shown, it stands in the middle.
    const bool isAlone = child("main.btn_left")->isVisible() != child("main.btn_right")->isVisible();
    for (const char* path : {"main.btn_left", "main.btn_right"})
      if (isAlone) child(path)->setPosition(kLoneButtonX, child(path)->getPosition().y);
  }
}

// Shows the buttons of other features in a column beside the card.
void PlayerInfoMediator::showFeatureButtons() {
  constexpr float kStep = 58;
  child("main.more_buttons")->removeAllChildren();
  if (isOwn()) return;
  const std::string rid = _info->getBasicInfo().getRid();
  float y = 0;
  for (const PlayerInfoSystem::CardButton& offered : _playerInfoSystem->getCardButtons()) {
    const std::string text = offered.getText(rid);
    if (text.empty()) continue;
    auto* button = static_cast<Button*>(addCopy("clone_button", "main.more_buttons", {0, std::exchange(y, y - kStep)}));
    button->setName(offered.name);
    button->setTitleText(text);
    GameStyle::autoScaleWidgetByWidth(button->getTitle(), button->getWidth() - 24, {.max = 1});
    GameStyle::setBtnClickEffect(button, [onClick = offered.onClick, rid](Node*, TouchEventType) { onClick(rid); });
    button->setSwallowTouches(true);
  }
}

void PlayerInfoMediator::onPlayerChanged() {
  showFeatureButtons();
  if (_blacklist) _blacklist->setButtonName(_playerInfoSystem->getBlacklistText(_info->getBasicInfo().getRid()));
  if (!_slogan) return;
  const Player& player = *_developSystem->getPlayer();
  _info->sync(Value::map({{"nickname", player.getNickName()},
                          {"slogan", player.getSlogan()},
                          {"headImg", player.getHeadId()},
                          {"headFrame", player.getHeadFrame()}}));
  showBasics();
}

void PlayerInfoMediator::saveSlogan() {
  if (_slogan->getText() != _info->getBasicInfo().getSlogan()) _settingSystem->requestChangeSlogan(_slogan->getText());
}

void PlayerInfoMediator::onClickMessage() {
  openUrl(*this, "view://chatMainView?viewType=popup&rid=" + _info->getBasicInfo().getRid());
}

void PlayerInfoMediator::onClickBlacklist() {
  dispatch(Event(EVT_PLAYERINFO_BLACKLIST, Value::map({{"rid", _info->getBasicInfo().getRid()},
                                                       {"nickname", _info->getBasicInfo().getNickName()}})));
}
