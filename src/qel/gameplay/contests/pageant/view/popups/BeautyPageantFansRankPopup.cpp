/*
 * Shows the fans' rankings of both heroines in a round next to each other. Opening the popup first
 * drops the cached rankings, then shows one category, either directly or through the tabs. Each
 * category's list widgets are bound once, when it is first shown, and fetch their rows page by
 * page through requestPage(), which turns rank records into rows. The set of opened categories
 * keeps later tab changes from binding them again.
 */
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantFansRankPopup.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/pageant/view/parts/PageantLook.h"
#include "qel/gameplay/shared/boards/RankListWidget.h"
#include "qel/gameplay/social/rank/controller/RankSystem.h"
#include "qel/gameplay/social/rank/model/PageantRankRecords.h"
#include "qel/rules/PageantRules.h"
#include "qel/utils/ShortNumber.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr int kFansCategories[] = {BeautyPageantRankCategory::kPerson, BeautyPageantRankCategory::kServer};

}  // namespace

void BeautyPageantFansRankPopup::enterWithData(const Value& data) {
  PageantPopup::enterWithData(data);
  _roundId = data["roundId"].asText();
  // A missing season counts as a contest within one server, so the frame still gets a title and a
  // working close button before the return below.
  const bool isCross = _season && _season->isCross();
  bindFrame(Strings::get(isCross ? "Flower101_ServerRankTitle" : "Flower101_UIText_22"),
            bind(&BeautyPageantFansRankPopup::onClickClose));
  child("main.panel_tab")->setVisible(isCross);
  if (!_season || !_season->getContestRound(_roundId)) return;
  for (const int side : PageantRules::kSides) setupSide(side);
  const int category = data["tabIndex"].asInt32(BeautyPageantRankCategory::kPerson);
  // With tabs, the first category is shown by selecting its tab, whose callback is showCategory().
  // Without tabs it must be called directly.
  if (isCross)
    setupTabs(category);
  else
    showCategory(category);
}

std::string BeautyPageantFansRankPopup::getHeroId(int sideId) const {
  return _season->getContestRound(_roundId)->getPlayerBySideId(sideId).getHeroId();
}

// Both categories are cleared, so that the lists start from fresh server data. The key joins the
// rank type and the fans id, the same pair that requestPage() uses: type 7 and fans id "ab" give
// "7ab".
void BeautyPageantFansRankPopup::setupSide(int sideId) {
  const std::string heroId = getHeroId(sideId);
  for (const int category : kFansCategories)
    _rankSystem->getRankModel()->cleanUpRankDataList(
        {Value(std::to_string(_season->getFansRankType(category)) + PageantRules::getFansId(heroId, _roundId))});
  ui::putInto(child(StringFormat("main.panel_{}.role", sideId)),
              RoleFactory::createSingleRolePic(PageantLook::getModelId(heroId), RolePicType::kSmallPortrait), 0.3f);
}

void BeautyPageantFansRankPopup::setupTabs(int category) {
  std::vector<Node*> tabs;
  for (const int each : kFansCategories) tabs.push_back(child(StringFormat("main.panel_tab.tab_{}", each)));
  autoManageObject(make<TabController>(tabs, onTab([this](int tab) { showCategory(tab); }),
                                       TabOptions{.soundId = "Se_Click_Common_Tab_3"}))
      ->selectTabByTag(category);
}

