// Double-clicks everything on a screen, and expects that no more happens than with one click. Also expects that after a
// click, no other row of a list lies under the pointer.
#include <algorithm>
#include <cstdlib>
#include <set>

#include "engine/files/Files.h"
#include "engine/files/UserDefaults.h"
#include "engine/nodes/Image.h"
#include "engine/stage/StageProbe.h"
#include "foundation/Random.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "server/core/Store.h"
#include "tests/everything/EveryButton.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/View.h"

namespace {

// Screens on which a second click once paid, threw something away or closed something. DOUBLE_CLICKS=1 tests all
// screens.
constexpr std::string_view kScreens[] = {
    "ArtifactTourView",   "BuyGoldView",     "ClubDonationView", "FriendMainView", "MintageShopView",
    "MintageShopBuyView", "TowerOneKeyView", "homeView",         "mailboxView",    "MintageShoppingCartView"};

// Buttons that people double-click on purpose, and those whose outcome can't be compared, since it depends on luck or
// on a download.
constexpr std::string_view kLeftOut[] = {"btn_give",   "btn_up",          "clone_food",
                                         ".draw.btn_", "diamond.btn_one", "PailiantuView.main.link"};

// Rows may close up after this button, since whoever takes one reward wants the next one too.
constexpr std::string_view kMayCloseUp = ".btn_take";

bool isWithin(const Node* node, const Node* above) {
  while (node && node != above) node = node->getParent();
  return node;
}

void addLook(const Node& node, std::string& look) {
  if (!node.isVisible()) return;
  look += StageProbe::textOf(node);
  if (const auto* image = dynamic_cast<const Image*>(&node)) look += image->getPictureName() + "\n";
  for (const Ref<Node>& part : node.getChildren()) addLook(*part, look);
}

class DoubleClickTest : public testing::WithParamInterface<std::string_view>, public EveryButtonTest {
 protected:
  void clickEverything(std::string_view view) {
    std::set<std::string> known;
    while (comeTo(view)) {
      const std::vector<Ref<Node>> buttons = findButtons();
      const auto next =
          std::ranges::find_if(buttons, [&](const Ref<Node>& button) { return known.insert(kindOf(*button)).second; });
      if (next == buttons.end()) return;
      const std::string kind = kindOf(**next);
      if (std::ranges::any_of(kLeftOut, [&](std::string_view name) { return kind.find(name) != kind.npos; })) continue;
      SCOPED_TRACE(kind);
      keepWorld();
      const Value items = player()["bag"]["items"];
      const Vec2 place = middleOfButton(**next);
      step(1);  // `doubleClick` waits as long before its first click
      Random::shared() = Random(1);
      StageProbe::tapAt(place);
      const Outcome once = seeWhatCame();
      bringBackWorld();
      if (!comeTo(view)) return;
      Random::shared() = Random(1);
      doubleClick(place);
      compare(items, once, seeWhatCame());
      bringBackWorld();
    }
  }

  // Clicks the first of at least three buttons of a kind, confirms if that is asked for, and checks what lies under the
  // pointer then. Does so for each kind.
  void clickFirsts(std::string_view view) {
    std::set<std::string> known;
    while (comeTo(view)) {
      const Place home = findPlace();
      const std::vector<Ref<Node>> buttons = findButtons();
      const auto next = std::ranges::find_if(buttons, [&](const Ref<Node>& button) {
        return listItems(kindOf(*button)).size() > 2 && known.insert(kindOf(*button)).second;
      });
      if (next == buttons.end()) return;
      const std::string kind = kindOf(**next);
      const Vec2 place = middleOfButton(**next);
      const std::vector<Item> before = listItems(kind);
      const std::string clicked = findLookAt(place, before);
      StageProbe::tapAt(place);
      settle();
      if (findPlace() != home) confirm();
      for (int most = 4; most > 0 && findPlace() != home && scene().getPopupViewAtIndex(-1); --most) pressBack();
      if (findPlace() == home && kind.find(kMayCloseUp) == kind.npos) checkPlace(kind, place, before, clicked);
    }
  }

