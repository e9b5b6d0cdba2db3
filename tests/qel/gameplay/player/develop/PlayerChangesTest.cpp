#include "foundation/Json.h"
#include "qel/base/game/QelGameContext.h"
#include "qel/base/server/ServerEvents.h"
#include "tests/support/PlayingTest.h"

namespace {

struct Stumbling : Actor {
  void syncDiff(std::string_view, const Value&) override { throw std::runtime_error("stumbled"); }
};

struct Listening : Actor {
  void syncDiff(std::string_view part, const Value& data) override { heard.add(Value::list({part, data})); }
  void syncDel(std::string_view, const Value&) override { heard.add("deleted"); }
  Value heard;
};

const ModuleRecord kListeners = module("listeners")
                                    .singletons<Stumbling, Listening>()
                                    .playerParts<Stumbling>({"player.pets"})
                                    .playerParts<Listening>({"player.pets.cats", "player.toys"})
                                    .deletedParts<Listening>({"player.pets"});

class PlayerChangesTest : public PlayingTest {};

}  // namespace

// The server sends a change only once, so none may be lost.
TEST_F(PlayerChangesTest, DeletionsComeFirstAndASystemThatStumblesKeepsNobodyFromTheirPart) {
  game().getContext()->loadModuleWithoutSubmodules(kListeners);
  expectError("stumbled");
  dispatch(Event(EVT_SYNCHRONIZE_DIFF, parseJson(R"({"diff": {"player": {"nickname": "Moon", "pets": {"cats": 7}}},
                                                     "del": {"player": {"pets": {"dogs": 1}}}})")));
  EXPECT_EQ(system<Listening>().heard, parseJson(R"(["deleted", ["player.pets.cats", 7]])"));
  EXPECT_EQ(text("player.txt_name"), "Moon");
}