// Runs at each change of tab. The title and visibility are set every time, the lists only the
// first time.
void BeautyPageantFansRankPopup::showCategory(int category) {
  // insert() reports true only if the category wasn't in the set yet.
  const bool ofServers = category == BeautyPageantRankCategory::kServer,
             isNew = _openedCategories.insert(category).second;
  const char* titleId = ofServers            ? "Flower101_ServerRankName"
                        : _season->isCross() ? "Flower101_ServerRankPersonalName"
                                             : "Flower101_UIText_23";
  for (const int side : PageantRules::kSides) {
    Node* panel = child(StringFormat("main.panel_{}", side));
    panel->setText("title", Strings::get(titleId, {{"hero", PageantLook::getHeroName(getHeroId(side))}}));
    panel->child("persons")->setVisible(!ofServers);
    panel->child("servers")->setVisible(ofServers);
    // The list widgets of an opened category are already bound, so switching back only makes them
    // visible again.
    if (!isNew) continue;
    bindWidget<RankListWidget>(panel->child(ofServers ? "servers" : "persons"))
        ->show({.columns = {Strings::get("Flower101_UI_Given")},
                .requestPage = [=, this](
                                   int64_t first, int64_t last,
                                   RankBoard::Deliver deliver) { requestPage(side, category, first, last, deliver); },
                .nameHeading = Strings::get(ofServers ? "Flower101_Title_ServerName" : "Flower101_UIText_14")});
  }
}

void BeautyPageantFansRankPopup::requestPage(int sideId, int category, int64_t first, int64_t last,
                                             RankBoard::Deliver deliver) {
  // The rank type depends on the category and the fans id on the heroine and round, so each of the
  // lists has its own records in the model.
  const int rankType = _season->getFansRankType(category);
  const std::string subId = PageantRules::getFansId(getHeroId(sideId), _roundId);
  // The pointer is also used in the reply below, so the model must keep this list object until
  // then.
  const RankList* list = _rankSystem->getRankModel()->getRankListByTypeAndSubId(rankType, subId);
  // The size isn't relied on for the first page, as the list was cleared on opening. Later pages
  // are cut to it: with 30 entries, ranks 21 to 40 become 21 to 30. With 20 entries, `last` falls
  // below `first`, and an empty page is delivered without a request.
  if (first > 1) last = std::min<int64_t>(last, list->getMaxCount());
  if (first > last) return deliver({});
  _system->sendFansRankRequest(rankType, subId, first, last, whileAlive([=, this] {
                                 if (isClosing()) return;
                                 RankPage page;
                                 // Stops at the first rank without a record, so a page may be
                                 // shorter than asked: 12 fans give 12 rows for ranks 1 to 20.
                                 for (int64_t rank = first; rank <= last && list->getRecordByRank(rank); ++rank)
                                   page.rows.push_back(makeRow(*list->getRecordByRank(rank), category));
                                 if (const BaseRankRecord* own = list->getSelfRecord())
                                   page.own = makeRow(*own, category);
                                 deliver(page);
                               }));
}

// Expects a fans record: the reference cast throws std::bad_cast for another type. The pointer
// cast gives null for records without a server, and these show the fan's level instead.
RankRow BeautyPageantFansRankPopup::makeRow(const BaseRankRecord& record, int category) const {
  const auto& fan = dynamic_cast<const BeautyPageantFansRecord&>(record);
  const auto* abroad = dynamic_cast<const BeautyPageantFansPerson*>(&record);
  const std::string server = abroad ? PageantLook::describeServer(abroad->getServerId(), abroad->getServerName()) : "";
  RankRow row{.rank = fan.getRank(), .values = {FormatNumberToKMB(fan.getContribution().value_or(0))}};
  // A server's row has no player behind it, so it returns before the player id and head are filled
  // in.
  if (category == BeautyPageantRankCategory::kServer) {
    row.name = server;
    row.picture = "pageant_crown.png";
    return row;
  }
  row.name = fan.getNickName();
  row.detail = abroad ? server : Strings::get("Home_Level", {{"level", fan.getLevel()}});
  row.rid = fan.getRid();
  row.head = Value::map({{"id", fan.getHeadId()}, {"frameId", fan.getHeadFrameId()}});
  return row;
}

void BeautyPageantFansRankPopup::onClickClose() {
  qelAudio::play("Se_Click_Close_2");
  close();
}

// Sends EVT_BEAUTY_PAGEANT_RANK_REFRESH, however the popup was closed.
void BeautyPageantFansRankPopup::onDispose() {
  // Disposal without a preceding close sends nothing. The event goes out before the base class
  // disposes of the popup.
  if (isClosing()) dispatch(Event(EVT_BEAUTY_PAGEANT_RANK_REFRESH));
  QelPopupViewMediator::onDispose();
}