 private:
  // A button that a list repeats in each row, and what its row shows.
  struct Item {
    Ref<Node> button;
    std::string look;
  };
  std::vector<Item> listItems(const std::string& kind) const {
    std::vector<Item> items;
    for (const Ref<Node>& button : findButtons())
      if (kindOf(*button) == kind) items.push_back({button, {}});
    for (Item& item : items) {
      const Node* row = item.button.get();
      const auto isShared = [&](const Node* above) {
        return std::ranges::any_of(
            items, [&](const Item& other) { return &other != &item && isWithin(other.button.get(), above); });
      };
      while (row->getParent() && !isShared(row->getParent())) row = row->getParent();
      addLook(*row, item.look);
    }
    return items;
  }

  void confirm() {
    for (const char* path : {"btn_sure", "main.btn_sure", "main.btn_ok", "main.btn_buy"})
      if (const Node* button = StageProbe::findBelow(findPlace().top(), path); button && canBeTapped(*button)) {
        StageProbe::tapAt(middleOfButton(*button));
        return settle();
      }
  }

  static std::string findLookAt(Vec2 place, const std::vector<Item>& items) {
    const auto there = std::ranges::find_if(items, [&](const Item& item) { return item.button->hitTest(place); });
    return there == items.end() ? "" : there->look;
  }
  void checkPlace(const std::string& kind, Vec2 place, const std::vector<Item>& before, const std::string& clicked) {
    const std::vector<Item> after = listItems(kind);
    const bool isGone = !std::ranges::count(after, clicked, &Item::look);
    EXPECT_FALSE(isGone && std::ranges::count(before, findLookAt(place, after), &Item::look))
        << "the clicked row is gone and another one lies under the pointer; `Seats` would keep its place empty: "
        << kind;
  }

  struct Outcome {
    std::string screen, popup;
    Value items;
  };

  Outcome seeWhatCame() {
    settle();
    step(4);  // the server's answer may have started something
    settle();
    const Place to = findPlace();
    return {std::string(getViewName(to.screen.get())), std::string(getViewName(to.popup.get())),
            player()["bag"]["items"]};
  }

  static void compare(const Value& before, const Outcome& once, const Outcome& twice) {
    EXPECT_EQ(twice.screen + "/" + twice.popup, once.screen + "/" + once.popup);
    for (const auto& [id, item] : before.entries())
      EXPECT_GE(twice.items[id]["count"].asInt(), std::min(item["count"].asInt(), once.items[id]["count"].asInt()))
          << "a double click costs more " << id << " than one click; before, the player had " << item["count"].asInt();
  }

  // Runs the SQL that `writeSql` returns for each table of the store, to copy the whole world or to bring it back. The
  // copies are tables called "old_...".
  void forEachTable(const Callback<std::string(std::string table)>& writeSql) {
    server->perform([&] {
      Store& store = server->getStore();
      store.save();
      Database& database = store.getDatabase();
      std::string sql;
      constexpr const char* kTables = "select name from sqlite_master where type = 'table' and name not like 'old_%'";
      for (Statement find = database.prepare(kTables); find.next();) sql += writeSql(std::string(find.text(0)));
      database.execute(sql);
    });
  }
  void keepWorld() {
    forEachTable([](const std::string& table) {
      return "drop table if exists old_" + table + "; create table old_" + table + " as select * from " + table + ";";
    });
  }
  void bringBackWorld() {
    forEachTable([](const std::string& table) {
      return "delete from " + table + "; insert into " + table + " select * from old_" + table + ";";
    });
    server->perform([&] { server->getStore().forget(); });
    Files::write("userDefaults.json", "{}");
    UserDefaults::reload();
    logInAgain();
  }
};

std::vector<std::string_view> chooseScreens() {
  if (!std::getenv("DOUBLE_CLICKS")) return {std::begin(kScreens), std::end(kScreens)};
  std::vector<std::string_view> all;
  for (const ModuleCase& one : modulesWithViews()) std::ranges::copy(listViews(*one.module), std::back_inserter(all));
  return all;
}

}  // namespace

TEST_P(DoubleClickTest, DoesNoMoreThanOneClick) {
  clickEverything(GetParam());
  takeComplaints();
}

TEST_P(DoubleClickTest, MeetsNoOtherThatCameUnderThePointer) {
  clickFirsts(GetParam());
  takeComplaints();
}

INSTANTIATE_TEST_SUITE_P(Screens, DoubleClickTest, testing::ValuesIn(chooseScreens()),
                         [](const auto& info) { return std::string(info.param); });
