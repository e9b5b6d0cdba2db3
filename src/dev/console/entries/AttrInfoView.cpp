// The attribute inspector: an AttrReport on a panel over the scene.
#include "dev/console/DebugBox.h"
#include "dev/console/entries/AttrReport.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/style/Fonts.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/heroes/hero/controller/HeroSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "vosk/Injector.h"

namespace {

// Holds its own rows and turns them into nodes bit by bit: the first ones at once, the others as
// the list is scrolled.
class AttrInfoView : public Panel {
 public:
  explicit AttrInfoView(std::vector<AttrReport::Row> rows) : Panel(Stage::getWindowSize()), _rows(std::move(rows)) {
    setName("attrInfo");
    setBackgroundColor(Color::hex(0, 190));
    setTouchEnabled(true);
    addList();
    addCloseButton();
  }

 private:
  void addList() {
    _list = make<ListView>();
    _list->setName("list");
    _list->setContentSize({getWidth() - 200, getHeight() - 200});
    // Leaves 80 free at the right and 180 at the top, where the close button has its place.
    _list->setPosition(120, 20);
    _list->setScrollHandler([this] { addRowsInReach(); });
    addChild(_list);
    // The first rows can't wait for the scroll handler, as there is nothing to scroll yet.
    addRowsInReach();
  }

  // Rows are laid out only shortly before they come into view.
  void addRowsInReach() {
    constexpr size_t kAtOnce = 12;
    // Stops while more than one list height of finished rows lies below the view. With a list 500
    // high, a position of -800 adds nothing, and -400 adds the next rows.
    if (_list->getInnerContainerPosition().y < -_list->getHeight()) return;
    const size_t first = _added;
    // With 30 rows, the calls add 12, 12, 6 and then none. `_added` moves on before the first
    // push, so a scroll event raised by `pushItem` can't add the same rows twice.
    _added = std::min(first + kAtOnce, _rows.size());
    for (size_t i = first, end = _added; i < end; ++i) _list->pushItem(createDescPanel(_rows[i]));
  }

  Ref<Node> createDescPanel(const AttrReport::Row& row) const {
    const auto label = make<Text>("", row.size);
    label->setFont(DEFAULT_TTF_FONT);
    label->setTextColor(row.color);
    label->setTextArea({_list->getWidth(), 0});
    label->setString(row.text);
    label->setPosition(label->getWidth() / 2, label->getHeight() / 2);
    // The size is taken only after font, width and text are set, since they decide how high the
    // label gets.
    const auto panel = make<Panel>(label->getContentSize());
    panel->setBackgroundColor(Color::hex(0x05070c, 235));
    panel->addChild(label);
    return panel;
  }

  void addCloseButton() {
    const auto button = make<Button>(DebugBoxTool::getResPath("pic_dm_debug_ok_normal.png"),
                                     DebugBoxTool::getResPath("pic_dm_debug_ok_press.png"));
    button->setName("closeBtn");
    button->setScale(2);
    button->setPosition(getWidth() - 100, getHeight() - 100);
    button->addTouchEventListener([this](Node*, TouchEventType type) {
      // Leaving the stage is also what lets the console open again, see `DebugBox::showInstead`.
      if (type == TouchEventType::kEnded) removeFromParent();
    });
    addChild(button);
  }

  std::vector<AttrReport::Row> _rows;
  size_t _added = 0;
  Ref<ListView> _list;
};

// The match is exact, including upper and lower case.
bool isEnvironment(std::string_view code) {
  using namespace GameEnvType;
  return std::ranges::count(
             std::array{kAll,       kNormal,     kElite,       kHard,          kAdventure,  kActivityStage, kArena,
                        kClubArena, kClubBoss,   kEquipStage,  kExpStage,      kFoodStage,  kGoldStage,     kZyv,
                        kMyth,      kPeakBattle, kSecretStage, kStagePractice, kTeamBattle, kTower,         kWOF},
             code) > 0;
}

void inspectHero(DebugBox& box, const Value& data) {
  const auto develop = box.getInjector()->getInstance<DevelopSystem>();
  const std::string_view id = data["id"].text(), evnType = data["evnType"].text();
  const Hero* hero = develop->getHeroSystem()->getHeroById(id);
  // An unknown id is also one the player doesn't own, so this test comes first to give the more
  // exact answer.
  if (!ConfigReader::getRecordById("HeroBase", id)) return box.toast("There is no such hero");
  if (!hero) return box.toast("You don't own that hero");
  if (!isEnvironment(evnType)) return box.toast("There is no such environment");
  // The panel gets the rows by value, so the report itself needn't outlive this line.
  box.showInstead(make<AttrInfoView>(AttrReport(*develop->getPlayer(), *hero, std::string(evnType)).getRows()));
}

}  // namespace

// `inspectHero` is the `onClick`, so the operation 100 isn't sent. `needsPlayer` keeps its default
// of true, which matters because `inspectHero` dereferences the player.
DebugGroup makeInspectorEntries() {
  return {"Inspector",
          {{"AttrInfoView",
            100,
            {{"id", "ID", "", "H001"}, {"evnType", "环境类型", "environment type", "ALL"}},
            inspectHero}}};
}
